using System;
using System.Collections.Generic;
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

    public readonly bool StartsWith(Transform destination) => Points is [var first, ..] && first.Destination == destination;

    /// <summary>Lists the points of one pass. On the way back, both ends are left out.</summary>
    public readonly IEnumerable<NpcPatrolPoint> Pass() =>
        Type == NpcPatrolType.PingPong && Points.Length > 2 ? Points.Concat(Points[1..^1].Reverse()) : Points;

    public readonly bool Equals(NpcPatrolSchedule other) => Type == other.Type && Repetitions == other.Repetitions && Points.SequenceEqual(other.Points);

    public override readonly int GetHashCode() => HashCode.Combine(Type, Repetitions, Points.Length);
}
