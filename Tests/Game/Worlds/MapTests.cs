/*
 * Exercises the city map as the player sees it: pins, markers, camera framing, the story's arrow,
 * and the claims and riots that change them. Tests set the game up with a Play script, open the
 * map, click or press, and compare short text summaries made by Look and Markers. Server faults
 * come from Relay and time passes through SkipTime. Transitions and celebrations take frames, so
 * RunUntil or Seconds must come before an assert on their result, whereas an assert straight after
 * a click demands an immediate change.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Cutscenes;
using Tarnwick.Drone;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Server.Objectives;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Constants;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Borders;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Tests.Worlds;

public sealed class MapTests : GameTest
{
    /// <summary>
    /// Both heists of the docks are won but the district is not claimed, so opening the map sets
    /// off the claim.
    /// </summary>
    private const string DocksWon = "everything open; heist heist-depot heist-sidings";

    private static SelectionHandler Selection => Get<WorldManager>().World.SelectionHandler;

    /// <summary>
    /// Sums up a pin in one string, leaving out the parts that are not shown. A claimed pin with a
    /// logo reads "PinClaimed Home", an open one with one badge "PinRed Magpie 1". A padlock hides
    /// the rest and gives "locked".
    /// </summary>
    private static string Look(string district) =>
        Shown($"{district}/Locked/Padlock") is not null ? "locked"
        : string.Join(" ", new[]
        {
            Shown($"{district}/Panel/Pin")?.Get<Image>()!.Sprite?.Name,
            Shown($"{district}/Panel/Pin/Logo")?.Get<Image>() is { Enabled: true } logo ? logo.Sprite?.Name : null,
            Text($"{district}/Panel/Pin/Badge/Text"),
            Text($"{district}/Panel/Ready/Text"),
            Shown($"{district}/Panel/Pin/Reward")?.Name,
        }.OfType<string>());

    /// <summary>
    /// Names the places shown, without the prefix of their parent object and sorted, so that the
    /// order of the search does not matter.
    /// </summary>
    private static string[] Markers() => [.. FindAll<LocationUI>().Select(marker => marker.Transform.Parent!.Name["Location_".Length..]).Order()];

    [Fact]
    public void AClickFramesAnOpenDistrictAndShowsItsPlacesUntilThePlayerStepsBack()
    {
        Play("half the city");
        OpenMap();
        Seconds(0.5f);
        string[] districts = ["OldTown", "Docks", "MarketHill", "MagpieHeights"];
        Assert.Equal(["PinClaimed Home", "PinClaimed 1", "PinRed Magpie 1", "locked"], districts.Select(Look));
        var camera = Get<CameraManager>();
        var height = camera.Position.Y;

        // A locked district cannot be selected by a click.
        ClickDistrict("MagpieHeights");
        // A drag that begins on a pin must move the map and not count as a click on that pin.
        Swipe(Middle("MarketHill/Panel/Pin"), Middle("MarketHill/Panel/Pin") - new Vector2(0, 120));
        Seconds(1);
        Assert.Null(Selection.SelectedDistrict);

        ClickDistrict("MarketHill");
        Seconds(1);
        Assert.Equal(["heist-garden"], Markers());
        Assert.Empty(FindAll<DistrictUI>());
        // Selecting brings the camera down below 70 per cent of its height and centres the
        // district to within one per cent of the window's width.
        Assert.True(camera.Position.Y < height * 0.7f);
        Assert.InRange(camera.WorldCamera.WorldToScreen(Selection.SelectedDistrict!.Position).X / Window.Width, 0.49f, 0.51f);

        // Goes from one selected district straight to another, without stepping back in between.
        ClickDistrict("BankRow");
        Assert.Equal(["Mission"], Markers());
        Press("Back");
        Seconds(1);
        Assert.Empty(Markers());
        // Stepping back must return to the starting height, even after two selections in a row.
        Assert.Equal(height, camera.Position.Y, 0.1f);
        Assert.True(Get<TouchCameraControls>().Enabled);
    }

    /// <summary>Otherwise the places at its edge would lie behind buttons.</summary>
    [Fact]
    public void TheMapFitsTheWindowAgainWhenItsShapeChanges()
    {
        Gallery.Entry.Named("Map.mission")!.Show();
        var camera = Get<TouchCameraControls>().VirtualCamera;
        var (fov, size) = (camera.FieldOfView, Window.Size);
        Window.Resize(720, 1280);
        Seconds(0.1f);
        Assert.True(camera.FieldOfView > fov + 1, "a tall window shows all of the city");
        // The old size must give the old field of view, so resizing leaves no lasting change.
        Window.Resize((int)size.X, (int)size.Y);
        Seconds(0.1f);
        Assert.Equal(fov, camera.FieldOfView, 2);
    }

    [Theory]
    [InlineData(1280, 720, 720, 1280)]
    [InlineData(720, 1280, 1280, 720)]
    public void TheMapFitsAWindowThatChangesItsShapeWhileItOpensOrCloses(int width, int height, int newWidth, int newHeight)
    {
        Window.Resize(width, height);
        Play("half the city");
        var (controls, manager) = (Get<TouchCameraControls>(), Get<WorldManager>());
        Press("Town/Overview");
        RunUntil(() => Get<DroneManager>() is { Active: true, Toggling: false });
        // Taken above the town before the map opens. Closing the map must restore it even though
        // the window has another shape by then.
        var overTown = controls.VirtualCamera.FieldOfView;
        // Resizes 5, 28, 51, 74 and 97 frames after the press, to hit different stages of the
        // transition.
        for (var moment = 5; moment < 120; moment += 23)
        {
            Change(WorldState.Opened);
            var settings = manager.World.TouchCameraSettingsRecord;
            // The settings must be those of the new shape, and the zoom value must agree with the
            // field of view that they start from.
            Assert.Equal((settings.StartFov, settings.StartFov / settings.Fov), (controls.VirtualCamera.FieldOfView, controls.ZoomValue));

            Change(WorldState.Closed);
            Assert.Equal(overTown, controls.VirtualCamera.FieldOfView, 2);

            void Change(WorldState state)
            {
                // Puts back the first shape, since the previous change left the window in the
                // second.
                Window.Resize(width, height);
                Frames(2);
                Press("OverviewScreen/Map");
                Frames(moment);
                Window.Resize(newWidth, newHeight);
                // The state can be reached while the map or the drone is still moving, so both
                // must have come to rest as well.
                RunUntil(() => manager.World.State == state && !manager.Toggling && !Get<DroneManager>().Toggling);
                Seconds(0.5f);
            }
        }
    }

    [Fact]
    public void TheFirstVisitFliesOverTheCityAndTheLessonGoesOn()
    {
        Play("chapter 3; story before c3-drive; feature drone world; lessons on; cutscene cutscene-c3-opening");
        // The flight is still available when the cutscene begins, and must be used up by the time
        // the story reaches a city level.
        StoryPlayer.PlayUntil(() => Get<CutsceneHandler>().Playing, within: 120);
        Assert.True(Get<WorldManager>().World.IntroAvailable);
        StoryPlayer.PlayUntil(() => Get<LevelManager>().Active?.Entity is ICityLevelEntity, within: 60);
        Assert.False(Get<WorldManager>().World.IntroAvailable);
    }

    [Fact]
    public void AMarkerOpensItsCardAndTheWonHeistLeadsBackOverTheMapToTown()
    {
        Play("everything open");
        Press("Town/Overview");
        RunUntil(() => Get<DroneManager>() is { Active: true, Toggling: false });
        Press("OverviewScreen/Map");
        RunUntil(() => Get<WorldManager>() is { World.State: WorldState.Opened, Toggling: false });
        Assert.DoesNotContain("Van", Texts());
        ClickDistrict("Docks");
        Press("Location_heist-depot/Panel/Content");
        // An open card leaves its own marker on the map and hides the others, which come back when
        // it closes.
        Assert.Equal(["heist-depot"], Markers());
        Press("StartCityLevel/*/Close");
        RunUntil(() => Markers().Length == 2);

        Press("Location_heist-depot/Panel/Content");
        Press("Start");
        RunPlayer.AwaitArrival();
        // Starting a heist has to close the map and hand the camera back to the street.
        Assert.Equal(WorldState.Closed, Get<WorldManager>().World.State);
        Assert.Same(Get<CameraManager>().FreeLookCamera, Get<CameraManager>().Brain.Live);

        RunPlayer.CompleteObjectives();
        Press("Window/Finish");
        Press("Buttons/Claim");
        RunUntil(() => Get<WorldManager>().World.ActiveCity.ClaimableDistrict is not null);
        RunUntil(() => Get<ScreenManager>().Active is OverviewScreen);
        // The won heist has lost its marker, and the district is still selected with the one that
        // remains.
        Assert.Equal(["heist-sidings"], Markers());
        // The map steps back by itself, because only then the story's task shows.
        WaitFor("Tile/Body/Showcase");
        Assert.Null(Selection.SelectedDistrict);
        // The way home goes from the map to the view over the town, and from there to the street.
        Press("OverviewScreen/Map");
        RunUntil(() => Get<DroneManager>().Active);
        Press("OverviewScreen/Close");
        RunUntil(() => Get<ScreenManager>().Active is GameplayScreen && !Get<DroneManager>().Toggling);
        // Walking shows that the controls came back with the camera.
        WalkTo("Places/Crossroads");
    }

    /// <summary>
    /// With no heist named, the objective is the whole district, and on selection the arrow goes to
    /// its first heist.
    /// </summary>
    [Theory]
    [InlineData("heist-sidings", "heist-sidings")]
    [InlineData(null, "heist-depot")]
    public void TheStorysArrowHangsOverItsDistrictAndMovesToTheHeistWhileThatIsSelected(string? heist, string shown)
    {
        Play("everything open");
        var trackers = Get<ObjectiveTrackerManager>();
        IObjectiveRequirementsPayload wanted = heist is null
            ? new DistrictObjectiveRequirementPayload { CityId = "city-0", DistrictId = "city-0-dis-1" }
            : new HeistObjectiveRequirements { CityId = "city-0", DistrictId = "city-0-dis-1", HeistId = heist };
        // The search below expects a single arrow, so the story's own trackers must be gone.
        trackers.StopAll();
        // The objective borrows the id of a real one, which the analytics can look up.
        var type = heist is null ? ObjectiveType.DISTRICT : ObjectiveType.HEIST;
        var job = new ObjectiveEntity("Sprites/Icons/Star", 1) { Id = "c1-yard", Catalogue = "main", Type = type, Requirements = wanted };
        trackers.Start(job, []);
        OpenMap();
        var arrow = FindAll<MeshRenderer>().Single(renderer => renderer.Mesh?.Name == "Arrow").Transform.Parent!.Parent!;
        // The docks' position raised by 62. Over a marker the arrow hangs lower, at 29.
        Assert.Equal(new Vector3(0, 62, -120), arrow.Position);
        ClickDistrict("Docks");
        Assert.Equal(PositionOf($"Location_{shown}") + new Vector3(0, 29, 0), arrow.Position);
        Press("Back");
        Assert.Equal(new Vector3(0, 62, -120), arrow.Position);
        Get<WorldManager>().CloseImmediately();
        // The arrow belongs to the map and must vanish with it, even when the map closes without a
        // transition.
        Assert.False(arrow.Object.ActiveInHierarchy);
    }

    [Fact]
    public void AfterALostRiotTheStoryLeadsToTheDistrictThatMustBeClaimedFirst()
    {
        // The story's target lies in Magpie Heights, beyond the hill, which has 30 seconds left to
        // put down its riot.
        Play("chapter 6; story before c6-vault; riot city-0-dis-3 left=30; feature all");
        OpenMap();
        ClickDistrict("MagpieHeights");
        Assert.Contains("heist-vault", Markers());
        Press("Back");
        // One second past the deadline the hill is lost, which locks the target behind it.
        SkipTime(TimeSpan.FromSeconds(31));
        RunUntil(() => Texts().Contains("Market Hill first"));
        var hill = Find<District>("MarketHill");
        var arrow = FindAll<MeshRenderer>().Single(renderer => renderer.Mesh?.Name == "Arrow").Transform.Parent!.Parent!;
        // The arrow now points at the hill, because the target cannot be reached before the hill
        // is claimed again.
        Assert.Equal(hill.Position + new Vector3(0, 62, 0), arrow.Position);
        Assert.DoesNotContain("heist-vault", Markers());
        Press("Slot/Place/Tile");
        // Right after the loss the hill is closed for a while, so the task's tile explains this
        // and selects nothing.
        RunUntil(() => Texts().Contains("Available Shortly"));
        Assert.Null(Selection.SelectedDistrict);
        // Long enough for the wait to end, after which the same tile selects the hill.
        SkipTime(TimeSpan.FromSeconds(90));
        Press("Slot/Place/Tile");
        RunUntil(() => hill.Selected);
    }

    [Fact]
    public void TheLastHeistIsTickedOffAndThenTheDistrictIsCelebratedAndTheNextOneOpens()
    {
        Play(DocksWon);
        Get<WorldRepository>().TryGet("city-0", "city-0-dis-1", out var docks);
        // Marks the second heist as just won, as if the player came back from it, so the map has
        // something to tick off.
        Get<WorldService>().EnablePendingStatus(docks!.Heists[1]);
        OpenMap();
        Assert.Equal(["heist-sidings"], Markers());
        // The claim must wait until the heist has been ticked off on the map.
        Assert.Empty(Relay.Calls(ServerRpcConstants.World.CLAIM_DISTRICT));

        RunUntil(() => FindAll<ParticleSystem>("Docks/*/Wave").Count > 0);
        // Input is off during the celebration, so a stray touch cannot move the camera away.
        Assert.False(Get<TouchCameraControls>().Enabled);
        PressText("CLAIM");
        RunUntil(() => Get<ScreenManager>().Active is OverviewScreen);
        Seconds(0.5f);
        // The claim also opens the next district, whose badge counts its two heists.
        Assert.Equal(("PinClaimed 1", "PinRed Magpie 2"), (Look("Docks"), Look("BankRow")));
        Assert.True(Get<TouchCameraControls>().Enabled);
    }

    [Fact]
    public void ADistrictThatThePlayerSelectsRightAfterItsHeistStaysSelected()
    {
        Play("everything open; heist heist-depot");
        Get<WorldRepository>().TryGet("city-0", "city-0-dis-1", out var docks);
        Get<WorldService>().EnablePendingStatus(docks!.Heists[0]);
        OpenMap();
        Press("Back");
        Seconds(0.3f);
        ClickDistrict("Docks");
        // Outlasts the step back that the map makes by itself after a heist, which must not undo
        // the player's choice.
        Seconds(3);
        Assert.True(Find<District>("Docks").Selected);
    }

    [Fact]
    public void TheRaidsAreIntroducedAfterTheRewardForBankRow()
    {
        // Both heists of Bank Row are won, so opening the map claims it.
        Play("feature drone world; district city-0-dis-1; heist heist-branch heist-freight");
        OpenMap();
        RunUntil(() => Texts().Contains("Bank Row Claimed"));
        PressText("CLAIM");
        Press("FeatureIntroduction/*/Continue");
        Press("OverviewScreen/Raids");
        RunUntil(() => Get<ScreenManager>().Active is not OverviewScreen);
    }

    [Fact]
    public void AfterAFailedClaimTheMapTakesInputAndTheDistrictWaitsAsReady()
    {
        Play(DocksWon);
        // Never lifted, so the automatic claim is bound to fail.
        Relay.Refuse(ServerRpcConstants.World.CLAIM_DISTRICT);
        OpenMap();
        Press("Back");
        Assert.Contains("Failed to claim", string.Concat(TakeErrors()));
        // The district keeps its open look and offers the claim again, where a success would have
        // shown a claimed pin.
        Assert.Equal("PinRed Magpie READY", Look("Docks"));
        Assert.True(Get<TouchCameraControls>().Enabled && Selection.Enabled);
    }

    [Fact]
    public void AClickClaimsAFinishedMissionOnceAndMayBeRepeatedAfterAFailure()
    {
        Play("everything open; mission city-0-dis-1 left=20");
        OpenMap();
        Seconds(0.5f);
        Assert.Equal("PinBlue Timer", Look("Docks"));
        // Ten seconds more than the mission had left.
        SkipTime(TimeSpan.FromSeconds(30));
        RunUntil(() => Look("Docks") == "PinClaimed Reward");

        using (Relay.Refuse(ServerRpcConstants.World.CLAIM_MISSION))
        {
            ClickDistrict("Docks");
            RunUntil(() => Texts().Contains("failed"));
            TakeErrors();
            // Lets the failed claim wind up before the next click.
            Seconds(1);
        }
        // While the answer is held back a second click follows the first, and it must not send
        // another call. Leaving the block lets the answer through.
        using (Relay.Hold(ServerRpcConstants.World.CLAIM_MISSION))
        {
            ClickDistrict("Docks");
            Find<District>("Docks").Click();
        }
        RunUntil(() => Texts().Contains("Mission Completed"));
        PressText("CLAIM");
        // One call that was refused and one that was held; the double click added none.
        Assert.Equal(2, Relay.Calls(ServerRpcConstants.World.CLAIM_MISSION).Length);
        Assert.Equal("PinClaimed 1", Look("Docks"));
    }

    [Fact]
    public void ARiotCountsDownOnTheMapAndCostsTheDistrictWhenItIsOverdue()
    {
        Play("half the city; riot city-0-dis-3 left=600");
        OpenMap();
        Seconds(0.5f);
        Assert.Equal("PinClaimed Contested 1", Look("MarketHill"));
        // The timer starts from ten minutes, and the open last digit allows for the seconds spent
        // opening the map.
        Assert.StartsWith("9m:5", Text("MarketHill/Panel/Timer/Text"));
        ClickDistrict("MarketHill");
        Assert.Equal("Riot", Find<LocationUI>().Object.GetInParents<Location>()!.Entity.Title);

        // Ten seconds past the deadline. Losing the hill also locks the heights behind it and ends
        // the selection.
        SkipTime(TimeSpan.FromSeconds(610));
        RunUntil(() => Look("MagpieHeights") == "locked" && Selection.SelectedDistrict is null);
        Seconds(1);
        ClickDistrict("MarketHill");
        RunUntil(() => Texts().Contains("Available Shortly"));
        // During the wait after a lost riot the pin is open but has no badge, as its heists cannot
        // be played yet.
        Assert.Equal("PinRed Contested", Look("MarketHill"));

        SkipTime(TimeSpan.FromSeconds(90));
        RunUntil(() => Look("MarketHill") == "PinRed Magpie 2");
        ClickDistrict("MarketHill");
        // Both heists have to be won again.
        Assert.Equal(["heist-cellar", "heist-garden"], Markers());
    }

    [Fact]
    public void AGroupOfDistrictsHasOneClosedOutlineAndEachSharedBorderIsDrawnOnce()
    {
        Play("everything open");
        var districts = Get<WorldManager>().World.ActiveCity.Districts;
        // One district shares no border, the first two share one, and the whole city has four.
        foreach (var (group, shared) in new[] { (districts[..1], 0), (districts[..2], 1), (districts, 4) })
        {
            var (fill, outline) = SegmentationUtility.Generate(group);
            Assert.Equal(shared, fill.Length);
            // Outline pieces start and end at the same set of points, so they join into closed
            // rings with no loose end.
            Assert.Equal(outline.Select(line => $"{line.Points[0].Position}").Order(), outline.Select(line => $"{line.Points[^1].Position}").Order());
            // Limits the last step of a piece to 25, so that a ring is not closed by a long
            // straight jump.
            Assert.All(outline, segment => Assert.InRange(Vector3.Distance(segment.Points[^2].Position, segment.Points[^1].Position), 0, 25));
        }
    }

    /// <summary>
    /// The limits follow the ratio of suggested to own power: below 100 per cent is 0, up to 110 is
    /// 1, up to 130 is 2, and above that 3. A power of zero allows no ratio and gives the highest
    /// level.
    /// </summary>
    [Theory]
    [InlineData(99, 100, 0)]
    [InlineData(100, 100, 1)]
    [InlineData(110, 100, 1)]
    [InlineData(111, 100, 2)]
    [InlineData(130, 100, 2)]
    [InlineData(131, 100, 3)]
    [InlineData(0, 0, 3)]
    public void AMarkerRatesTheSuggestedPowerAgainstThePlayers(int suggested, int power, int level) =>
        Assert.Equal(level, LocationUI.RateDifficulty(suggested, power));
}
