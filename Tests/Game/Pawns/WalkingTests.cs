/*
 * Steers the player's PlayerPawnMovement over built terrain and measures the speed, the path and
 * the garbage that result. Most tests build blocks, set a direction that stays in force until it
 * is replaced, let time run and compare Place or the body's velocity. In a direction the y
 * component leads along world Z. Other tests run through the camera and real input, or through the
 * first level instead of the yard, since there the picture, the frame or the level itself is under
 * test.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Movement;
using Tarnwick.Worlds;

namespace Tarnwick.Tests.Pawns;

public sealed class WalkingTests : PawnTest
{
    /// <summary>
    /// Metres per second without modifiers; the expected velocities and distances derive from it.
    /// </summary>
    private const float Speed = 4.8f;

    [Fact]
    public void StartTurnAndStopAreQuick()
    {
        Legs.SetMoveDirection(Vector2.UnitY);
        Seconds(0.15f);
        Assert.Equal(Speed, Pawn.PhysicsBody.Velocity.Z, 0.01f);

        Legs.SetMoveDirection(-Vector2.UnitY);
        // Turning is separate from moving: the look direction has to be set too before the figure
        // faces the way it now walks.
        Legs.LookDirection = Legs.MoveDirection;
        Seconds(0.25f);
        Assert.Equal(-Speed, Pawn.PhysicsBody.Velocity.Z, 0.01f);
        Near(-Vector3.UnitZ, Pawn.Transform.Forward, 0.1f);

        var released = Pawn.PhysicsBody.Position;
        Legs.SetMoveDirection(Vector2.Zero);
        Seconds(2);
        Near(released, Pawn.PhysicsBody.Position, 0.2f);
    }

    [Theory]
    [InlineData(30, 0)]
    [InlineData(60, 0)]
    [InlineData(144, 0)]
    [InlineData(60, 0.4f)]
    public void TheFigureStandsStillInThePictureWhileItRuns(int framesPerSecond, float unevenness)
    {
        var camera = Get<CameraManager>().CameraTransform;
        var chance = new Random(1);
        Input.Press(Key.W);
        Input.Press(Key.D);
        // Three seconds of running let figure and camera settle before the first comparison.
        Frames(framesPerSecond * 3, 1f / framesPerSecond);
        var (seen, before) = (camera.ToLocalPoint(Pawn.Transform.Position), Place);
        for (var i = 0; i < framesPerSecond * 2; i++)
        {
            // An unevenness of 0.4 at 60 frames a second gives frames between 0.6 / 60 and 1.4 /
            // 60, or 0.010 and 0.023 seconds. The seed is fixed, so each run sees the same
            // lengths.
            var length = (1 + unevenness * (chance.NextSingle() * 2 - 1)) / framesPerSecond;
            Frames(1, length);
            var now = camera.ToLocalPoint(Pawn.Transform.Position);
            // A pixel is more than a centimetre.
            Near(seen, now, 0.005f);
            // Two keys at once must not add up: at 60 even frames a second the diagonal step is
            // 4.8 / 60 = 0.08 metres, as along one axis.
            Assert.Equal(Speed * length, Vector3.Distance(before, Place), 0.002f);
            (seen, before) = (now, Place);
        }
    }

    /// <summary>
    /// Each obstacle begins at about z = 2, and its height is where the feet should end. The kerb
    /// is centred on the floor, so 0.4 shows as 0.2. Five stairs of 0.18 make 0.9. The slope climbs
    /// 3 * sin 30° = 1.5 over 2.6 metres, where a platform of the same height takes over. A height
    /// of 0 marks a lane that must stop the pawn, such as the ledge of 0.45.
    /// </summary>
    [Fact]
    public void KerbsStairsAndSlopesAreWalkedButNotWallsLedgesOrCliffs()
    {
        (string What, Action<float> Build, float Height)[] lanes =
        [
            ("kerb", x => Block(new(x, 0, 12), new(2, 0.4f, 20)), 0.2f),
            ("stairs", x => { for (var i = 1; i <= 5; i++) Block(new(x, 0, 12 + i * 0.35f), new(2, i * 0.36f, 20)); }, 0.9f),
            ("slope", x => { Ramp(x, 30); Block(new(x, 0, 2 + 2.6f + 10), new(2, 3, 20)); }, 1.5f),
            ("cliff", x => Ramp(x, 55), 0),
            ("ledge", x => Block(new(x, 0, 12), new(2, 0.9f, 20)), 0),
            ("thin wall", x => Block(new(x, 1, 2), new(2, 2, 0.02f)), 0),
        ];
        foreach (var (i, (what, build, height)) in lanes.Index())
        {
            // Lanes are 4 apart and 2 wide, so neighbours don't touch. Index times 4 gives the x
            // that the checks after the loop use again.
            build(i * 4);
            Put(new(i * 4, 0, 0));
            Legs.SetMoveDirection(Vector2.UnitY);
            Seconds(2);
            // Two seconds at 4.8 cover up to 9.6 metres, so a passable lane must lead beyond z =
            // 8, while a blocked one ends before z = 2.
            Assert.True(MathF.Abs(Place.Y - height) < 0.03f && (height > 0 ? Place.Z > 8 : Place.Z < 2), $"{what}: {Place}");

            // On the way back the feet stay on the ground.
            Legs.SetMoveDirection(-Vector2.UnitY);
            for (var frame = 0; frame < 130; frame++)
            {
                Frames(1);
                // The movement record tells the ground from the air, so one frame on another
                // record means that the feet lost the slope or the stairs on the way down.
                Assert.True(Legs.Record == Pawn.Entity.Record.MovementRecordDefault, $"{what}: in the air at {Place}");
            }
            Legs.SetMoveDirection(Vector2.Zero);
        }

        // Lane 2 is the slope, about 0.7 high at z = 3.2, so the pawn drops a short way, settles
        // for half a second and must then stand for three without sliding.
        Put(new(8, 0.8f, 3.2f));
        Seconds(0.5f);
        var onSlope = Place;
        Seconds(3);
        Near(onSlope, Place, 0.005f);

        // Lane 5 is the thin wall, 2 centimetres deep, which a fast body could skip between two
        // steps.
        Put(new(20, 0, 0));
        Legs.AddForce(new Vector3(0, 0, 70 * 80));
        Seconds(1);
        Assert.True(Place.Z < 2, "thrown through the wall");

        // Three metres long, with its lower edge at z = 2.
        void Ramp(float x, float angle) => Block(
            new Vector3(x, 0, 2) + Vector3.Transform(new Vector3(0, -0.5f, 1.5f), Rotations.FromEuler(-angle, 0, 0)), new(2, 1, 3), angle);
    }

    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(0.3f, 0.1f)]
    [InlineData(1.2f, -0.2f)]
    public void AThinThingInTheWayIsPassed(float width, float aside)
    {
        // With width 1.2 and aside -0.2 the block reaches from x = -0.8 to 0.4, so the pawn walks
        // into it off centre. In 1.5 seconds it could cover 7.2 metres, which leaves time for the
        // detour before z = 4.
        Block(new(aside, 1, 2), new(width, 2, 0.3f));
        Legs.SetMoveDirection(Vector2.UnitY);
        Seconds(1.5f);
        Assert.True(Place.Z > 4, $"hung at {Place}");
    }

    [Fact]
    public void ABushAtAFenceIsPassedToo()
    {
        Block(new(-0.6f, 1, 3), new(0.2f, 2, 12));
        // The fence's face is at x = -0.5 and the bush starts at -0.4, a gap of 0.1. The way leads
        // round the bush's right end at 0.7, against the leftward pull of the direction.
        Block(new(0.15f, 1, 2), new(1.1f, 2, 0.8f));
        Legs.SetMoveDirection(new Vector2(-0.29f, 0.96f));
        Seconds(2);
        Assert.True(Place.Z > 4, $"hung at {Place}");
    }

    [Theory]
    [InlineData(false, -8, -4)]
    [InlineData(true, -0.5f, 2.2f)]
    public void AFenceIsNeverFollowedTheWrongWay(bool bush, float least, float most)
    {
        Block(new(0, 1, 2), new(30, 2, 0.1f));
        // The bush covers x from -1.5 to -0.5 and overlaps the fence, closing the way to the left.
        // The pawn may then wait or step aside up to x = 2.2, but not run off to the right;
        // without the bush it must slide left.
        if (bush) Block(new(-1, 1, 1.6f), new(1, 2, 1));
        Legs.SetMoveDirection(new Vector2(-0.34f, 0.94f));
        Seconds(4);
        Assert.True(Place.X > least && Place.X < most, $"it got to {Place}");
    }

    [Fact]
    public void NoWayLeadsOverALedgeOrOutOfTheFirstLevel()
    {
        var chance = new Random(7);
        for (var run = 0; run < 16; run++)
        {
            Pawn.TeleportToSpawn();
            for (var leg = 0; leg < 20; leg++)
            {
                // Runs start 22.5 degrees apart and each leg strays up to 1.3 radians, about 74
                // degrees, to either side. Each leg thus still leads outwards, and 20 legs of 1.5
                // seconds are long enough to find a gap in the border.
                var (sin, cos) = MathF.SinCos(run * MathF.Tau / 16 + (chance.NextSingle() - 0.5f) * 2.6f);
                Legs.SetMoveDirection(new Vector2(sin, cos));
                for (var frame = 0; frame < 15; frame++)
                {
                    // Frames of 0.1 seconds move the pawn up to 0.48 metres at once, which makes
                    // it easier to step over an edge unnoticed.
                    Frames(1, 0.1f);
                    var place = Pawn.Transform.Position;
                    Assert.True(MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) < 50 && Legs.Record != Pawn.Entity.Record.MovementRecordAir,
                        $"run {run} got to {place}");
                }
            }
        }
    }

    [Fact]
    public void AMovingPlatformCarriesAndTurnsThePawn()
    {
        var platform = Block(new(0, 1, 0), new(6, 0.2f, 6));
        platform.Add<Body>().Kinematic = true;
        Put(new(0, 1.1f, 0));
        for (var i = 1; i <= 60; i++)
        {
            // Over 60 steps the platform travels 60 / 30 = 2 metres and turns 60 * 1.5 = 90
            // degrees, so a pawn that faced +Z must end facing +X. Its top is at 1 + 0.1 = 1.1.
            platform.Transform.SetPose(Middle + new Vector3(i / 30f, 1, 0), Rotations.FromEuler(0, i * 1.5f, 0));
            Frames(1, 1 / 30f);
        }
        Seconds(0.5f);
        Near(new(2, 1.1f, 0), Place, 0.15f);
        Near(Vector3.UnitX, Pawn.Transform.Forward, 0.1f);
    }

    [Fact]
    public void TheGroundChoosesTheValuesAndTheirModifiers()
    {
        var (mud, slow) = (new SurfaceRecord(), new PawnMovementRecord());
        Assert.True(Modifier.TryParse("-50%", out var half));
        // Mud halves the speed through a modifier, and its values go straight into the entity's
        // table. The cast holds as long as Values is a Dictionary.
        Set(slow, "modifiers", new[] { new StatModifier(Content.Get<Corvane.Traits.Stats.StatRecord>("Records/Stats/MovementSpeed"), half) });
        ((Dictionary<SurfaceRecord, PawnMovementEntity.PawnMovementValuesEntity>)Pawn.Entity.Movement.Values).Add(mud, new(slow));
        Block(new(0, 1, 0), new(4, 2, 4)).Add<Surface>().Record = mud;
        Put(new(0, 2, 0));
        Legs.SetMoveDirection(Vector2.UnitY);
        Seconds(0.3f);
        Assert.Equal(Speed / 2, Pawn.PhysicsBody.Velocity.Z, 0.01f);

        // The block ends at z = 2 and is 2 high, so walking on leads over its edge. After the
        // landing the mud's modifier must be gone and the full speed back.
        RunUntil(() => Legs.Record == Pawn.Entity.Record.MovementRecordAir, "the fall");
        Seconds(1);
        Assert.Equal(0, Place.Y, 0.01f);
        Assert.Equal(Speed, Pawn.PhysicsBody.Velocity.Z, 0.01f);

        static void Set(object target, string field, object value) =>
            AuthoredMembers.Of(target.GetType()).All.Single(each => each.Name == field).Set(target, value);
    }

    [Fact]
    public void TheEndOfAStunFreesOnlyWhatTheStunHeld()
    {
        Pawn.Damage(new DamageContext(Thug(new(0, 0, 2)), 0, Effects: [Stun]));
        Assert.False(Legs.Enabled);
        Legs.Disable("Cutscene");
        // The direction is given while both the stun and the cutscene hold the legs. It must be
        // remembered, since nothing sets it again before the walk at the end.
        Legs.SetMoveDirection(Vector2.UnitX);
        Seconds(Stun.Duration + 0.5f);
        Near(Vector3.Zero, Place);

        Legs.Enable("Cutscene");
        Seconds(0.5f);
        Assert.True(Place.X > 1);
    }

    [Fact]
    public void AFrameOfStandingOrWalkingMakesNoGarbage()
    {
        // Standing comes first, because Drag leaves the button down and the pawn would go on
        // walking.
        foreach (var walking in new[] { false, true })
        {
            if (walking) Drag(new(300, 500), new(330, 540));
            Seconds(1);
            // The sound of a step makes some, and what the server sends now and then. A fault of the pawn would spoil every stretch.
            var least = Enumerable.Range(0, 20).Min(_ =>
            {
                // Each of the 20 stretches spans 10 frames and the smallest total counts, so a
                // single clean stretch is enough, whereas an allocation in each frame would show
                // in all of them.
                var before = GC.GetAllocatedBytesForCurrentThread();
                for (var i = 0; i < 10; i++)
                {
                    if (walking) Input.MoveMouse(new(330 + i, 540));
                    Frames(1);
                }
                return GC.GetAllocatedBytesForCurrentThread() - before;
            });
            // Confirms that the pawn really walked or stood, without which a total of zero would
            // prove nothing.
            Assert.Equal(walking, Legs.Moving);
            Assert.Equal(0, least);
        }
    }
}
