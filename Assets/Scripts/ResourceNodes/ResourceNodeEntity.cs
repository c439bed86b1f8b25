using System;
using Corvane.Traits;
using Corvane.Traits.Attributes;
using Corvane.Traits.Modifiers;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns.Combat;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.ResourceNodes;

[Flags]
public enum ResourceNodeState
{
    Default = 0,
    Unlocked = 1,
    Locked = 2,
}

/// <param name="State">The new state.</param>
/// <param name="InitialStage">The number of stages that are gone before play starts.</param>
/// <param name="Stage">The current stage; health goes to the top of it.</param>
public readonly record struct ResourceNodePatch(ResourceNodeState? State = null, int? InitialStage = null, int? Stage = null);

public readonly record struct ResourceNodeChangeStageEventArgs(DamageContext DamageContext, int StageBeforeAttack, int StageAfterAttack);

/// <summary>The health of one node. It is divided into equal stages, and each lost stage drops a share of the resources.</summary>
public sealed class ResourceNodeEntity
{
    public const int MAX_LEVEL = 100;
    public const string RESOURCE_MODIFIERS_KEY = "resource";

    private readonly AttributeEntity _level;
    private int _initialStageOffset;

    public ResourceNodeEntity(ResourceNodeId id, TraitRecord traits, int level, int totalStages, float maxHealth, ItemContainer[] resources)
    {
        (Id, Traits, TotalStages, Stage, MaxHealth, Resources) = (id, new TraitsHandler(traits), totalStages, totalStages, maxHealth, resources);
        Traits.Stats.Get("max-level")!.Modifiers.Add(id.Value, new Modifier(ModifierType.Constant, ValueType.Integer, MAX_LEVEL));
        Traits.Stats.Get("max-hp")!.Modifiers.Add(RESOURCE_MODIFIERS_KEY, new Modifier(ModifierType.Constant, ValueType.Decimal, maxHealth));
        (_level, Health) = (Traits.Attributes.Get("level")!, Traits.Attributes.Get("hp")!);
        (_level.Value, Health.Value) = (level, maxHealth);
    }

    public event Action<ResourceNodeState>? OnStateChanged;
    public event Action<DamageContext>? OnHpChanged;
    public event Action<ResourceNodeChangeStageEventArgs>? OnStageChanged;

    public ResourceNodeId Id { get; }
    public TraitsHandler Traits { get; }
    public AttributeEntity Health { get; }
    public float MaxHealth { get; }
    public int TotalStages { get; }

    /// <summary>The whole yield of all stages.</summary>
    public ItemContainer[] Resources { get; }

    public ResourceNodeState State { get; private set; }

    /// <summary>It counts down from <see cref="InitialStage"/> to 0, where the node is used up.</summary>
    public int Stage { get; private set; }

    public int InitialStage => TotalStages - _initialStageOffset;

    /// <summary>The tool level that it takes to harm the node.</summary>
    public int Level => (int)_level.Value;

    public bool FullHealth => Stage == InitialStage && Health.Value >= HealthAt(InitialStage);

    public float HealthAt(int stage) => MaxHealth * stage / TotalStages;

    /// <summary>This raises no event.</summary>
    public void Patch(ResourceNodePatch patch)
    {
        State = patch.State ?? State;
        _initialStageOffset = patch.InitialStage ?? _initialStageOffset;
        if (patch.Stage is { } stage) SetStage(stage);
        if (Stage > InitialStage) SetStage(InitialStage);
    }

    public void Damage(DamageContext context)
    {
        var before = Stage;
        Health.Value -= context.Damage;
        OnHpChanged.TryInvoke(context);
        Stage = RecalculateStage();
        if (Stage != before) OnStageChanged.TryInvoke(new ResourceNodeChangeStageEventArgs(context, before, Stage));
    }

    public int RecalculateStage()
    {
        var stage = TotalStages;
        while (stage > 0 && Health.Value <= HealthAt(stage - 1)) stage--;
        return stage;
    }

    /// <summary>Each stage yields an equal share, and the last one also the remainder. The server counts in the same way.</summary>
    public ItemContainer[] GetItemDrop(int initialStage, int currentStage, int nextStage) => Array.ConvertAll(Resources, line =>
        new ItemContainer(line, 1) { Amount = line.Amount / initialStage * (currentStage - nextStage) + (nextStage == 0 ? line.Amount % initialStage : 0) });

    public void Unlock()
    {
        State = ResourceNodeState.Unlocked;
        OnStateChanged.TryInvoke(State);
    }

    private void SetStage(int stage) => (Stage, Health.Value) = (stage, HealthAt(stage));
}
