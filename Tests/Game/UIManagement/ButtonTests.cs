/*
 * Presses single button widgets in a simulated interface and checks what they show and count after
 * a given number of frames. A test shows a prefab or gallery page, often passes its buttons
 * through Counted, and then alternates input with waiting, since most outcomes depend on how many
 * frames lie between two steps. Clicks from all counted buttons add up in one field, so expected
 * numbers are running totals within a test. Changing a frame count can therefore move a press into
 * or out of a period in which the button ignores it.
 */
using System.Linq;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.Tests.UIManagement;

public sealed class ButtonTests : WidgetTest
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so the total starts at zero every
    /// time.
    /// </summary>
    private int _clicks;

    [Fact]
    public void ItGivesWayAndClicksOnlyWhileItTakesInput()
    {
        var button = Counted(Show<Button>("UI/Kit/Button"));
        // While held for 10 frames the button shrinks to 0.9 and counts nothing; the click comes
        // with the release.
        Press(PlaceOf(button), 10);
        Assert.Equal((0.9f, 0), (Scale(button), _clicks));
        Release(10);
        Assert.Equal((1, 1), (Scale(button), _clicks));

        // Three taps follow that must not count: one while not interactable, one while hiding, and
        // one straight after Show. The total stays at the 1 from before.
        button.Interactable = false;
        Tap(button);
        button.Interactable = true;
        button.Hide();
        Tap(button);
        Assert.False(button.Object.ActiveSelf);
        button.Show();
        Tap(button, 20);
        Assert.Equal((1, 1), (Scale(button), _clicks));

        Press(PlaceOf(button), 10);
        // No frame passes before the check, so disabling a held button has to restore its scale at
        // once.
        button.Enabled = false;
        Assert.Equal(1, Scale(button));
    }

    [Fact]
    public void AButtonThatWasLeavingWithItsPanelStaysAway()
    {
        var button = Show<Button>("UI/Kit/Button");
        var panel = button.Transform.Parent!.Object;
        button.Hide();
        // Two frames leave the hiding unfinished when the panel goes inactive, and it must still
        // end with the button inactive.
        Frames(2);
        panel.SetActive(false);
        panel.SetActive(true);
        Frames(20);
        Assert.False(button.Object.ActiveSelf);
        button.Show();
        Frames(30);
        Assert.Equal((true, 1), (button.ActiveAndVisible, Scale(button)));
    }

    [Fact]
    public void AClickBlocksAllButtonsForAMoment()
    {
        var buttons = Show(new Gallery.Page("UI/Gallery/Buttons")).GetAllInChildren<Button>().ConvertAll(Counted);
        Tap(buttons[0], 5);
        // Five frames after the first click, another button's tap is swallowed. The next tap
        // follows one frame later and counts, so a swallowed tap must not start the block again.
        Tap(buttons[1], 1);
        Assert.Equal(1, _clicks);
        Tap(buttons[1]);
        Assert.Equal(2, _clicks);
    }

    /// <summary>The frames after each press: a double click, a press elsewhere, and somebody who buys one thing after the other.</summary>
    [Fact]
    public void AButtonThatCostsSomethingTakesEveryPressButTheSecondOfADoubleClick()
    {
        var buttons = Show(new Gallery.Page("UI/Gallery/Buttons")).GetAllInChildren<Button>().ConvertAll(Counted);
        buttons.ForEach(button => button.IgnoresDoubleClicks = true);
        // Each row holds the button's index, the frames after its press and the total so far. The
        // second press on button 0 comes after 8 frames and is ignored, yet button 1 counts after
        // the same 8. Its own repeat after 8 is ignored, while those after 25 count as 3 and 4.
        foreach (var (button, framesAfter, clicks) in ((int, int, int)[])[(0, 8, 1), (0, 8, 1), (1, 8, 2), (1, 25, 2), (1, 25, 3), (1, 25, 4)])
        {
            Tap(buttons[button], framesAfter);
            Assert.Equal(clicks, _clicks);
        }

        // What the last press has uncovered takes none until the player has seen it.
        buttons[1].Object.SetActive(false);
        // Button 0 now lies where the last press landed, so its first tap is ignored although 25
        // frames have passed; the second counts.
        buttons[0].Transform.Position = buttons[1].Transform.Position;
        Tap(buttons[0], 25);
        Assert.Equal(4, _clicks);
        Tap(buttons[0], 25);
        Assert.Equal(5, _clicks);
    }

    /// <summary>The way back from the gear lies over the street's way into the shop, and over the shop's own way back.</summary>
    [Fact]
    public void ADoubleClickPressesNothingThatItHasUncoveredButTwoWaysBack()
    {
        var buttons = Show(new Gallery.Page("UI/Gallery/Buttons")).GetAllInChildren<Button>().ConvertAll(Counted);
        var (back, below) = (buttons[0], buttons[1]);
        back.Key = ButtonKey.Back;
        // With None only the upper button's click counts, giving 1; with Back on both, the two
        // clicks give 2.
        foreach (var (key, clicks) in ((ButtonKey, int)[])[(ButtonKey.None, 1), (ButtonKey.Back, 2)])
        {
            (_clicks, below.Key) = (0, key);
            back.Object.SetActive(true);
            Tap(back, 20);
            back.Object.SetActive(false);
            below.Transform.Position = back.Transform.Position;
            Tap(below, 60);
            Assert.Equal(clicks, _clicks);
        }
    }

    [Fact]
    public void ThePulseComesBackAfterShowPopAndReleaseButNotUnderTheFinger()
    {
        var button = Show<Button>("UI/Kit/Button");
        button.PulseEnabled = true;
        button.HideInstant();
        button.Show();
        Assert.True(Beats());
        button.Pop();
        Assert.True(Beats());
        Press(PlaceOf(button));
        Assert.False(Beats());
        Release();
        Assert.True(Beats());
        button.Interactable = false;
        Assert.False(Beats());

        // Waits 40 frames so that a finished transition isn't taken for a pulse, then samples the
        // scale 20 times, 5 frames apart. More than one distinct value means it beats.
        bool Beats()
        {
            Frames(40);
            return Enumerable.Range(0, 20).Select(_ =>
            {
                Frames(5);
                return Scale(button);
            }).Distinct().Count() > 1;
        }
    }

    [Fact]
    public void OneSpinnerStandsInForTheTextAlsoAfterTheButtonWasAway()
    {
        var button = Show<Button>("UI/Kit/Button");
        button.Loading = true;
        button.Loading = true;
        Assert.Equal((1, false), Look(button));
        button.Object.SetActive(false);
        button.Object.SetActive(true);
        Frames(2);
        Assert.Equal((1, false), Look(button));
        button.Loading = false;
        Assert.Equal((0, true), Look(button));
    }

    [Fact]
    public void AWaitingButtonTellsWhyAndGetsItsLookBack()
    {
        var button = Counted(Show<DynamicButton>("UI/Kit/WaitingButton"));
        button.SetType(ButtonType.Ad);
        button.LoadingState!.Activate("No advert yet");
        // The second call must neither replace the first message nor make Disabled the type that
        // is restored later.
        button.LoadingState.Activate("Twice");
        Tap(button, 30);
        var notice = SceneObject.FindByName("InfoPopups")!.GetInChildren<InfoPopup>()!;
        Assert.Equal(("No advert yet", 0, ButtonType.Disabled), (notice.Object.GetInChildren<Label>()!.Text, _clicks, button.ButtonType));
        Assert.Equal(0.75f * button.RectTransform.Size.Y, button.Transform.ToLocalPoint(notice.Transform.Position).Y, 0.1f);
        Assert.Equal((1, false), Look(button));

        // Switching the object off and on ends the waiting, so text, type and clicks return.
        button.Object.SetActive(false);
        button.Object.SetActive(true);
        Assert.Equal(((0, true), ButtonType.Ad), (Look(button), button.ButtonType));
        Tap(button, 200);
        Assert.Equal((1, false), (_clicks, notice.Object.ActiveSelf));
    }

    [Fact]
    public void TheLastCallForAttentionPlaysWhenTheButtonShows()
    {
        var button = Show<DynamicButton>("UI/Kit/DynamicButton");
        var pointer = button.Transform.Find("Body/Attention/Above/Pointer")!.Object;
        button.HideInstant();
        // Set while the button is hidden, the animation has to start once it shows.
        button.SetAnimationType(ButtonAnimationType.Guide);
        button.ShowInstant();
        Frames(20);
        Assert.True(pointer.ActiveInHierarchy);
        button.SetAnimationType(ButtonAnimationType.Guide);
        button.SetAnimationType(ButtonAnimationType.Negative);
        Frames(20);
        Assert.False(pointer.ActiveInHierarchy);
    }

    [Fact]
    public void HoldingRepeatsUntilTheButtonIsReleasedOrGone()
    {
        var button = Counted(Show(new Gallery.Dynamics()).GetInChildren<ButtonHoldClicker>()!.Get<Button>()!);
        // Nothing repeats in the first 29 frames; by frame 52 there are 4 clicks. Hiding the held
        // button must end the repeating, and the later release adds none.
        Press(PlaceOf(button), 29);
        Assert.Equal(0, _clicks);
        Frames(23);
        Assert.Equal(4, _clicks);
        button.HideInstant();
        Release();
        button.ShowInstant();
        Frames(60);
        Assert.Equal(4, _clicks);
    }

    private T Counted<T>(T button) where T : Button
    {
        // Each call adds another handler, so a button passed twice would count double.
        button.OnClick.Add(() => _clicks++);
        return button;
    }

    private static float Scale(Button button) => button.RectTransforms[0].RectTransform.LocalScale.X;

    private static (int Spinners, bool Text) Look(Button button) =>
        (button.Object.GetAllInChildren<Loading>().Count(spinner => spinner.ActiveAndEnabled), button.Object.GetInChildren<Label>()!.Enabled);
}
