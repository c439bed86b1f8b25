/*
 * Wraps a pawn's movement records: one default, one for the air and one for each surface with a
 * profile. PlayerPawnMovement looks up its surface in Values, falls back to Default or Air, and
 * compares the result by reference to notice a change. The entries are therefore built once, in
 * the constructor, and kept.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Worlds;

namespace Tarnwick.Pawns.Movement;

/// <summary>All ways in which one pawn moves.</summary>
public sealed class PawnMovementEntity
{
    private readonly Dictionary<SurfaceRecord, PawnMovementValuesEntity> _values = [];

    public PawnMovementEntity(PawnRecord record)
    {
        Default = new PawnMovementValuesEntity(record.MovementRecordDefault);
        Air = new PawnMovementValuesEntity(record.MovementRecordAir);
        // If two profiles name the same surface, the first one counts.
        foreach (var profile in record.MovementProfiles) _values.TryAdd(profile.Surface, new PawnMovementValuesEntity(profile.Record));
    }

    public PawnMovementValuesEntity Default { get; }
    public PawnMovementValuesEntity Air { get; }
    public IReadOnlyDictionary<SurfaceRecord, PawnMovementValuesEntity> Values => _values;

    /// <summary>One of them; see <see cref="PawnMovementRecord"/>.</summary>
    public sealed class PawnMovementValuesEntity
    {
        public PawnMovementValuesEntity(PawnMovementRecord record)
        {
            Record = record;
            UpdateGroundDotProductMin();
        }

        public PawnMovementRecord Record { get; }
        public float MoveAcceleration => Record.MoveAcceleration;
        public float MoveDeceleration => Record.MoveDeceleration;
        public float TurnSpeed => Record.TurnSpeed;
        public float TurnDamping => Record.TurnDamping;
        public float GroundAngleMax => Record.GroundAngleMax;
        public float GroundSnapSpeedMax => Record.GroundSnapSpeedMax;
        public float GroundSnapDistanceMax => Record.GroundSnapDistanceMax;
        public Vector3 Gravity => Record.Gravity;
        public IReadOnlyList<StatModifier> Modifiers => Record.Modifiers;

        /// <summary>How much a normal points up at the steepest slope.</summary>
        public float GroundDotProductMin { get; private set; }

        /// <summary>
        /// The default 40 degrees gives about 0.77. A 30 degree slope, at 0.87, then counts as
        /// ground, and one of 50 degrees, at 0.64, doesn't. The cosine is stored, so a changed
        /// angle needs another call.
        /// </summary>
        public void UpdateGroundDotProductMin() => GroundDotProductMin = MathF.Cos(GroundAngleMax * Rotations.ToRadians);
    }
}
