/*
 * Strains the switch between street, overview and map with quick clicks, failing calls and sudden
 * closing, and checks that the player ends up with a working camera and controls. Faults are put
 * on the world calls through Relay while Manager opens or closes the map. The tests that open it
 * end in AssertThePlayerHasTheStreet, which needs the gameplay screen to be back first.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Drone;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Constants;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Tests.Worlds;

public sealed class MapSwitchTests : GameTest
{
    private static readonly string[] Buttons =
        ["Town/Overview", "OverviewScreen/Map", "OverviewScreen/Back", "OverviewScreen/Close", "Buttons/Claim", "Location_Mission/Panel/Content"];

    /// <summary>
    /// The calls that the random test refuses, loses or holds.
    /// </summary>
    private static readonly string[] Calls =
        [ServerRpcConstants.World.LIST, ServerRpcConstants.World.CLAIM_DISTRICT, ServerRpcConstants.World.CLAIM_MISSION];

    private static WorldManager Manager => Get<WorldManager>();

    /// <summary>
    /// The screen alone is not enough, since the map or the drone may still be on its way in or
    /// out.
    /// </summary>
    private static bool InTheStreet => Get<ScreenManager>().Active is GameplayScreen && !Manager.Toggling && !Get<DroneManager>().Toggling;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void NoOrderOfQuickClicksAndFailedCallsLeavesThePlayerWithoutCameraOrControls(int seed)
    {
        Play("half the city; heist heist-garden; mission city-0-dis-1 left=0");
        // A fixed seed repeats the same choices, so a failing row can be run again.
        var (random, opened) = (new Random(seed), 0);
        Manager.OnOpenComplete += () => opened++;
        for (var round = 0; round < 5; round++)
        {
            IDisposable? fault = null;
            for (var step = 0; step < 120; step++)
            {
                // About one step in eight replaces the fault. The old one is lifted first so that
                // at most one is in force, and one draw in four leaves none.
                if (random.Next(8) == 0)
                {
                    fault?.Dispose();
                    var call = Calls[random.Next(Calls.Length)];
                    fault = random.Next(4) switch { 0 => Relay.Refuse(call), 1 => Relay.Lose(call), 2 => Relay.Hold(call), _ => null };
                }
                ClickSomething(random);
                // Mostly a single frame, so that clicks land in the middle of transitions; a third
                // of the steps wait up to 39.
                Frames(random.Next(3) == 0 ? random.Next(40) : 1);
            }
            // Calls must work again before the way back, or a held one could keep the map
            // toggling.
            fault?.Dispose();
            GoBackToTheStreet();
            AssertThePlayerHasTheStreet();
        }
        // Without this the test could pass by never opening the map.
        Assert.True(opened > 1, "The clicks hardly reached the map.");
        // Errors caused by the injected faults are expected; one of another kind fails the test.
        Assert.All(TakeErrors(), error => Assert.Matches(@"Failed to (open|claim)[^\n]*\n[^\n]*RpcException|tarnwick/v1/world_", error.Message));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(25)]
    [InlineData(40)]
    public void ClosingAtOnceEndsAnOpeningThatIsUnderWay(int frames)
    {
        Play("everything open");
        var failed = false;
        var opening = Manager.OpenAsync(new WorldManagerOpenRequest(Refresh: true, OnFailure: () => failed = true), CancellationToken.None);
        Frames(frames);
        // Proves that the chosen frame count really falls within the opening.
        Assert.True(Manager.Toggling);
        Manager.CloseImmediately();
        // The interrupted opening must finish without throwing, and closing it must not be
        // reported as a failure.
        Wait(opening);
        OpenScreen<GameplayScreen>();
        Assert.False(failed);
        AssertThePlayerHasTheStreet();
    }

    [Fact]
    public void AFailedFirstOpeningFromTheStreetGivesTheStreetBack()
    {
        Play("everything open");
        // Stays in force to the end of the test, as nothing disposes it.
        Relay.Refuse(ServerRpcConstants.World.LIST);
        var failures = 0;
        Wait(Manager.OpenAsync(new WorldManagerOpenRequest(Refresh: true, OnFailure: () => failures++), CancellationToken.None));
        Assert.Equal(1, failures);
        Assert.Contains("[WorldManager] Failed to open", string.Concat(TakeErrors()));
        AssertThePlayerHasTheStreet();
    }

    [Fact]
    public void ACoverThatCannotBeLoadedFailsAtOnce()
    {
        Play("everything open");
        Assert.True(Get<UIManager>().UIManagerComponentLoader.LoadAsync<UIManagerComponent>(CancellationToken.None).IsFaulted);
    }

    private static void ClickSomething(Random random)
    {
        // While the map is not closed, half the clicks go to a district and the rest to a button
        // that is shown. With neither at hand the step does nothing.
        if (Manager.World.State != WorldState.Closed && random.Next(2) > 0)
        {
            var districts = FindAll<District>();
            if (districts.Count > 0) ClickDistrict(districts[random.Next(districts.Count)].Name);
        }
        else if (Buttons.Where(path => Shown(path) is not null).ToArray() is [_, ..] shown)
            Click(Middle(shown[random.Next(shown.Length)]));
    }

    /// <summary>Uses only what a player can press.</summary>
    private static void GoBackToTheStreet() => RunUntil(
        () =>
        {
            if (InTheStreet) return true;
            // A click at a district may have hit a button in front of it, and opened another screen.
            if (TryPress("Buttons/Claim") || TryPress("Close") || TryPress("Back")) return false;
            // On an open map this button leads back to the overview, where a later pass can press
            // Close.
            if (Manager.World.State == WorldState.Opened) TryPress("OverviewScreen/Map");
            return false;
        },
        within: 30);

    private static void AssertThePlayerHasTheStreet()
    {
        // Gives the camera time to settle before its position is measured.
        Seconds(2);
        var cameras = Get<CameraManager>();
        Assert.Equal(WorldState.Closed, Manager.World.State);
        Assert.Same(cameras.FreeLookCamera, cameras.Brain.Live);
        Assert.InRange(Vector3.Distance(cameras.Position, PlayerPosition), 10, 60);
        // A leftover offset or transition object would spoil the next opening even though the
        // street looks right.
        Assert.Equal(Vector3.Zero, cameras.DroneCamera.Get<CameraOffset>()!.Offset);
        Assert.Empty(FindAll<CityTransition>());
        Assert.False(Get<TouchCameraControls>().Enabled);
        // Walking to two places proves that the controls respond, which the camera checks cannot
        // show.
        WalkTo("Places/Crossroads");
        WalkTo("Places/Start");
    }
}
