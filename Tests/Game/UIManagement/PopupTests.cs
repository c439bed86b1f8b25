/*
 * Runs the popup queue of the active screen in a live game and checks the order of popups, the
 * pause they hold, their schedule and their sounds. It also covers the notification, ad break,
 * confirmation box, dimmer, reward target and finger. The constructor starts the game and keeps
 * the popup manager of the screen that is active then. Tests open popups through it or through
 * ScreenManager, let time pass with Seconds, WaitFor or RunUntil, and compare the joined tags of
 * the open popups, often together with Time.Scale.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Sorry;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.UIManagement;

public sealed class PopupTests : PlayTest
{
    /// <summary>
    /// Taken once after the start. Tests that close the screen and open GameplayScreen again still
    /// read this object, so they rely on the screen keeping its manager.
    /// </summary>
    private readonly PopupsManager _popups;

    /// <summary>
    /// The base must not start the game itself, because Play does so with a setup text of its own.
    /// Screens.Active can be read only after that.
    /// </summary>
    public PopupTests() : base(start: false)
    {
        Play("lessons on; cutscene all");
        _popups = Screens.Active!.Popups;
    }

    /// <summary>
    /// Keeps the order of the active popups: "a!" means that both are open and a comes first. With
    /// none open it is an empty string.
    /// </summary>
    private string OpenTags => string.Concat(_popups.Active.Select(popup => popup.Tag));

    private static ScreenManager Screens => Get<ScreenManager>();

    [Fact]
    public void PopupsWaitForTheirTurnUnlessTheySkipTheQueue()
    {
        // One popup is shown at a time, so a opens while b, c and d wait. The one that skips the
        // queue opens beside a, which gives "a!".
        foreach (var tag in "abcd") _popups.Open<SorryPopup>(new OpenRequest { Tag = $"{tag}" });
        _popups.Open<SorryPopup>(new OpenRequest { Tag = "!", SkipQueue = true });
        RunUntil(() => OpenTags == "a!", "two popups");
        var first = _popups.Active.First();

        // Removes b from the queue before a closes. As "!" is still open, c must not move up yet
        // and time must stay at 0.
        _popups.Dequeue("b");
        _popups.Close("a", animate: true);
        Assert.Equal(("!", 0f), (OpenTags, Time.Scale));
        // Closing the open popups does not empty the queue: c takes its turn within the call.
        _popups.CloseAll(animate: true);
        Assert.Equal("c", OpenTags);
        // The first call closes c and lets d in at once, and the second closes d. If d came a
        // frame later, the second call would find nothing to close.
        Assert.True(_popups.TryClosePopup<SorryPopup>() && _popups.TryClosePopup<SorryPopup>());
        Assert.Equal((true, 1f), (_popups.Empty, Time.Scale));
        // Popup a was closed with an animation, so its object gets a second to disappear.
        Seconds(1);
        Assert.False(first.IsAlive());
    }

    [Fact]
    public void APopupTakesNoClicksBeforeItStands()
    {
        _popups.Open<SorryPopup>(new OpenRequest { Tag = "a" });
        WaitFor("Sorry/*/Close");
        // The button can already be found here, but the popup does not take input yet, so a bare
        // click at its middle must change nothing.
        Click(Middle("Sorry/*/Close"));
        Assert.Equal("a", OpenTags);
        Press("Sorry/*/Close");
        Assert.Equal("", OpenTags);
    }

    [Fact]
    public void APopupHoldsThePauseOnlyWhileItsScreenIsOpen()
    {
        _popups.Open<SorryPopup>(new OpenRequest { Tag = "a" });
        _popups.Open<SorryPopup>(new OpenRequest { Tag = "b" });
        RunUntil(() => Time.Scale == 0, "the pause");
        // Closing the screen gives the pause back although a is still in the popup manager.
        // Closing a then must not let b in while there is no screen; b opens, and pauses again,
        // with the screen.
        Screens.CloseAll();
        Assert.Equal(1, Time.Scale);
        _popups.Close("a", animate: false);
        Assert.Equal(("", 1f), (OpenTags, Time.Scale));

        Screens.Open<GameplayScreen>(animate: false);
        Assert.Equal(("b", 0f), (OpenTags, Time.Scale));
        Press("Sorry/*/Close");
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void TheScheduleCountsOnlyTimeOfPlay()
    {
        _popups.Schedule<SorryPopup>(2, new OpenRequest { Tag = "late" });
        _popups.Schedule<SorryPopup>(1, new OpenRequest { Tag = "never" });
        _popups.Unschedule("never");
        _popups.Schedule<SorryPopup>(0, new OpenRequest { Tag = "now" });
        RunUntil(() => OpenTags == "now", "the first popup");
        // Three seconds under an open popup and three more without a screen must not count towards
        // the two seconds of "late". It appears after 2.1 seconds of real play.
        Seconds(3);
        _popups.CloseAll(animate: false);
        Screens.CloseAll();
        Seconds(3);
        Assert.True(_popups.Empty);

        Screens.Open<GameplayScreen>(animate: false);
        Seconds(2.1f);
        Assert.Equal("late", OpenTags);
    }

    [Fact]
    public void ANotificationLeavesByItselfWhileTheGameGoesOn()
    {
        var closed = 0;
        // The title is a single space, which counts as none, so Text gives null for it below. Time
        // stays at 1 because a notification does not pause.
        Screens.OpenPopup<NotificationPopup>(new OpenRequest { Context = new NotificationPopupContext(" ", "Docks", "Sprites/Icons/City", () => closed++) });
        WaitFor("Notification");
        Assert.Equal((null, "Docks", 1f), (Text("Notification/Window/Title"), Text("Subtitle"), Time.Scale));
        // The notification is still there after 0.9 seconds and gone by 1.4, with its callback run
        // once.
        Seconds(0.9f);
        Assert.Equal(0, closed);
        Seconds(0.5f);
        Assert.Equal((1, null), (closed, Shown("Notification")));
    }

    [Fact]
    public void AnAdBreakCountsDownInRealTimeAndEndsWithoutAnAdvertOrWithItsScreen()
    {
        var titles = new List<string?>();
        Screens.OpenPopup<AdBreakPopup>(default);
        WaitFor("AdBreak");
        RunUntil(() =>
        {
            // Sampled on each poll, so a text appears many times in a row. Distinct reduces the
            // list to the order in which the texts first came up.
            titles.Add(Text("AdBreak/Window/Content/Bar/Text"));
            return _popups.Empty;
        }, "the end of the break");
        Assert.Equal(["3", "2", "1", "Now"], titles.Distinct());

        Screens.OpenPopup<AdBreakPopup>(default);
        Seconds(1);
        Screens.CloseAll();
        Assert.Equal((true, 1f), (_popups.Empty, Time.Scale));
    }

    [Fact]
    public void ASecondMessageEndsTheFirstAndOnePressActsOnce()
    {
        var (box, log) = (Get<ConfirmationPopup>(), new List<string>());
        foreach (var name in (string[])["first", "second"])
        {
            // Both requests go to the same box. Opening the second closes the first without
            // confirming it, so "first closed" is logged before anything is pressed.
            box.Open(new ConfirmationPopupOpenRequest(
                name, "", ConfirmButtonAction: () => log.Add($"{name} confirmed"), OnClosed: () => log.Add($"{name} closed"), ShowConfirmButton: true));
        }
        Assert.Null(Shown("Buttons/Cancel"));
        Press("Buttons/Confirm");
        Seconds(0.5f);
        Assert.Equal(["first closed", "second confirmed", "second closed"], log);
    }

    [Fact]
    public void AMessageThatLeavesWithTheSessionDoesNotBlockTheSignIn()
    {
        var box = Get<ConfirmationPopup>();
        box.Open(new ConfirmationPopupOpenRequest("Leave", "", CancelButtonAction: () => Login.TerminateSessionAsync(default), ShowCancelButton: true));
        // The action behind this button ends the session while the box is closing. If the box
        // stayed on top, the press on Login/Play could not get through.
        Press("Buttons/Cancel");
        Press("Login/Play");
        WaitForStreet();
    }

    [Fact]
    public void TheDimmerStaysWhileAnybodyHoldsItAndTakesPresses()
    {
        var (dimmer, ui) = (Get<OverlayBackground>(), Get<UIManager>());
        Assert.Equal((true, false), (ui.PositionOverUI(Middle("Gameplay/Pause")), ui.PositionOverUI(Window.Size / 2)));
        dimmer.Show("a");
        // Hiding and showing again without a frame between them must leave the dimmer up. After
        // that b still holds it when a lets go, and a name that never held it changes nothing.
        dimmer.Hide("a");
        dimmer.Show("a");
        dimmer.Show("b");
        dimmer.Hide("a");
        dimmer.Hide("nobody");
        Seconds(1);
        Assert.True(ui.PositionOverUI(Window.Size / 2));
        dimmer.Hide("b");
        Seconds(1);
        Assert.False(ui.PositionOverUI(Window.Size / 2));
    }

    [Fact]
    public void RewardsLandInTheScreensOwnBagUnlessAPopupCoversIt()
    {
        var ui = Get<UIManager>();
        Assert.Equal("Gear", ui.InventoryFlyPivot.Name);
        OpenPopup<SorryPopup>();
        Assert.Equal("BagPivot", ui.InventoryFlyPivot.Name);
    }

    [Fact]
    public void PressingAndOpeningAreHeard()
    {
        var voices = Get<Tarnwick.Audio.UISoundController>().Object.GetAllInChildren<AudioSource>().ToArray();
        OpenPopup<SorryPopup>();
        // Sources without a clip drop out, and sorting makes it irrelevant which source played
        // which sound.
        Press("Sorry/*/Close");
        Assert.Equal(["Close", "Open", "Press"], voices.Select(voice => voice.Clip?.Name).OfType<string>().Order());
    }

    [Fact]
    public void TheFingerLeavesForGoodWithTheFirstStep()
    {
        WaitFor("Loop/Finger");
        Input.Press(Key.W);
        RunUntil(() => Shown("Loop/Finger") is null, "the finger to leave");
        Input.Release(Key.W);
        // Opening the screen afresh must not bring the finger back, even after three seconds.
        Screens.CloseAll();
        Screens.Open<GameplayScreen>(animate: false);
        Seconds(3);
        Assert.Null(Shown("Loop/Finger"));
    }
}
