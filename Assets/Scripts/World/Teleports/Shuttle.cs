using System;
using System.Collections;
using System.Numerics;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Players;

namespace Tarnwick.Worlds;

/// <summary>
/// Shows how a teleport takes the player along: it carries him on a curve between its two stops, as the duck ferry does. Whatever ends the
/// ride early, he is at its end.
/// </summary>
public sealed class Shuttle : Component
{
    private const string RequestId = "Shuttle";
    private const float ShortestJump = 0.4f;
    private const float JumpSpeed = 10;
    private const float JumpHeight = 1.1f;

    /// <summary>Degrees in a second.</summary>
    private const float TurningSpeed = 200;

    private Player? _passenger;
    private Vector3 _destination;

    /// <summary>The four points of a Bézier curve from one stop to the other, in the coordinates of the parent.</summary>
    [Authored(Required = true)] private Vector3[] way = [];

    /// <summary>Where the passenger stands, in the vehicle's own coordinates.</summary>
    [Authored] private Vector3 seat;

    [Authored] private float duration = 4;

    /// <summary>What the passenger does under way.</summary>
    [Authored] private PawnExpressionClip? expression;

    private Vector3 Seat => Vector3.Transform(seat, Transform.Rotation) + Transform.Position;

    /// <summary>Sets off from the stop that is farther from the destination. Does nothing while it is under way.</summary>
    public void Carry(Player player, Vector3 destination)
    {
        if (_passenger is not null) return;
        (_passenger, _destination) = (player, destination);
        player.Controls.Disable(RequestId);
        player.Pawn.PhysicsBody.Kinematic = true;
        StartRoutine(Travel(player.Pawn));
    }

    protected override void Disabling() => Release();

    private IEnumerator Travel(Pawn pawn)
    {
        var outward = Vector3.Distance(_destination, Place(1)) < Vector3.Distance(_destination, Place(0));
        Transform.Position = Place(outward ? 0 : 1);
        yield return Jump(pawn, () => Seat);
        if (expression is not null) pawn.Expressions.Play(expression);
        for (var time = 0f; time < duration; time += Time.Delta)
        {
            var progress = Eases.Apply(Ease.InOutSine, time / duration);
            var previous = Transform.Position;
            Transform.Position = Place(outward ? progress : 1 - progress);
            if (Transform.Position != previous) TurnTo(Transform.Position - previous);
            pawn.Teleport(Seat, Transform.Rotation);
            yield return null;
        }
        yield return Jump(pawn, () => _destination);
        Release();
    }

    private static IEnumerator Jump(Pawn pawn, Func<Vector3> goal)
    {
        var start = pawn.Transform.Position;
        var seconds = MathF.Max(ShortestJump, Vector3.Distance(start, goal()) / JumpSpeed);
        for (var time = 0f; time < seconds; time += Time.Delta)
        {
            var progress = time / seconds;
            var place = Vector3.Lerp(start, goal(), progress) + Vector3.UnitY * (JumpHeight * 4 * progress * (1 - progress));
            pawn.Teleport(place, Rotations.Look((goal() - start) with { Y = 0 }, Vector3.UnitY));
            yield return null;
        }
    }

    private void TurnTo(Vector3 direction)
    {
        var heading = Transform.Euler.Y;
        var turn = Rotations.DeltaAngle(heading, MathF.Atan2(direction.X, direction.Z) * Rotations.ToDegrees);
        var most = TurningSpeed * Time.Delta;
        Transform.Rotation = Rotations.FromEuler(0, heading + Math.Clamp(turn, -most, most), 0);
    }

    private Vector3 Place(float progress)
    {
        var (first, second, third) = (Between(0), Between(1), Between(2));
        var local = Vector3.Lerp(Vector3.Lerp(first, second, progress), Vector3.Lerp(second, third, progress), progress);
        return Transform.Parent?.ToWorldPoint(local) ?? local;

        Vector3 Between(int point) => Vector3.Lerp(way[point], way[point + 1], progress);
    }

    private void Release()
    {
        if (_passenger.IsAlive())
        {
            _passenger.Pawn.Teleport(_destination, _passenger.Pawn.Transform.Rotation);
            _passenger.Pawn.PhysicsBody.Kinematic = false;
            _passenger.Controls.Enable(RequestId);
        }
        _passenger = null;
    }
}
