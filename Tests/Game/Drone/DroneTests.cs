/*
 * Plays the overhead view of the town through the real screens, cameras and input, and checks that
 * control comes back to the player afterwards. Many tests begin with FlyUp, which loads a state
 * written as text, presses the overview button and waits until the drone is up and no longer
 * toggling. From there Tap turns a world position into a click, Travel measures how far an action
 * moves the camera, and AssertOnFoot is the shared final check that the mode has let go of screen,
 * camera, sound and keys. The waits between the steps matter, because a click during a transition
 * can land elsewhere or be ignored.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Audio;
using Tarnwick.CameraService;
using Tarnwick.Cutscenes;
using Tarnwick.Drone;
using Tarnwick.Economy;
using Tarnwick.Gacha;
using Tarnwick.Interactions.ClickActions;
using Tarnwick.Levels;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Drone;

public sealed class DroneTests : GameTest
{
    /// <summary>
    /// In this state the bakery's safe pays out 600, the sum that the first test counts after it
    /// has collected.
    /// </summary>
    private const string Town = "everything open; business bus-bakery 2 idle=9000";

    /// <summary>
    /// Tap projects this point to a pixel, so it has to stay on the building if the level is
    /// rearranged.
    /// </summary>
    private static readonly Vector3 Bakery = new(22.5f, 0, 11.5f);

    private static DroneManager Drone => Get<DroneManager>();
    private static CameraManager Cameras => Get<CameraManager>();
    private static UIScreen? Screen => Get<ScreenManager>().Active;

    [Fact]
    public void ThePlayerEmptiesASafeManagesABusinessAndLands()
    {
        FlyUp($"{Town}; have cur-money 0");
        Tap(Bakery);
        // The refusal lasts only for this block: the first press has to show a failure text, and
        // the second one, outside the block, reaches the server.
        using (Relay.Refuse(ServerRpcConstants.Business.CLAIM))
        {
            Press("Bakery/DronePanel/*/Collect");
            RunUntil(() => Texts().Contains("failed"));
        }
        TakeErrors();
        Press("Bakery/DronePanel/*/Collect");
        // The money starts at 0, so 600 is the whole payout, and the button must go once the safe
        // is empty.
        RunUntil(() => Count("cur-money") == 600 && Shown("Bakery/DronePanel/*/Collect") is null);

        Press("Bakery/*/Menu/Manage");
        RunUntil(() => Cameras.VirtualCamera == Cameras.ShowcaseCamera && !Get<TouchCameraControls>().Enabled);
        Press("BusinessComponents/*/Close");
        // Waits for the end of the blend too, since Tap projects through the camera and a pixel
        // worked out during a blend would soon be out of date.
        RunUntil(() => Cameras.VirtualCamera == Cameras.DroneCamera && !Cameras.Brain.Blending);
        Tap(Bakery);
        Assert.NotNull(Shown("Bakery/*/Menu"));
        // 24 units away from the bakery the tap misses it, which has to close the menu.
        Tap(Bakery - 24 * Vector3.UnitZ);
        Assert.Null(Shown("Bakery/*/Menu"));

        Press("OverviewScreen/Close");
        AssertOnFoot();
    }

    [Fact]
    public void ASafeThatHasFilledSinceTheLastFlightIsFull()
    {
        // A smaller idle figure than in Town, as the safe is to fill up during the skipped hour,
        // while the player is on foot.
        FlyUp("everything open; business bus-bakery 2 idle=100");
        WaitFor("Bakery/DronePanel/*/Till");
        Press("OverviewScreen/Close");
        AssertOnFoot();
        SkipTime(TimeSpan.FromHours(1));
        Drone.Open();
        RunUntil(() => Shown("Bakery/DronePanel/*/Till") is not null && Texts("Bakery/DronePanel/*/Till").Contains("FULL"));
        // Gives the bar time to reach its end, since its progress is compared with exactly 1.
        Seconds(1);
        Assert.Equal(1, Find<Tarnwick.UIManagement.Components.ProgressBar.ProgressBar>("Bakery/DronePanel/*/Till/Bar").Progress);
    }

    [Fact]
    public void TheMouseAndTheKeysPanAndZoomWithinTheLimits()
    {
        FlyUp(Town);
        var (settings, middle, left) = (Drone.CameraSettings, Window.Size / 2, new Vector2(-60, 0));
        var start = Cameras.Position;
        Swipe(middle, middle + left, seconds: 0.1f);
        // Measuring starts after the quick swipe has ended, so only the glide counts, and the
        // inertia settings cap it.
        Assert.InRange(Travel(() => Seconds(1)), 2, settings.InertiaMaxDelta * settings.InertiaPower);
        // The pointer went left, so the camera must have gone right, as if the ground were being
        // dragged.
        Assert.True(Vector3.Dot(Cameras.Position - start, Cameras.Right) > 0);

        // A slow drag moves the ground too, but doesn't glide on.
        var slow = Travel(() => Swipe(middle, middle - left, seconds: 2));
        Assert.True(slow > 1);
        Assert.Equal(0, Travel(() => Seconds(1)), 0.001f);

        Wheel(20);
        Seconds(1);
        // Twenty notches go past the narrow end, where the field of view must stop exactly at its
        // minimum.
        Assert.Equal(settings.ZoomFovRange.Min, Cameras.WorldCamera.FieldOfView);
        // A swipe moves the camera in proportion to the field of view: at half the normal angle, a
        // swipe that covered 4 units would cover 2.
        Assert.Equal(slow * settings.ZoomFovRange.Min / settings.Fov, Travel(() => Swipe(middle, middle + left, seconds: 2)), 0.1f);

        var player = PlayerPosition;
        Input.Press(Key.W);
        Frames(5);
        Click(middle);
        // The text is what a failure reports. The key is still held here, so the camera must go on
        // moving after the click.
        Assert.True(Travel(() => Seconds(0.2f)) > 1, "A click stops a key that is held.");
        Input.Release(Key.W);
        HoldKey(Key.W, 6);
        // Six seconds of W run into the corner of the allowed area, where X and Z stop at their
        // maxima. Y stays as it was, because zooming changes the field of view and not the height.
        Assert.Equal(new Vector3(settings.HorizontalPan.Max, start.Y, settings.VerticalPan.Max), Cameras.Position);
        // W also walks the player when on foot, so this shows that the key reaches only the camera
        // here.
        Assert.Equal(player, PlayerPosition);
    }

    [Fact]
    public void FarPanelsAreAsLargeAsNearOnes()
    {
        FlyUp(Town);
        var name = Find<Label>("Bakery/DronePanel/Canvas/Label/Name").RectTransform;
        var near = name.GetScreenRect().Size.Y;
        // With a duration of 0 the camera jumps 60 units back, and the half second after it lets
        // the label adapt its size.
        Get<TouchCameraControls>().MoveCamera(Cameras.Position - 60 * Vector3.UnitZ, duration: 0);
        Seconds(0.5f);
        Assert.Equal(near, name.GetScreenRect().Size.Y, 0.03f * near);
    }

    [Fact]
    public void TwoFingersZoom()
    {
        FlyUp(Town);
        // Spread runs from 20 to 180 in nine frames, so the fingers move from 40 to 360 pixels
        // apart.
        for (var spread = 20; spread < 200; spread += 20)
        {
            Input.PressTouch(0, Window.Size / 2 - new Vector2(0, spread));
            Input.PressTouch(1, Window.Size / 2 + new Vector2(0, spread));
            Frames(1);
        }
        Assert.InRange(Get<TouchCameraControls>().ZoomValue, 0.7f, 0.9f);
    }

    [Theory]
    [InlineData(0.2f, false)]
    [InlineData(1, false)]
    [InlineData(3, false)]
    [InlineData(3, true)]
    public void ACutsceneEndsTheModeAtAnyMoment(float after, bool landing)
    {
        // FlyUp would wait for the end of the ascent, and the shortest delay could then no longer
        // fall within it.
        Play(Town);
        Press("Town/Overview");
        Seconds(after);
        // Nothing is awaited after this press, so the cutscene starts when the landing has only
        // just been asked for.
        if (landing) Press("OverviewScreen/Close");
        var cutscene = new Cutscene();
        Get<CutsceneHandler>().Play(cutscene);
        Seconds(3);
        Assert.Null(Screen);
        Assert.Same(Cameras.FreeLookCamera, Cameras.VirtualCamera);
        Get<CutsceneHandler>().Stop(cutscene);
        AssertOnFoot();
    }

    [Theory]
    [InlineData(7)]
    [InlineData(8)]
    public void QuickClicksNeverStrandThePlayer(int seed)
    {
        FlyUp($"{Town}; story before c1-scrap");
        // A fixed seed repeats the same choices, so a failing round can be played again.
        var random = new Random(seed);
        // The pixels are measured once, from above, and are clicked later even when another screen
        // covers them.
        Vector2[] spots = [Middle("OverviewScreen/Close"), Middle("OverviewScreen/Gear"), Middle("ObjectivePanel/*/Tile"), Window.Size / 2];
        for (var round = 0; round < 80; round++)
        {
            // On foot, about half the rounds go up again. Otherwise a screen that is no hub is
            // left, then open popups are closed, and only if neither applies is a random spot
            // clicked, which includes moments without an active screen.
            if (Screen is GameplayScreen && random.Next(2) == 0) Drone.Open();
            else if (Screen is not null && !HubScreenService.IsHub(Screen)) Get<ScreenManager>().OpenPrevious(animate: true);
            else if (Screen is { Popups.Empty: false }) Screen.Popups.CloseAll(animate: true);
            else Click(spots[random.Next(spots.Length)]);
            Frames(random.Next(1, 50));
        }
        // Lets running transitions finish before the remaining screens are closed without
        // animation, so that the final check starts from a hub.
        Seconds(5);
        while (!HubScreenService.IsHub(Screen!)) Get<ScreenManager>().OpenPrevious(animate: false);
        Screen!.Popups.CloseAll(animate: false);
        if (Drone.Active) Press("OverviewScreen/Close");
        AssertOnFoot();
    }

    [Fact]
    public void TheWorkshopIsEmptiedAndOpenedFromAbove()
    {
        var place = new Vector3(22, 0, -14);
        Play("everything open; workshop 2 slots=2; have res-planks 0; craft rec-planks 4; craft rec-planks 2");
        Place("Templates/Works/Workshop", place);
        Press("Town/Overview");
        WaitFor("Workshop/*/Label");
        // Neither job has finished yet, so there is nothing to collect until the hour is skipped.
        Assert.Null(Shown("Jobs/First"));
        SkipTime(TimeSpan.FromHours(1));
        Press("Jobs/First");
        Press("Jobs/Second");
        // The two jobs make 4 and 2 planks, and both buttons must be gone, so nothing is left to
        // collect twice.
        RunUntil(() => Count("res-planks") == 6 && Shown("Jobs/First") is null && Shown("Jobs/Second") is null);

        Tap(place);
        Press("Menu/Craft");
        RunUntil(() => Screen is WorkshopScreen);
        Press("Workshop/*/Back");
        RunUntil(() => Screen is OverviewScreen && Get<TouchCameraControls>().Enabled);
    }

    [Fact]
    public void TheOwlAndTheVanOpenFromAboveButNotDuringTheThrow()
    {
        Play(Town);
        var hut = PlayerPosition + new Vector3(2, 0, 6);
        Place("Templates/Gacha/OwlHut", hut);
        Press("Town/Overview");
        // Comes right after the button, while the drone is still toggling, so this tap must not
        // open the hut. The two seconds below would reveal a late opening.
        Tap(hut);
        RunUntil(() => !Drone.Toggling);
        Seconds(2);
        Assert.Empty(FindAll<GachaRoom>());

        Tap(hut);
        Press("Orders/Back");
        RunUntil(() => Screen is OverviewScreen && !Get<GachaTransitionManager>().Toggling);
        var van = Find<OpenCarUpgradeAction>().Transform.Position;
        // Brings the van into view first, because Tap can only click what the camera shows.
        Get<TouchCameraControls>().Showcase(new(van));
        Seconds(1);
        Tap(van);
        Press("CarUpgrade/*/Back");
        Press("OverviewScreen/Close");
        AssertOnFoot();
    }

    [Fact]
    public void LockedFeaturesAnswerAndStayClosed()
    {
        FlyUp("story before c1-scrap; feature drone");
        foreach (var button in new[] { "Map", "Gacha", "Raids" })
        {
            Press($"OverviewScreen/{button}");
            Assert.StartsWith("Locked", Text($"OverviewScreen/{button}/Info/Text"));
            Seconds(0.5f);
            // After each press just one answer may be visible, so the one of the button before has
            // to be gone.
            Assert.Single(Texts("OverviewScreen/*/Info"));
        }
        Assert.True(Drone.Active && Screen is OverviewScreen);
    }

    /// <summary>
    /// Returns once the drone is active and settled. Both flags are checked because Toggling alone
    /// may be false before the ascent begins.
    /// </summary>
    private static void FlyUp(string savedGame)
    {
        Play(savedGame);
        Press("Town/Overview");
        RunUntil(() => Drone is { Active: true, Toggling: false });
        Seconds(0.5f);
    }

    /// <summary>
    /// Needs the place in view and the camera at rest, and then waits 0.6 seconds for the click to
    /// take effect.
    /// </summary>
    private static void Tap(Vector3 place)
    {
        var pixel = Cameras.WorldCamera.WorldToScreen(place);
        Click(new Vector2(pixel.X, pixel.Y));
        Seconds(0.6f);
    }

    /// <summary>
    /// Straight distance between start and end, so a movement that comes back to its start counts
    /// as 0.
    /// </summary>
    private static float Travel(Action action)
    {
        var start = Cameras.Position;
        action();
        return Vector3.Distance(start, Cameras.Position);
    }

    /// <summary>
    /// An item that the inventory doesn't hold counts as 0.
    /// </summary>
    private static long Count(string item) => Get<Inventory>().Entity.Find(item)?.Count ?? 0;

    private static void AssertOnFoot()
    {
        RunUntil(() => Screen is GameplayScreen && !Drone.Toggling && Cameras.VirtualCamera == Cameras.FreeLookCamera);
        Assert.True(Get<LevelManager>().Active!.NpcsEnabled);
        Assert.NotEqual(AudioStateService.Context.Drone, Get<AudioStateService>().CurrentContext);
        Assert.Null(Shown("Bakery/DronePanel/Canvas"));
        var start = PlayerPosition;
        // Screens and cameras can look right while input is still blocked, so the player has to
        // walk a little as well.
        HoldKey(Key.W, 0.4f);
        Assert.True(Vector3.Distance(start, PlayerPosition) > 0.3f, Describe());
    }
}
