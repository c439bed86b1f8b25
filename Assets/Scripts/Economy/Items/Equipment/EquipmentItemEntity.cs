using System;
using System.Collections.Generic;
using Corvane.Traits.Formulas;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Economy.Items.Equipment;

/// <summary>What the server says of an owned piece.</summary>
public readonly record struct EquipmentItemEntityPatchRequest(
    int Experience, int Stars, int Power, IReadOnlyDictionary<string, StatModifier> Stats, IReadOnlyDictionary<string, StatModifier> Attributes);

/// <summary>A piece of gear. One that nobody owns, as in a shop's preview, is as the player would get it: at level 1.</summary>
public sealed class EquipmentItemEntity : EquipableEntity
{
    public const int EXPERIENCE_PER_LEVEL = 100;

    private readonly EquipmentItemRecord _record;
    private readonly EquipmentLook? _look;
    private int _level;

    public EquipmentItemEntity(
        ItemDescription about, EquipmentItemRecord record, InventoryItemPayload definition, IReadOnlyDictionary<string, StatModifier> baseStats)
        : base(about, definition, baseStats)
    {
        _record = record;
        _look = record.Looks.Find(look => look.Rarity == about.Rarity);
        AutoEquip = false;
    }

    public override AssetReference Template => _record.Template;
    public override AssetReference Sprite => _look?.Sprite ?? base.Sprite;

    public Mesh? Mesh => _look?.Mesh ?? _record.Mesh;
    public Mesh? DialogueMesh => _record.DialogMesh ?? Mesh;

    public override int Level => _level;
    public required int MaxLevel { get; init; }
    public int Stars { get; private set; }

    /// <summary>The stats at the present level, by stat id.</summary>
    public IReadOnlyDictionary<string, StatModifier> Stats { get; private set; } = new Dictionary<string, StatModifier>();

    /// <summary>The bonuses that were rolled for this piece, by stat id. They don't grow with its level.</summary>
    public IReadOnlyDictionary<string, StatModifier> Attributes { get; private set; } = new Dictionary<string, StatModifier>();

    public required IReadOnlyDictionary<string, FormulaEntity> StatFormulas { get; init; }
    public required Dictionary<string, float> FormulaParameters { get; init; }

    /// <summary>All experience of the piece, over all its levels.</summary>
    public int Experience { get; private set; }

    public required int BaseExperience { get; init; }
    public required int RequiredExperience { get; init; }
    public required float BurningSavedExperienceMultiplier { get; init; }

    public int MaxExperience => (MaxLevel - 1) * EXPERIENCE_PER_LEVEL;

    /// <summary>The experience within the present level. At the top level it is a full bar.</summary>
    public int CurrentExperience => Level == MaxLevel ? RequiredExperience : Experience - (Level - 1) * EXPERIENCE_PER_LEVEL;

    /// <summary>It is below 0 at the top level.</summary>
    public int ExperienceTillMaxed => (MaxLevel - Level) * EXPERIENCE_PER_LEVEL - CurrentExperience;

    /// <summary>What burning this piece gives to another.</summary>
    public int ExperienceGain => BaseExperience + (int)(BurningSavedExperienceMultiplier * Experience);

    /// <summary>Computes the stats that the server would grant at a level, without the rolled attributes.</summary>
    public IReadOnlyDictionary<string, StatModifier> GetStats(int level)
    {
        FormulaParameters["level"] = level;
        var stats = new Dictionary<string, StatModifier>();
        foreach (var (id, stat) in BaseStats)
        {
            var value = StatFormulas[id].Evaluate(new FormulaEvaluationBuilder(null, null, FormulaParameters)).Value;
            stats[id] = new StatModifier(stat.Stat, new Modifier(stat.Value.Type, stat.Value.ValueType, value));
        }
        return stats;
    }

    public void Patch(EquipmentItemEntityPatchRequest request)
    {
        (Power, Stars, Stats, Attributes) = (request.Power, request.Stars, request.Stats, request.Attributes);
        Modifiers = MergeModifiers();
        Experience = Math.Min(request.Experience, MaxExperience);
        var level = Experience / EXPERIENCE_PER_LEVEL + 1;
        if (level == _level) return;
        _level = level;
        RaiseUpgrade();
    }

    private StatModifier[] MergeModifiers()
    {
        var merged = new Dictionary<string, StatModifier>(Stats);
        foreach (var (id, attribute) in Attributes)
            merged[id] = merged.TryGetValue(id, out var stat)
                ? new StatModifier(stat.Stat, new Modifier(ModifierType.Constant, ValueType.Integer, stat.Value.Value + attribute.Value.Value))
                : attribute;
        return [.. merged.Values];
    }
}
