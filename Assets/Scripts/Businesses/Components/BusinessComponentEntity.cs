using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Businesses.Components;

/// <summary>A change of a component. Members that are null stay as they are.</summary>
public readonly record struct BusinessComponentPatch(bool? Unlocked, int? Level, IEnumerable<KeyValuePair<string, float>>? Stats);

/// <summary>One part of a business, such as its oven, with a level and stats of its own.</summary>
public sealed class BusinessComponentEntity(
    BusinessComponentId id, BusinessEntity business, IReadOnlyDictionary<string, float> baseStats, BusinessFormulas formulas)
{
    public event Action<BusinessComponentEntity>? OnUnlocked;

    /// <summary>The component has reached its next level.</summary>
    public event Action<BusinessComponentEntity>? OnUpgrade;

    public BusinessComponentId Id => id;
    public BusinessEntity Business => business;
    public string Title { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>Whether it counts towards the business's next level.</summary>
    public bool Required { get; init; }

    public bool Unlocked { get; private set; }

    /// <summary>It is 0 until the component is placed.</summary>
    public int Level { get; private set; }

    public int MaxLevel { get; init; }
    public bool MaxLevelReached => Level == MaxLevel;
    public bool MaxLevelForBusinessReached => Level >= business.ComponentMaxLevel;
    public ItemContainer[] BaseUpgradeCost { get; init; } = [];

    /// <summary>The cost of the next level. It is empty at the last level.</summary>
    public ItemContainer[] UpgradeCost { get; private set; } = [];

    public IReadOnlyDictionary<string, float> BaseStats => baseStats;
    public IReadOnlyDictionary<string, float> CurrentStats { get; private set; } = new Dictionary<string, float>();

    /// <summary>The stats at the next level. They are empty at the last level.</summary>
    public IReadOnlyDictionary<string, float> UpgradeStats { get; private set; } = new Dictionary<string, float>();

    public BusinessComponentRecord.SpritePerUpgrade[] VisualsPerUpgrade { get; init; } = [];

    /// <summary>The index of the last visual stage that the level has reached, or -1 before the first.</summary>
    public int Stage => Array.FindLastIndex(VisualsPerUpgrade, visual => visual.Level <= Level);

    public AssetReference Sprite => VisualsPerUpgrade.ElementAtOrDefault(Math.Max(0, Stage)).Sprite;

    public void Patch(BusinessComponentPatch patch)
    {
        if (patch.Unlocked is { } unlocked && unlocked != Unlocked)
        {
            Unlocked = unlocked;
            OnUnlocked.TryInvoke(this);
        }
        if (patch.Stats is { } stats) CurrentStats = stats.Where(stat => baseStats.ContainsKey(stat.Key)).ToDictionary();
        if (patch.Level is not { } level) return;
        Level = level;
        UpgradeCost = MaxLevelReached ? [] : CalculateUpgradeCost(level);
        UpgradeStats = MaxLevelReached ? [] : CalculateUpgradeModifiers(level + 1);
    }

    /// <summary>Announces an upgrade whose new level is already patched in.</summary>
    public void Upgrade() => OnUpgrade.TryInvoke(this);

    /// <summary>Returns the cost of going up from that level.</summary>
    public ItemContainer[] CalculateUpgradeCost(int level)
    {
        formulas.Set("level", level);
        return Array.ConvertAll(BaseUpgradeCost, line =>
        {
            formulas.Set("upgrade_cost", line.Amount);
            return new ItemContainer(line.Item, (int)formulas.Evaluate("upgrade"));
        });
    }

    public Dictionary<string, float> CalculateUpgradeModifiers(int level) => formulas.StatsAt(level);
}
