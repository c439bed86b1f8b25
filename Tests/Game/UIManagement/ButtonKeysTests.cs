using System.Numerics;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Objectives;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.UIManagement;

public sealed class ButtonKeysTests : GameTest
{
    private static UIScreen? Screen => Get<ScreenManager>().Active;

    [Fact]
    public void SpaceGoesOnWithATalk()
    {
        Play("lessons on; cutscene all; story before c1-crates");
        RunUntil(() => Get<TutorialUIHandler>().Talking);
        Seconds(0.5f);
        PressKey(Key.Escape);
        PressKey(Key.W);
        Assert.Null(Find<ButtonKeys>().Selected);
        PressKey(Key.Tab);
        Assert.Equal("SkipLesson", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.Escape);
        Assert.Null(Find<ButtonKeys>().Selected);
        Assert.True(Get<TutorialUIHandler>().Talking, "a talk isn't left by accident");
        PressKey(Key.Space);
        Seconds(0.3f);
        PressKey(Key.Enter);
        RunUntil(() => !Get<TutorialUIHandler>().Talking);
    }

    [Fact]
    public void EnterPressesTheMainButton()
    {
        Gallery.Entry.Named("FeatureIntroductionPopup")!.Show();
        Seconds(1);
        PressKey(Key.Enter);
        RunUntil(() => Shown("FeatureIntroduction") is null);
    }

    [Fact]
    public void EscapeClosesOrGoesBackOrElsePauses()
    {
        Play("everything open");
        foreach (var (key, opened) in ((Key, bool)[])[(Key.Escape, true), (Key.Escape, false)])
        {
            PressKey(key);
            RunUntil(() => Screen is SettingsScreen { Toggling: false } == opened && Screen is { Toggling: false });
        }
        HoldKey(Key.W, 0.5f);
        Assert.Null(Find<ButtonKeys>().Selected);
    }

    [Fact]
    public void WhatTakesMoneyIsSelectedFirstAndPaidOnceHoweverLongTheKeyIsHeld()
    {
        Gallery.Entry.Named("BusinessBuildPopup")!.Show();
        var (bakery, place) = (FindAll<Business>().Find(business => business.Name == "Bakery")!.Entity, PlayerPosition);
        RunUntil(() => FindAll<BusinessBuildPopup>() is [{ Toggling: false }]);

        HoldKey(Key.Space, 1);
        Assert.Equal("Build", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.UpArrow);
        Assert.Equal("Close", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.S);
        Assert.Equal("Build", Find<ButtonKeys>().Selected?.Name);
        Assert.True(Vector3.Distance(place, PlayerPosition) < 0.01f, "the player stays where he is");
        Assert.Null(bakery.UpgradeTimer);

        Input.Press(Key.Space);
        Frames(2);
        Input.Release(Key.Space);
        RunUntil(() => bakery.UpgradeTimer is not null);
        Assert.Null(Find<ButtonKeys>().Selected);
    }

    [Fact]
    public void TheFirstSelectionIsTheMainButtonOfAViewOrWhatStandsNextToThePlayer()
    {
        Gallery.Entry.Named("BusinessComponentsPopup")!.Show();
        Seconds(2);
        PressKey(Key.Tab);
        Assert.Equal("UpgradeComponent", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.Escape);
        Seconds(2);
        PressKey(Key.Tab);
        Assert.Equal("Manage", Find<ButtonKeys>().Selected?.Name);
    }

    /// <summary>Only the map is aimed at with the mouse.</summary>
    [Fact]
    public void TheStoryAndAHeistCanBePlayedWithTheKeyboard()
    {
        Play("lessons on");
        var won = false;
        Get<ObjectiveService>().OnClaimed += objective => won |= objective.Type is ObjectiveType.HEIST;
        UsesKeys = true;
        try
        {
            StoryPlayer.PlayUntil(() => won, within: 4000);
        }
        finally
        {
            UsesKeys = false;
        }
    }
}
