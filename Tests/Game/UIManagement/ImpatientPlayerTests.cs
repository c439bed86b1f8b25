using System;
using System.Numerics;
using Engine;
using Tarnwick.Chests;
using Tarnwick.Economy;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.UIManagement.Popups.Sorry;

namespace Tarnwick.Tests.UIManagement;

/// <summary>He plays with the keyboard alone, taps Space all the time and walks on while something comes up. Nothing may be bought by that.</summary>
public sealed class ImpatientPlayerTests : GameTest
{
    [Fact]
    public void GetsToAWonHeist()
    {
        Play("lessons on");
        var won = false;
        Get<ObjectiveService>().OnClaimed += objective => won |= objective.Type is ObjectiveType.HEIST;
        using var fingers = new ImpatientFingers();
        UsesKeys = true;
        try
        {
            StoryPlayer.PlayUntil(() => won, within: 4000);
        }
        finally
        {
            UsesKeys = false;
        }
        Assert.True(fingers.Faults.Count == 0, string.Join('\n', fingers.Faults));
    }

    [Fact]
    public void UpgradesTheOvenInItsLesson()
    {
        Play("lessons on; story before c1-oven; business bus-bakery 1; have cur-money 1000");
        Teleport(new Vector3(22.5f, 0, 9));
        using var fingers = new ImpatientFingers();
        RunUntil(() => Get<ObjectivePanelUI>().Objective is { Id: "c1-oven", Completed: true }, within: 60);
        Assert.True(fingers.Faults.Count == 0, string.Join('\n', fingers.Faults));
    }

    /// <summary>Each of them sells something, or leads to what does.</summary>
    [Theory]
    [InlineData("BusinessPanel.bakery")]
    [InlineData("BattlePassScreen")]
    [InlineData("BoostScreen.picked")]
    [InlineData("BuyCurrencyPopup")]
    [InlineData("CityLevelEndedPopup.rush")]
    [InlineData("ObtainMoreMoneyPopup")]
    [InlineData("ShopOfferPopup")]
    [InlineData("Site.Tower")]
    [InlineData("StartCityLevelPopup.short")]
    public void BuysNothingIn(string view)
    {
        Gallery.Entry.Named(view)!.Show();
        using var fingers = new ImpatientFingers();
        Seconds(8);
        Assert.True(fingers.Faults.Count == 0, string.Join('\n', fingers.Faults));
    }

    /// <summary>He has held the key since before a popup closed, and his steps would end on the button that keeps the loot for gold.</summary>
    [Fact]
    public void PaysNothingWhenTheTimeRunsOutUnderWay()
    {
        Play("everything open");
        RunPlayer.Start("heist-depot");
        Find<Chest>().Open();
        RunPlayer.Break("Scrap1");
        OpenPopup<SorryPopup>();
        Input.Press(Key.W);
        Seconds(1);
        PressKey(Key.Escape);
        Seconds(1);
        SkipTime(TimeSpan.FromMinutes(4));
        Input.Release(Key.W);
        foreach (var key in (Key[])[Key.A, Key.W, Key.D, Key.A, Key.W, Key.D, Key.A, Key.W]) HoldKey(key, 0.25f);
        for (var presses = 0; presses < 2; presses++)
        {
            PressKey(Key.Space);
            Seconds(1.5f);
        }
        Assert.Equal(500, Get<Inventory>().Entity.Find("cur-goldcoin")!.Count);
    }
}
