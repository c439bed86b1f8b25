using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits;
using Corvane.Traits.Attributes;
using Corvane.Traits.Formulas;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Objectives;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades.Configs;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Vehicles;

/// <summary>What the server says of an owned vehicle. It calls the star level "shards".</summary>
public readonly record struct VehicleItemEntityPatchRequest(int Level, int Shards, int Power, IReadOnlyDictionary<string, StatModifier> Stats);

/// <summary>The businesses that the player needs before a vehicle of that level can be upgraded.</summary>
public readonly record struct VehicleUpgradeBusinessRequirement(int UpgradeLevel, BusinessUpgradeBusinessRequirement[] BusinessUpgrade);

/// <summary>The player's car. It grows by levels, and every few levels it needs a star before it can go on.</summary>
public sealed class VehicleItemEntity : EquipableEntity
{
    private readonly VehicleItemRecord _record;
    private readonly VehicleUpgradeConfig _rules;
    private readonly BusinessUpgradeRequirementMapper _businesses;
    private readonly AttributeEntity _level;
    private readonly AttributeEntity _starLevel;
    private ItemContainer[]? _levelUpgradeCost;

    public VehicleItemEntity(
        ItemDescription about, VehicleItemRecord record, InventoryItemPayload definition, IReadOnlyDictionary<string, StatModifier> baseStats,
        VehicleUpgradeConfig rules, BusinessUpgradeRequirementMapper businesses)
        : base(about, definition, baseStats)
    {
        (_record, _rules, _businesses) = (record, rules, businesses);
        LevelUpgradeFormula = new FormulaEntity(VehicleUpgradeConfig.LevelCostFormulaKey, rules.LevelCostFormula);
        Traits = new TraitsHandler(record.Traits);
        _level = Attribute("level", "max-level", MaxLevel, start: 1);
        _starLevel = Attribute("star-level", "max-star-level", MaxStarLevel, start: 0);
    }

    /// <summary>Raised for a new level, but not for a new star.</summary>
    public event Action? OnLevelUpgraded;

    public event Action? OnRepaired;

    public override AssetReference Template => _record.Template;
    public AssetReference VisualTemplate => _record.VisualTemplate;
    public AssetReference TrunkTemplate => _record.TrunkTemplate;

    /// <summary>A broken vehicle stands on bricks, and can't be upgraded.</summary>
    public bool Broken { get; private set; }

    public override bool Upgradable => base.Upgradable && !Broken;

    /// <summary>What makes it upgradable, or nothing for a vehicle that never will be.</summary>
    public string LockedUntil => Broken && base.Upgradable ? "until it is repaired" : "";

    public ObjectiveRecord? Repair => _record.Repair;

    public TraitsHandler Traits { get; }
    public IReadOnlyDictionary<string, StatModifier> Stats { get; private set; } = new Dictionary<string, StatModifier>();

    /// <summary>The weight of loot that fits into the trunk.</summary>
    public int Capacity => (int)Modifiers.Value("veh-capacity");

    public override int Level => (int)_level.Value;
    public int StarLevel => (int)_starLevel.Value;
    public int MaxLevel => LevelRequirements[^1];
    public int MaxStarLevel => ShardRequirements[^1];
    public bool MaxedOut => Level >= MaxLevel && StarLevel >= MaxStarLevel;

    public int[] LevelRequirements => _rules.LevelRequirements;
    public int[] ShardRequirements => _rules.ShardRequirements;
    public FormulaEntity LevelUpgradeFormula { get; }

    /// <summary>The cost of one level, before the formula multiplies it.</summary>
    public required ItemContainer[] LevelUpgradeItems { get; init; }

    /// <summary>The cost of the next star, for each star level.</summary>
    public required ItemContainerWrapper[] StarLevelUpgrades { get; init; }

    /// <summary>The businesses are looked up at each read, because they may be created after the vehicle.</summary>
    public VehicleUpgradeBusinessRequirement[] UpgradeBusinessRequirements =>
        [.. _rules.BusinessUpgradeRequirements.Select(rule => new VehicleUpgradeBusinessRequirement(rule.UpgradeLevel, _businesses.Map(rule.Businesses)))];

    /// <summary>True when the next upgrade gives a level, false when it gives a star.</summary>
    public bool RegularLevelUpgrade => _rules.GivesLevel(Level, StarLevel);

    public ItemContainer[] UpgradeCost => RegularLevelUpgrade ? LevelUpgradeCost : StarLevelUpgradeCost;

    public ItemContainer[] LevelUpgradeCost => _levelUpgradeCost ??= ComputeLevelCost();

    public ItemContainer[] StarLevelUpgradeCost =>
        StarLevel < MaxStarLevel && StarLevel < StarLevelUpgrades.Length ? StarLevelUpgrades[StarLevel].ItemContainers : [];

    public void SetBroken(bool broken)
    {
        var repaired = Broken && !broken;
        Broken = broken;
        if (repaired) OnRepaired.TryInvoke();
    }

    public void Patch(VehicleItemEntityPatchRequest request)
    {
        var (level, starLevel) = (Level, StarLevel);
        (_level.Value, _starLevel.Value, Power, Stats) = (request.Level, request.Shards, request.Power, request.Stats);
        Modifiers = [.. Stats.Values];
        var upgraded = Level != level || StarLevel != starLevel;
        if (upgraded) _levelUpgradeCost = null;
        RaiseUpdate();
        if (Level != level) OnLevelUpgraded.TryInvoke();
        if (upgraded) RaiseUpgrade();
    }

    private AttributeEntity Attribute(string id, string maxId, int max, int start)
    {
        if (Traits.Attributes.Get(id) is not { } attribute || Traits.Stats.Get(maxId) is not { } limit)
            throw new InvalidOperationException($"{_record.Traits} needs the attribute \"{id}\" and the stat \"{maxId}\"");
        limit.Modifiers.Add(Id.Value, new Modifier(ModifierType.Constant, ValueType.Integer, max));
        attribute.Value = start;
        return attribute;
    }

    private ItemContainer[] ComputeLevelCost()
    {
        var factor = LevelUpgradeFormula.Evaluate(new FormulaEvaluationBuilder(Traits, null, null)).Value;
        return [.. LevelUpgradeItems.Select(line => new ItemContainer(line.Item, (int)(factor * line.Amount)))];
    }
}
