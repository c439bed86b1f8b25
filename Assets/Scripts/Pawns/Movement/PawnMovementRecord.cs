using System.Collections.Generic;
using System.Numerics;
using Corvane.Traits.Modifiers;
using Engine;

namespace Tarnwick.Pawns.Movement;

/// <summary>How a pawn moves on one kind of ground, or through the air.</summary>
public sealed class PawnMovementRecord : Asset
{
    /// <summary>In metres per second, gained in a second.</summary>
    [Authored] public float MoveAcceleration { get; private set; } = 50;

    [Authored] public float MoveDeceleration { get; private set; } = 50;

    /// <summary>How hard the pawn turns towards where it looks.</summary>
    [Authored] public float TurnSpeed { get; private set; } = 400;

    /// <summary>How much of a turn is lost in a second.</summary>
    [Authored] public float TurnDamping { get; private set; } = 30;

    /// <summary>Steeper slopes can't be walked on, in degrees.</summary>
    [Authored] public float GroundAngleMax { get; private set; } = 40;

    /// <summary>Faster pawns leave the ground at an edge.</summary>
    [Authored] public float GroundSnapSpeedMax { get; private set; } = 10;

    [Authored] public float GroundSnapDistanceMax { get; private set; } = 0.5f;

    [Authored] public Vector3 Gravity { get; private set; } = Physics.Gravity;

    /// <summary>On the pawn's stats while it moves like this.</summary>
    [Authored] public IReadOnlyList<StatModifier> Modifiers { get; private set; } = [];
}
