using System.Collections.Generic;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core;
using Tarnwick.Pawns;

namespace Tarnwick.Npcs;

/// <summary>A kind of NPC.</summary>
public sealed class NpcRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored(Required = true)] public Pawn PawnTemplate { get; private set; } = null!;
    [Authored(Required = true)] public PawnRecord PawnRecord { get; private set; } = null!;

    /// <summary>Each NPC wears one of these skins, picked at random.</summary>
    [Authored(Required = true)] public IReadOnlyList<AssetKey> SkinAssetKeys { get; private set; } = [];

    /// <summary>They are added to those of the pawn record.</summary>
    [Authored] public IReadOnlyList<StatModifier> Modifiers { get; private set; } = [];

    /// <summary>In metres per second.</summary>
    [Authored] public float ChaseSpeed { get; private set; } = 3;
}
