using System.Collections.Generic;
using Corvane.Traits;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Core;
using Tarnwick.Pawns.Movement;
using Tarnwick.Tags;

namespace Tarnwick.Pawns;

/// <summary>A kind of pawn.</summary>
public sealed class PawnRecord : Asset, IIdentifiable
{
    public string Id => Name;

    /// <summary>The stats of the pawn.</summary>
    [Authored(Required = true)] public TraitRecord Traits { get; private set; } = null!;

    /// <summary>What every pawn of the kind has of them.</summary>
    [Authored] public IReadOnlyList<StatModifier> Modifiers { get; private set; } = [];

    /// <summary>Those of the family "Gang" decide who may attack whom.</summary>
    [Authored] public IReadOnlyList<Tag> Tags { get; private set; } = [];

    [Authored] public LayerMask AttackLayerMask { get; private set; }

    /// <summary>For tools without a blow of their own.</summary>
    [Authored] public AnimationClip? AttackAnimationClip { get; private set; }

    [Authored(Required = true)] public PawnMovementRecord MovementRecordDefault { get; private set; } = null!;
    [Authored(Required = true)] public PawnMovementRecord MovementRecordAir { get; private set; } = null!;
    [Authored] public IReadOnlyList<PawnMovementProfile> MovementProfiles { get; private set; } = [];
}
