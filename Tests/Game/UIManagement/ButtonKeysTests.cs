/*
 * Checks that the game can be played with keys: how ButtonKeys selects a button, how Tab, arrows
 * and letters move that selection, and what Space, Enter and Escape press or close. A test opens a
 * view through Gallery, a scenario or OpenScreen, presses keys, and reads ButtonKeys.Selected or
 * the state of the game. The pauses between presses are part of the cases, as hurried or held keys
 * must often do nothing, while a press after a rest must work. PressUntil repeats a key until a
 * flow arrives.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Chests;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.UIManagement.Popups.Sorry;
using Tarnwick.UIManagement.Popups.StartCityLevel;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Inventories;
using Tarnwick.UIManagement.Tabs;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Tests.UIManagement;

public sealed class ButtonKeysTests : GameTest
{
    private static UIScreen? Screen => Get<ScreenManager>().Active;

    /// <summary>
    /// A popup over the gameplay screen makes this false, although Screen stays the same.
    /// </summary>
    private static bool InStreet => Screen is GameplayScreen { Popups.Empty: true };

    [Fact]
    public void SpaceGoesOnWithATalk()
    {
        Play("lessons on; cutscene all; story before c1-crates");
        RunUntil(() => Get<TutorialUIHandler>().Talking);
        Seconds(0.5f);
        // Neither Escape nor a letter may select anything here. Tab puts the selection on the skip
        // button, and the next Escape takes away just the selection, not the talk.
        PressKey(Key.Escape);
        PressKey(Key.W);
        Assert.Null(Find<ButtonKeys>().Selected);
        PressKey(Key.Tab);
        Assert.Equal("SkipLesson", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.Escape);
        Assert.Null(Find<ButtonKeys>().Selected);
        // Noted after both presses of Escape, so that the change awaited at the end comes from
        // Space and Enter.
        var line = Get<TutorialUIHandler>().CurrentStepRecord;
        Assert.True(Get<TutorialUIHandler>().Talking, "a talk isn't left by accident");
        PressKey(Key.Space);
        Seconds(0.3f);
        PressKey(Key.Enter);
        RunUntil(() => Get<TutorialUIHandler>().CurrentStepRecord != line);
    }

    [Fact]
    public void EnterPressesTheMainButton()
    {
        Gallery.Entry.Named("FeatureIntroductionPopup")!.Show();
        Seconds(1);
        // Nothing was selected with Tab before, so Enter has to find the main button by itself.
        PressKey(Key.Enter);
        RunUntil(() => Shown("FeatureIntroduction") is null);
    }

    [Fact]
    public void WhoeverHoldsAKeyWhenAPopupClosesWalksOn()
    {
        Play();
        OpenPopup<SorryPopup>();
        var place = PlayerPosition;
        // D stays down from here until after the popup has closed. The player must stand still
        // while it is open, and then walk without a new press.
        Input.Press(Key.D);
        Seconds(0.5f);
        Assert.Equal(place, PlayerPosition);
        PressKey(Key.Escape);
        Seconds(1);
        Input.Release(Key.D);
        Assert.True(Vector3.Distance(place, PlayerPosition) > 1, "the player walks on");
    }

    [Fact]
    public void EscapeClosesOneThingAtATimeAndEverySliderCanBeMoved()
    {
        Play("everything open");
        // Tab selects a button and Escape takes the selection away. The same Escape must not open
        // the settings too, so the screen is checked as well.
        PressKey(Key.Tab);
        PressKey(Key.Escape);
        Seconds(1);
        Assert.Equal((null, true), (Find<ButtonKeys>().Selected, Screen is GameplayScreen));

        OpenScreen<SettingsScreen>();
        PressKey(Key.Tab);
        Assert.NotEqual("Leave", Find<ButtonKeys>().Selected?.Name);
        var slider = Find<Slider>("Sound/Slider");
        while (Find<ButtonKeys>().Selected != slider.RectTransform) PressKey(Key.Tab);
        // The left arrow and A both go down, and the right arrow goes up. Two steps down and one
        // up leave the slider one step below its start, and 0.9 fits a full slider with steps of a
        // tenth.
        PressKey(Key.LeftArrow);
        PressKey(Key.A);
        PressKey(Key.RightArrow);
        Assert.Equal(0.9f, slider.Part, 3);
        // A held arrow repeats its step, and the value stops at 0.
        HoldKey(Key.LeftArrow, 2);
        Assert.Equal(0, slider.Part, 3);
        // Space has nothing to press on a slider, and it must not move the selection away either.
        PressKey(Key.Space);
        Assert.Equal(slider.RectTransform, Find<ButtonKeys>().Selected);
        while (Find<ButtonKeys>().Selected?.Name != "High") PressKey(Key.Tab);
        // On a button the arrows move the selection instead of a value. Left from Support leads to
        // a slider, not back to High.
        PressKey(Key.RightArrow);
        Assert.Equal("Support", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.LeftArrow);
        Assert.Equal("Slider", Find<ButtonKeys>().Selected?.Name);

        // The hint lies over the settings, so Escape must close the hint and leave the screen
        // open.
        Get<UIManager>().ShowHint(new HintUIRequest { Title = "A hint", Position = new(Window.Size / 2, 0) });
        RunUntil(() => FindAll<HintUI>() is [{ Shown: true }]);
        PressKey(Key.Escape);
        Seconds(1);
        Assert.Equal((0, true), (FindAll<HintUI>().Count, Screen is SettingsScreen));
    }

    /// <summary>Whoever has opened a page with Space goes on there with it, and Escape closes what lies over the page first.</summary>
    [Fact]
    public void AfterAPressSpaceGoesOnWithWhatHasComeUp()
    {
        Play("chapter 2");
        OpenScreen<SettingsScreen>();
        // This press is made without keys. The popup that it opens must still be what Escape
        // closes, with the settings left as they are.
        Press("Help/Buttons/Consent");
        Seconds(0.5f);
        PressKey(Key.Escape);
        Seconds(1);
        Assert.Equal((0, true), (FindAll<PlexoraSpace.GdprPopup>().Count, Screen is SettingsScreen));

        var tab = Find<Tab>("Tabs/MailTab").RectTransform;
        while (Find<ButtonKeys>().Selected != tab) PressKey(Key.Tab);
        // The first Space only opens the tab and must claim nothing. The second one claims without
        // a Tab in between, so the selection has to move on to the opened page by itself.
        PressKey(Key.Space);
        Seconds(1);
        Assert.Empty(Relay.Calls("quillbox_client_mailbox_claim_rpc"));
        PressKey(Key.Space);
        RunUntil(() => Relay.Calls("quillbox_client_mailbox_claim_rpc").Length > 0);
    }

    [Fact]
    public void SpaceWearsBetterGearAndThenLeadsBack()
    {
        Play("gear eq-street-feet; gear eq-street-hands");
        OpenScreen<InventoryScreen>();
        for (var presses = 0; Screen is InventoryScreen; presses++)
        {
            // The limit turns a view in which Space leads nowhere into a failure that describes
            // the screen, instead of an endless loop.
            Assert.True(presses < 12, Describe());
            PressKey(Key.Space);
            Seconds(2);
        }
        // Both pieces that the scenario gave must be worn by the time Space has left the
        // inventory.
        Assert.Equal(2, PlayerPawn.Entity.Equipment.Entities.OfType<EquipmentItemEntity>().Count());
    }

    /// <summary>The shop has a free chest and the day's gifts, and the pass has a reward.</summary>
    [Theory]
    [InlineData("ShopScreen")]
    [InlineData("BattlePassScreen.user")]
    public void SpaceTakesWhatWaitsAndThenLeadsBack(string view)
    {
        Gallery.Entry.Named(view)!.Show();
        var rewards = 0;
        // Rewards are counted as they open, because a popup could come and go between two looks of
        // the loop below. A count of 0 would mean that Space left the screen without taking
        // anything.
        Screen!.Popups.OnOpen += popup => rewards += popup is ClaimRewardPopup ? 1 : 0;
        for (var presses = 0; Screen is not GameplayScreen; presses++)
        {
            Assert.True(presses < 20, Describe());
            PressKey(Key.Space);
            Seconds(1.5f);
        }
        Assert.True(rewards > 0, "it takes the reward first");
    }

    /// <summary>Then the card shows the next deal, which the player hasn't chosen.</summary>
    [Fact]
    public void ADealIsBoughtOnceHoweverOftenSpaceIsPressed()
    {
        Gallery.Entry.Named("ShopScreen.daily")!.Show();
        Seconds(1);
        while (Find<ButtonKeys>().Selected?.Name != "offer-deal-1") PressKey(Key.Tab);
        PressKey(Key.Space);
        WaitFor("offer-deal-2");
        var gold = Get<Inventory>().Entity.Find("cur-goldcoin")!;
        // Noted after the first deal is paid, when the card already shows the second. Three more
        // presses may not lower it, though it may rise.
        var left = gold.Count;
        for (var presses = 0; presses < 3; presses++)
        {
            Seconds(2);
            PressKey(Key.Space);
        }
        Assert.True(gold.Count >= left, $"{left - gold.Count} gold are gone");
    }

    [Fact]
    public void ALossIsOnlyConfirmedOnPurpose()
    {
        Play();
        var confirmed = false;
        // The round that confirms comes last, as the flag isn't reset between rounds. Space and
        // Escape alone must close the popup without a loss, and only a selection moved by Tab and
        // the right arrow lets Space confirm.
        foreach (var (keys, loses) in ((Key[], bool)[])[([Key.Space], false), ([Key.Escape], false), ([Key.Tab, Key.RightArrow, Key.Space], true)])
        {
            Get<ConfirmationPopup>().Open(new ConfirmationPopupOpenRequest(
                "Really?", "", ConfirmButtonAction: () => confirmed = true, ShowCancelButton: true, ShowConfirmButton: true, ConfirmsLoss: true));
            Seconds(0.5f);
            foreach (var key in keys) PressKey(key);
            Seconds(0.5f);
            Assert.Equal((loses, UIPopupState.Closed), (confirmed, Get<ConfirmationPopup>().State));
        }
    }

    /// <summary>Space leads from the street to a heist, and Escape back. Only the fuel needs a press on purpose.</summary>
    [Fact]
    public void SpaceFollowsTheStoryToAHeistButNeverPaysInAHurry()
    {
        Play("chapter 3; story before c3-depot");
        var place = Get<PlayerPlaceService>();
        PressUntil(Key.Space, () => FindAll<StartCityLevelPopup>().Count > 0);
        PressUntil(Key.Escape, () => place.Current is PlayerPlace.Street && Screen is GameplayScreen);
        PressUntil(Key.Space, () => FindAll<StartCityLevelPopup>().Count > 0);
        PressKey(Key.Escape);
        Seconds(2);
        // Ten presses follow each other with gaps of 0.2 seconds. They must count as haste, so the
        // popup stays and the player is still on the map. After a longer rest, one press starts
        // the run.
        for (var presses = 0; presses < 10; presses++)
        {
            HoldKey(Key.Space, 0.1f);
            Seconds(0.2f);
        }
        Assert.Equal((1, PlayerPlace.Map), (FindAll<StartCityLevelPopup>().Count, place.Current));
        Seconds(0.5f);
        PressKey(Key.Space);
        RunUntil(() => place.Current is PlayerPlace.Run);
    }

    [Fact]
    public void WhoeverHurriesThroughATalkBesideASiteDeliversNothing()
    {
        Play("before the bridge; have res-wood 18");
        PressKey(Key.Space);
        Teleport("Bridge/Zone");
        // A round counts only if the drop button shows at its end. Presses that go to the talk are
        // free, and the loop ends after five rounds with the button there.
        for (var presses = 0; presses < 5; presses += Shown("Needs/First/Drop") is null ? 0 : 1)
        {
            Seconds(0.2f);
            PressKey(Key.Space);
        }
        // None of the hurried presses may have delivered anything. After this rest, a single press
        // must deliver exactly once.
        Seconds(0.6f);
        Assert.Empty(Relay.Calls(ServerRpcConstants.Constructions.FILL));
        PressKey(Key.Space);
        RunUntil(() => Relay.Calls(ServerRpcConstants.Constructions.FILL).Length == 1);
    }

    [Fact]
    public void EscapeClosesOrGoesBackOrElsePauses()
    {
        Play("everything open");
        foreach (var (key, opened) in ((Key, bool)[])[(Key.Escape, true), (Key.Escape, false)])
        {
            PressKey(key);
            // The second condition matters when the settings close. Without it, a settings screen
            // that is still moving would already pass as closed.
            RunUntil(() => Screen is SettingsScreen { Toggling: false } == opened && Screen is { Toggling: false });
        }
        // In the street W is for walking, so it must not select a button.
        HoldKey(Key.W, 0.5f);
        Assert.Null(Find<ButtonKeys>().Selected);
    }

    [Fact]
    public void WhatTakesMoneyIsPaidOnceHoweverLongTheKeyIsHeld()
    {
        Gallery.Entry.Named("BusinessBuildPopup")!.Show();
        // The place is noted before the keys, because S also walks. It may move the selection
        // here, but not the player.
        var (bakery, place) = (FindAll<Business>().Find(business => business.Name == "Bakery")!.Entity, PlayerPosition);
        RunUntil(() => FindAll<BusinessBuildPopup>() is [{ Toggling: false }]);

        PressKey(Key.DownArrow);
        Assert.Equal("Build", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.UpArrow);
        Assert.Equal("Close", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.S);
        Assert.Equal("Build", Find<ButtonKeys>().Selected?.Name);
        Assert.True(Vector3.Distance(place, PlayerPosition) < 0.01f, "the player stays where he is");
        Assert.Null(bakery.UpgradeTimer);

        // The key is held on Build for a whole second. The upgrade must start, and nothing may be
        // selected afterwards that the same key could press.
        HoldKey(Key.Space, 1);
        RunUntil(() => bakery.UpgradeTimer is not null);
        Assert.Null(Find<ButtonKeys>().Selected);
    }

    [Fact]
    public void TheFirstSelectionIsTheMainButtonOfAViewOrWhatStandsNextToThePlayer()
    {
        Gallery.Entry.Named("BusinessComponentsPopup")!.Show();
        Seconds(2);
        // In a view, Tab starts with the main button. Back in the street it starts with Manage,
        // which belongs to the business beside the player.
        PressKey(Key.Tab);
        Assert.Equal("UpgradeComponent", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.Escape);
        Seconds(2);
        PressKey(Key.Tab);
        Assert.Equal("Manage", Find<ButtonKeys>().Selected?.Name);
    }

    /// <summary>A button that has nothing left to do isn't pressed again.</summary>
    [Fact]
    public void SpaceTakesTheMoneyOpensTheBusinessAndUpgradesIt()
    {
        Play("everything open; business bus-bakery 1 parts=2 bc-safe=1 idle=3000");
        Teleport(new Vector3(22.5f, 0, 9));
        Seconds(1);
        var bakery = FindAll<Business>().Find(business => business.Name == "Bakery")!.Entity;
        // The same key does the next useful thing each time: it empties the full safe, then opens
        // the business, and then presses the upgrades that Tab has selected.
        PressKey(Key.Space);
        RunUntil(() => !bakery.Safe.Full);
        Seconds(1);
        PressKey(Key.Space);
        RunUntil(() => FindAll<BusinessComponentsPopup>() is [{ Toggling: false }]);
        PressKey(Key.Tab);
        Assert.Equal("UpgradeComponent", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.Space);
        WaitFor("UpgradeBusiness");
        Seconds(1);
        // The component's upgrade has made room for that of the whole business, so a new Tab must
        // land on the new button.
        PressKey(Key.Tab);
        Assert.Equal("UpgradeBusiness", Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.Space);
        RunUntil(() => FindAll<BusinessUpgradePopup>() is [{ Toggling: false }]);
        Seconds(1);
        PressKey(Key.Space);
        RunUntil(() => bakery.UpgradeTimer is not null);
    }

    [Fact]
    public void ArrowsGoFromRowToRowAndScroll()
    {
        Play("everything open; letter otto-hello 20");
        OpenScreen<ShopScreen>();
        while (Find<ButtonKeys>().Selected?.Name != "Offers") PressKey(Key.Tab);
        // The pairs form one path from the Offers tab, so each depends on the one before it. Two
        // neighbours are both named Buy. Up from ItemElement_0 reaches the gold counter, but Down
        // from there leads to DailyChest, the start of the row.
        foreach (var (key, name) in ((Key, string)[])
        [
            (Key.UpArrow, "BuyAll"), (Key.RightArrow, "Buy"), (Key.RightArrow, "Buy"), (Key.UpArrow, "DailyChest"), (Key.RightArrow, "ItemElement_0"),
            (Key.UpArrow, "cur-goldcoin"), (Key.DownArrow, "DailyChest"),
        ])
        {
            PressKey(key);
            Assert.Equal(name, Find<ButtonKeys>().Selected?.Name);
        }
        while (Find<ButtonKeys>().Selected?.Name != "Goods") PressKey(Key.Tab);
        // Goods has nothing to its right, so the selection stays where it is and doesn't start
        // over at the first tab.
        PressKey(Key.RightArrow);
        Assert.Equal("Goods", Find<ButtonKeys>().Selected?.Name);

        OpenScreen<InventoryScreen>();
        while (Find<ButtonKeys>().Selected?.Name != "GearTab") PressKey(Key.Tab);
        PressKey(Key.LeftArrow);
        Assert.Equal("Cell", Find<ButtonKeys>().Selected?.Name);

        OpenScreen<SettingsScreen>();
        Press("MailTab");
        Seconds(1);
        PressKey(Key.Tab);
        PressKey(Key.UpArrow);
        Seconds(0.3f);
        // Goes down until the selection leaves the letters. The limit catches a list that never
        // lets go of it.
        for (var letters = 0; Find<ButtonKeys>().Selected?.Name == "Letter"; letters++)
        {
            Assert.True(letters < 30, "the list ends");
            PressKey(Key.DownArrow);
            Seconds(0.3f);
        }
        // The list must have scrolled along with the selection, down to its end at 0.
        Assert.Equal(0, Find<ScrollView>("Mailbox/Letters").VerticalPosition, 2);
    }

    /// <summary>The counters and corner buttons show over a popup and a show, but they belong to what lies behind.</summary>
    [Theory]
    [InlineData("BusinessUpgradeCompletedPopup", null)]
    [InlineData("GachaScreen.reveal", "Skip")]
    public void OnlyTheViewInFrontIsSelected(string view, string? first)
    {
        Gallery.Entry.Named(view)!.Show();
        Seconds(2);
        PressKey(Key.Tab);
        // The popup has no button for Tab, so null is expected there and not a counter from behind
        // it. The show offers only Skip at first.
        Assert.Equal(first, Find<ButtonKeys>().Selected?.Name);
        PressKey(Key.Space);
        // Serves both cases, since the view that wasn't opened is absent anyway.
        RunUntil(() => FindAll<BusinessUpgradeCompletedPopup>().Count == 0 && Shown("Gacha/Skip") is null);
    }

    [Fact]
    public void LettersOnlyMoveARingThatIsThere()
    {
        Gallery.Entry.Named("ShopOfferPopup.worker")!.Show();
        Seconds(1);
        // The order matters: A and S come while nothing is selected and must change nothing, the
        // down arrow makes a selection, and only then may W move it.
        foreach (var (key, name) in ((Key, string?)[])[(Key.A, null), (Key.S, null), (Key.DownArrow, "Buy"), (Key.W, "Close")])
        {
            PressKey(key);
            Assert.Equal(name, Find<ButtonKeys>().Selected?.Name);
        }
    }

    /// <summary>He stands still while he can't see himself, and a ferry is the way to an island.</summary>
    [Fact]
    public void SpaceShowsTheWayOrTakesIt()
    {
        Play("chapter 2; construction jetty town-jetty built=1; story before c2-island");
        // A stays down through the whole show. He must stand still in the middle of it and walk on
        // after it without a new press.
        Input.Press(Key.A);
        Seconds(0.5f);
        PressKey(Key.Space);
        Seconds(0.3f);
        var place = PlayerPosition;
        Seconds(0.5f);
        Assert.True(Vector3.Distance(place, PlayerPosition) < 0.1f, "nobody walks unseen");
        Seconds(2);
        Input.Release(Key.A);
        Assert.True(Vector3.Distance(place, PlayerPosition) > 1, "he walks on");

        Teleport(new Vector3(6, 0, -88.4f));
        Seconds(1);
        PressKey(Key.Space);
        RunUntil(() => PlayerPosition.Z < -100);
        Seconds(2);
        // He has just landed on the far side, and another Space there must not take him back.
        PressKey(Key.Space);
        Seconds(3);
        Assert.True(PlayerPosition.Z < -100, "he has arrived");
    }

    [Fact]
    public void ArrowsChooseAHeistOnTheMapAndLettersFly()
    {
        Gallery.Entry.Named("Map.heists")!.Show();
        Seconds(1);
        // The letters move the view over the map, so they may not select a heist. Only the arrows
        // below do that.
        foreach (var key in (Key[])[Key.W, Key.A, Key.S, Key.D]) HoldKey(key, 0.2f);
        Assert.Null(Find<ButtonKeys>().Selected);
        PressKey(Key.DownArrow);
        var first = Find<ButtonKeys>().Selected;
        PressKey(Key.UpArrow);
        Assert.NotEqual(first, Find<ButtonKeys>().Selected);
        PressKey(Key.Space);
        RunUntil(() => FindAll<StartCityLevelPopup>().Count > 0);
    }

    /// <summary>The page that he has just closed opens again only after that.</summary>
    [Theory]
    [InlineData("BusinessPanel.bakery")]
    [InlineData("OwlHut")]
    [InlineData("DrawStand")]
    [InlineData("Ventura.service")]
    public void WhoeverHasClosedAPlaceIsShownTheWay(string place)
    {
        Gallery.Entry.Named(place)!.Show();
        Seconds(2);
        // The second visit checks that the place opens again with Space once the way has been
        // shown.
        for (var visits = 0; visits < 2; visits++)
        {
            PressUntil(Key.Space, () => !InStreet);
            PressUntil(Key.Escape, () => InStreet);
            // Right after Escape, Space must not reopen the place. He stays in the street, and the
            // showcase has a target to show.
            PressKey(Key.Space);
            Seconds(1);
            Assert.Equal((true, true), (InStreet, Get<Showcase>().Request.Transform is not null));
            Seconds(5);
        }
    }

    /// <summary>The next task may come up while the way to the last one still shows, or just after it.</summary>
    [Fact]
    public void EachTaskShowsItsOwnWayAtOnce()
    {
        Play("story before c1-crates");
        var panel = Get<ObjectivePanelUI>();
        PressKey(Key.Space);
        RunUntil(() => Get<Showcase>().Request.Transform is not null);
        // Ends the first way early, so that the target awaited at the end can't be left over from
        // it.
        Get<Showcase>().Deactivate();
        Wait(Get<ObjectiveService>().Complete(panel.Objective!, default));
        Seconds(0.6f);
        PressKey(Key.Space);
        RunUntil(() => panel.Objective!.Id == "c1-wood");
        Seconds(0.6f);
        PressKey(Key.Space);
        // The short limit is the point here: the way to c1-wood must show within a second, without
        // a further press.
        RunUntil(() => Get<Showcase>().Request.Transform is not null, within: 1);
    }

    [Fact]
    public void SpaceGoesOnFromATabThatItHasOpened()
    {
        Play();
        OpenScreen<InventoryScreen>();
        while (Find<ButtonKeys>().Selected?.Name != "ResourcesTab") PressKey(Key.Tab);
        // No Tab comes in between. Space must open the tab, go on from there and end in the street
        // within the presses that PressUntil allows.
        PressUntil(Key.Space, () => InStreet);
    }

    /// <summary>He is short of planks, or of fuel, and the shop's offer of them is closed on the way.</summary>
    [Theory]
    [InlineData("BusinessUpgradePopup", "res-planks")]
    [InlineData("StartCityLevelPopup.short", null)]
    public void AfterARefusalSpaceLeadsBack(string view, string? without)
    {
        Gallery.Entry.Named(view)!.Show();
        // Null leaves the inventory as the gallery's entry has set it up.
        if (without is not null) Get<Inventory>().Entity.Find(without)!.Count = 0;
        Seconds(1);
        // This very popup is kept, because an offer may open over it. The test is over when the
        // popup itself is gone, whatever else has come and closed.
        var popup = Screen!.Popups.Active.Last();
        PressUntil(Key.Space, () => !popup.IsAlive());
    }

    [Fact]
    public void SpaceTakesTheGiftOfAFinishedMission()
    {
        // The mission has nothing left to do, so a single Space on the map must open its gift.
        Play("half the city; mission city-0-dis-1 left=0");
        OpenMap();
        Seconds(1);
        PressKey(Key.Space);
        RunUntil(() => FindAll<ClaimRewardPopup>().Count > 0);
    }

    /// <summary>A press that was meant for the run must not give away the loot, neither with a key nor with the mouse.</summary>
    [Fact]
    public void ALostHeistIsLeftOnPurpose()
    {
        Play("everything open");
        RunPlayer.Start("heist-depot");
        // The chest and the scrap give him loot to lose, and the skipped minutes then end the run.
        Find<Chest>().Open();
        RunPlayer.Break("Scrap1");
        SkipTime(TimeSpan.FromMinutes(4));
        WaitFor("Buttons/Back");
        // Ten presses come a quarter of a second apart, and the first three have a click as well.
        // All of them together must leave the question about the loot open.
        for (var taps = 0; taps < 10; taps++)
        {
            if (taps < 3) Click(Middle("Buttons/Back"));
            PressKey(Key.Space);
            Seconds(0.25f);
        }
        Assert.NotNull(Shown("Loot/Keep"));
        Seconds(1);
        // After a rest, the first Space only selects Back. It takes a second one, a second later,
        // to leave for the map.
        PressKey(Key.Space);
        Assert.Equal("Back", Find<ButtonKeys>().Selected?.Name);
        Seconds(1);
        PressKey(Key.Space);
        RunUntil(() => Get<PlayerPlaceService>().Current is PlayerPlace.Map);
    }

    /// <summary>
    /// Looks at the goal before each press, so it may press nothing at all. The four seconds after
    /// a press give views and ways time to finish. If eight presses don't lead there, the test
    /// fails with a description of the screen.
    /// </summary>
    private static void PressUntil(Key key, Func<bool> arrived)
    {
        for (var presses = 0; !arrived(); presses++)
        {
            Assert.True(presses < 8, Describe());
            PressKey(key);
            Seconds(4);
        }
    }
}
