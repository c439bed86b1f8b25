/*
 * Plays the real game and measures what the camera does over a number of frames. The constructor
 * signs in and runs 180 frames before it takes the camera manager and the player's transform from
 * the "Game" container, so a test begins in a running game. The tests then change profiles,
 * showcase targets, the wheel or the window, run frames and compare positions. Turn is both a way
 * to zoom and the gauge: Turn(0) only lets the view settle and reads the distance.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Players;

namespace Tarnwick.Tests.CameraService;

public sealed class CameraManagerTests : PlayTest
{
    private readonly CameraManager _cameras;
    private readonly Transform _player;

    public CameraManagerTests()
    {
        SignIn();
        Frames(180);
        _cameras = Container("Game")!.Get<CameraManager>();
        _player = Container("Game")!.Get<PlayerSpawner>().Player!.Pawn.Transform;
    }

    [Fact]
    public void TheRigEasesToTheLatestProfileOfTheHighestPriority()
    {
        var (profiles, rig) = (_cameras.Profiles, _cameras.FreeLookCamera);
        var usual = profiles.ActiveFreeLook;
        // Two wishes share the top priority 3, so the later one, wishes[2], has to win over
        // wishes[0].
        var wishes = new[] { 3, 1, 3 }.Select(priority => new CameraFreeLookProfile(priority, new CameraFreeLookProfileRecord())).ToArray();
        foreach (var wish in wishes) profiles.AddFreeLook(wish);
        Frames(12);
        // After 12 frames the rig is only halfway from the usual value to the wished one, which
        // proves that it eases and doesn't jump.
        Assert.Equal((usual.AxisX + wishes[2].Record.AxisX) / 2, rig.AxisX, 1);

        // Each removal uncovers the next in rank: the later 3, the earlier 3, then the 1, and at
        // last the usual profile.
        foreach (var wish in new[] { wishes[2], wishes[0], wishes[1] })
        {
            Assert.Same(wish.Record, profiles.ActiveFreeLook);
            profiles.RemoveFreeLook(wish);
        }
        Assert.Same(usual, profiles.ActiveFreeLook);

        profiles.AddFreeLook(wishes[0]);
        Container("Game")!.Get<PlayerSpawner>().Player!.Pawn.Kill();
        RunUntil(() => profiles.ActiveFreeLook == usual, "the death to end all wishes");
    }

    [Fact]
    public void AShowcaseGlidesFromTargetToTargetAndGivesTheViewBack()
    {
        var (showcase, heard) = (_cameras.Get<ShowcaseCamera>()!, new List<string>());
        _cameras.OnBlendStarted += () => heard.Add("blend");
        _cameras.OnBlendEnded += () => heard.Add("blended");
        showcase.OnTargetReached += () => heard.Add("there");
        var (first, second) = (new SceneObject("First").Transform, new SceneObject("Second").Transform);
        (first.Position, second.Position) = (new Vector3(-20, 0, 0), new Vector3(30, 0, 20));

        // Ending a showcase that isn't active must raise nothing, as the expected list begins with
        // the blend of the first activation.
        showcase.Deactivate();
        showcase.Activate(first, null);
        Frames(20);
        // A new target during a showcase moves the same camera on, without a second pair of blend
        // events.
        showcase.Activate(second, new CameraShowcaseProfile(1, new CameraShowcaseProfileRecord()));
        Frames(180);
        Assert.Equal(45, Rotations.ToEuler(_cameras.Rotation).Y, 0);
        Assert.True(IsInTheMiddle(second.Position));

        showcase.Deactivate();
        var (before, longest) = (_cameras.Position, 0f);
        for (var frame = 0; frame < 60; frame++)
        {
            // The right side of the tuple is worked out before anything is assigned, so the
            // distance is still measured from the position one frame earlier.
            Frames(1);
            (before, longest) = (_cameras.Position, MathF.Max(longest, Vector3.Distance(before, _cameras.Position)));
        }
        Assert.True(longest < 3, $"the view jumped {longest} m");
        Assert.True(IsInTheMiddle(_player.Position));
        Assert.Equal(["blend", "blended", "there", "blend", "blended"], heard);
        Assert.Throws<MissingFieldException>(() => _cameras.GetBlendDuration("FreeLook", "Showcase"));
    }

    [Fact]
    public void TheWheelZoomsWithinLimitsAndNotInAPause()
    {
        var (usual, game) = (Turn(0), Container("Game")!.Get<GameManager>());
        game.Pause("Test");
        // The wheel turns while the game is paused. The distance after the pause must be the usual
        // one, so the turn is dropped and not saved up.
        Turn(3);
        game.Resume("Test");
        Assert.Equal(usual, Turn(0), 1);
        // A hundred notches overshoot either limit, so these two distances are the limits
        // themselves.
        var (near, far) = (Turn(100), Turn(-100));
        Assert.True(near < usual && usual < far);
        Assert.InRange(far / near, 2.2f, 2.8f);
    }

    [Fact]
    public void TheCameraComesNearerWheneverTheWindowIsWide()
    {
        var (tall, wide) = (In(720, 1280), In(1280, 720));
        Assert.Equal(0.78f, wide / tall, 0.02f);
        // The window is still wide from the call above. Fully zoomed out, the distance must stay
        // the same when the window becomes tall.
        var farthest = Turn(-100);
        Assert.Equal(farthest, In(720, 1280), 0.1f);

        float In(int width, int height)
        {
            Window.Resize(width, height);
            return Turn(0);
        }
    }

    /// <summary>
    /// Positive notches bring the camera nearer. The 60 frames let the zoom settle before the
    /// distance is read.
    /// </summary>
    private float Turn(float notches)
    {
        Input.MoveMouse(Window.Size / 2);
        Input.TurnWheel(new Vector2(0, notches));
        Frames(60);
        return Vector3.Distance(_cameras.Position, _player.Position);
    }

    /// <summary>
    /// A cosine above 0.999 means that the place lies less than about 2.6 degrees off the line of
    /// sight.
    /// </summary>
    private bool IsInTheMiddle(Vector3 place) => Vector3.Dot(Vector3.Normalize(place - _cameras.Position), _cameras.Forward) > 0.999f;
}
