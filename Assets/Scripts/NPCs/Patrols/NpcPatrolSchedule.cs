using System;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Pawns.Expressions;

namespace Tarnwick.Npcs.Patrols;

public enum NpcPatrolType
{
    Loop = 0,
    PingPong = 1,

    /// <summary>The spawner removes the NPC at the end of the schedule.</summary>
    DespawnOnDestination = 2,
}

[Authored]
public record struct NpcPatrolPoint()
{
    public NpcPatrolPoint(Transform destination, float movementSpeed) : this() => (Destination, MovementSpeed) = (destination, movementSpeed);

    /// <summary>It must lie on the navigation mesh. An NPC that waits there faces the same way.</summary>
    public Transform Destination { get; set; } = null!;

    /// <summary>From 0 for a stroll at 1 m/s to 1 for a run at 3 m/s.</summary>
    public float MovementSpeed { get; set; }

    /// <summary>The seconds to wait before the expressions.</summary>
    public float StartDelay { get; set; }

    /// <summary>The seconds to wait after the expressions.</summary>
    public float EndDelay { get; set; }

    public PawnExpressionClip[] Expressions { get; set; } = [];
}

[Authored]
public record struct NpcPatrolSchedule()
{
    public NpcPatrolType Type { get; set; }

    /// <summary>How often the points are walked before the next schedule starts.</summary>
    public IntRange Repetitions { get; set; } = new(1);

    public NpcPatrolPoint[] Points { get; set; } = [];

    /// <summary>The number of points in one pass. The way back of a ping-pong leaves out both ends.</summary>
    public readonly int PassLength => Type == NpcPatrolType.PingPong && Points.Length > 2 ? 2 * Points.Length - 2 : Points.Length;

    public readonly bool StartsWith(Transform destination) => Points is [var first, ..] && first.Destination == destination;

    /// <summary>Returns the point that a step leads to. The steps count on through all passes.</summary>
    public readonly NpcPatrolPoint PointAt(int step) => step % PassLength is var index && index < Points.Length ? Points[index] : Points[PassLength - index];

    public readonly bool Equals(NpcPatrolSchedule other) => Type == other.Type && Repetitions == other.Repetitions && Points.SequenceEqual(other.Points);

    public override readonly int GetHashCode() => HashCode.Combine(Type, Repetitions, Points.Length);
}
