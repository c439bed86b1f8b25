/*
 * Runs an NPC's NpcPawnMovement on the test yard and compares where the body stands with where it
 * was sent. A target is set once as a transform or a position, and simulated time then passes
 * while the movement follows it, pauses for combat or a stun, and takes it up again. Walls are
 * placed before BuildPaths, because the paths are built from the yard as it stands.
 */
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Tests.Pawns;

public sealed class NpcMovementTests : PawnTest
{
    [Fact]
    public void ItWalksAroundAWallFollowsAPointAndWaitsWhileItStrikes()
    {
        Block(new(5, 1, 3), new(6, 2, 0.5f));
        BuildPaths();
        var thug = Thug(new(5, 0, 0), heading: 90);
        var legs = (NpcPawnMovement)thug.Movement;
        Near(Vector3.UnitX, legs.LookDirection);
        var point = new SceneObject("Point").Transform;
        point.Position = Middle + new Vector3(5, 0, 6);
        legs.TargetPoint = point;
        Seconds(5);
        Near(new(5, 0, 6), PlaceOf(thug), 0.15f);
        Assert.False(legs.Moving);

        // From about z = 6 the point jumps to z = 26, so 1.5 seconds later the thug must still be
        // on its way and facing +Z.
        point.Position += new Vector3(0, 0, 20);
        Seconds(1.5f);
        Near(Vector3.UnitZ, thug.Transform.Forward);
        Assert.Equal(99, thug.NavigationAgent!.AvoidancePriority);
        thug.Entity.Equipment.Add(Pawn.Object.GetInChildren<Tool>()!.Entity);
        thug.Combat.Focus = Pawn;
        Seconds(0.3f);
        Assert.False(legs.Moving);
        thug.Combat.Focus = null;
        Seconds(0.5f);
        Assert.True(legs.Moving);
        legs.TargetPoint = null;
        Seconds(0.5f);
        Assert.False(legs.Moving);
    }

    [Fact]
    public void AStunThrowsItBackAndItWalksOnAfterwardsEvenAfterADeathInFlight()
    {
        BuildPaths();
        var thug = DressedThug(new(2, 0, 0));
        var legs = (NpcPawnMovement)thug.Movement;
        thug.Damage(new DamageContext(Pawn, 1, Effects: [Stun]));
        legs.TargetPosition = Middle + new Vector3(3, 0, 4);
        // The target is set while the stun holds, so 0.1 seconds before its end the thug must
        // still be where the blow threw it, 1.5 from its start at x = 2.
        Seconds(Stun.Duration - 0.1f);
        Near(new(3.5f, 0, 0), PlaceOf(thug), 0.3f);
        Assert.True(thug.Expressions.Playing(thug.Expressions.StunnedExpression));
        Seconds(3);
        Near(new(3, 0, 4), PlaceOf(thug), 0.15f);
        Assert.True(thug.PhysicsBody.Kinematic);

        legs.AddForce(new Vector3(300, 0, 0), 1);
        // Dying with a force still acting must not carry over: the respawned thug has to end at
        // the target set before.
        thug.Kill();
        Seconds(2);
        thug.Respawn();
        thug.ActivateSceneObject(Tarnwick.Pawns.Pawn.DeathRequest);
        Seconds(3);
        Near(new(3, 0, 4), PlaceOf(thug), 0.15f);
    }
}
