using System;
using System.Collections.Generic;
using Corvane.Traits;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;

namespace Tarnwick.ResourceNodes;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: Stages, drops, regrowth and the link to the server are missing.
/// <summary>A tree, a rock, a heap of scrap, as whoever hits it sees it.</summary>
public sealed class ResourceNode : Component, ITarget
{
    public event Action<Pawn>? OnDamageDeclined;
    public event Action? OnDestroying;

    [Authored] public AuthoredEvent<DamageContext> OnHpChanged { get; private set; } = new();
    [Authored] public AuthoredEvent OnStageChanged { get; private set; } = new();
    [Authored] public AuthoredEvent OnDestroyed { get; private set; } = new();

    public ResourceNodeEntity Entity { get; } = new();

    public TraitsHandler Traits { get; private set; } = null!;

    public bool Available => Traits.Attributes.Get("hp")!.Value > 0;

    /// <summary>The tool level that it takes to break the node.</summary>
    public int Level => (int)(Traits.Attributes.Get("level")?.Value ?? 0);

    public IEquipmentEntity? RequiredEquipment { get; set; }

    public List<ResourceNode> BlockerNodes { get; } = [];

    public void DeclineDamage(Pawn pawn) => OnDamageDeclined?.Invoke(pawn);

    public void Construct(TraitsHandler traits) => Traits = traits;

    public void Damage(DamageContext context) => Traits.Attributes.Get("hp")!.Value -= context.Damage;
}
