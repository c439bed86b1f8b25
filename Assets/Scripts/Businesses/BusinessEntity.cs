using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.Businesses.Safe;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Businesses;

/// <summary>A change of a business. Members that are null stay as they are.</summary>
public readonly record struct BusinessPatchRequest
{
    public bool? Unlocked { get; init; }

    /// <summary>Only the components that are new to the business.</summary>
    public IReadOnlyList<BusinessComponentEntity>? Components { get; init; }

    public BusinessEntity[]? ParentBusinesses { get; init; }
    public int? Level { get; init; }
    public IReadOnlyDictionary<string, float>? Stats { get; init; }
    public DateTime? ClaimedYieldAt { get; init; }
}

/// <summary>One business of the player. It lives as long as the game scene, whichever level is loaded.</summary>
public sealed class BusinessEntity(BusinessId id, BusinessUpgradeDefinition[] upgrades, BusinessStats stats, BusinessFormulas formulas, BusinessSafe safe)
    : IDisposable
{
    private readonly Dictionary<string, BusinessComponentEntity> _components = [];

    public event Action<BusinessEntity>? OnUnlocked;

    /// <summary>An upgrade timer has started.</summary>
    public event Action? OnUpgrade;

    public event Action? OnInstantUpgrade;

    /// <summary>The business has reached its next level.</summary>
    public event Action? OnUpgraded;

    public event Action? OnUpgradeAvailable;
    public event Action<BusinessComponentEntity>? OnComponentAdded;

    public BusinessId Id => id;
    public string Title { get; init; } = "";
    public string Description { get; init; } = "";
    public AssetReference Sprite { get; init; }
    public BusinessStats Stats => stats;
    public BusinessSafe Safe => safe;
    public bool Unlocked { get; private set; }

    /// <summary>It is 0 until the business is built.</summary>
    public int Level { get; private set; }

    public int MaxLevel => upgrades.Length;
    public bool MaxLevelReached => Level == MaxLevel;

    /// <summary>The keys are instance ids.</summary>
    public IReadOnlyDictionary<string, BusinessComponentEntity> Components => _components;

    public BusinessEntity[] ParentBusinesses { get; private set; } = [];

    /// <summary>The first parent that has not reached this business's next level, or null.</summary>
    public BusinessEntity? UnmetParent => ParentBusinesses.FirstOrDefault(parent => parent.Level <= Level);

    public BusinessUpgradeDefinition[] Upgrades => upgrades;
    public BusinessUpgradeDefinition? CurrentUpgrade => upgrades.ElementAtOrDefault(Level - 1);
    public BusinessUpgradeDefinition? NextUpgrade => upgrades.ElementAtOrDefault(Level);

    /// <summary>It is null while no upgrade runs.</summary>
    public Timer? UpgradeTimer { get; private set; }

    /// <summary>How far the required components are towards the next level, from 0 to 1.</summary>
    public float UpgradeProgress { get; private set; }

    public bool UpgradeAvailable => UpgradeProgress >= 1;
    public int RequiredComponentLevel => 2 * Level;
    public int ComponentMaxLevel => 2 * Level;

    /// <summary>The first component for which the next level waits, or null.</summary>
    public BusinessComponentEntity? NextComponent => Required.FirstOrDefault(component => component.Level < RequiredComponentLevel);

    /// <summary>The number of required components that the business already had before its current level.</summary>
    public int PreviousLevelRequiredComponents =>
        upgrades.Take(Level - 1).SelectMany(upgrade => upgrade.Unlocks).Count(unlock => Required.Any(component => component.Id.RecordId == unlock.Id));

    private IEnumerable<BusinessComponentEntity> Required => _components.Values.Where(component => component.Required);

    public void Patch(BusinessPatchRequest patch)
    {
        if (patch.Unlocked is { } unlocked && unlocked != Unlocked)
        {
            Unlocked = unlocked;
            OnUnlocked.TryInvoke(this);
        }
        Level = patch.Level ?? Level;
        safe.Patch(new BusinessSafePatchRequest(patch.Level, patch.ClaimedYieldAt));

        // The stats come before the components, because listeners of a new component read the safe's capacity.
        stats.Patch(current: patch.Stats);
        if (patch.Components is { Count: > 0 } added)
        {
            foreach (var component in added) Add(component);
            CalculateUpgradeProgress();
        }
        if (patch.Level < MaxLevel) stats.Patch(next: CalculateUpgradeModifiers(Level + 1));
        ParentBusinesses = patch.ParentBusinesses ?? ParentBusinesses;
    }

    public void Upgrade(Timer? timer)
    {
        UpgradeTimer = timer;
        OnUpgrade.TryInvoke();
    }

    public void UpgradeInstant()
    {
        OnInstantUpgrade.TryInvoke();
        CompleteUpgrade();
    }

    public void CompleteUpgrade()
    {
        UpgradeTimer = null;
        CalculateUpgradeProgress();
        OnUpgraded.TryInvoke();
    }

    /// <summary>The progress counts only the component levels gained since the business reached its current level.</summary>
    public void CalculateUpgradeProgress()
    {
        var goal = Required.Count() * RequiredComponentLevel;
        var reached = Required.Sum(component => Math.Clamp(component.Level, 0, goal));
        var start = PreviousLevelRequiredComponents * (RequiredComponentLevel - 2);
        UpgradeProgress = MaxLevelReached ? 1 : goal == start ? 0 : Math.Clamp((float)(reached - start) / (goal - start), 0, 1);
        if (UpgradeAvailable) OnUpgradeAvailable.TryInvoke();
    }

    /// <summary>Returns the stats that the business would have at that level with its present components.</summary>
    public Dictionary<string, float> CalculateUpgradeModifiers(int level)
    {
        foreach (var stat in stats.Base.Keys)
            formulas.Set($"{stat}_component_sum", _components.Values.Sum(component => component.CurrentStats.GetValueOrDefault(stat)));
        return formulas.StatsAt(level);
    }

    public void Dispose()
    {
        foreach (var component in _components.Values) component.OnUpgrade -= OnComponentUpgrade;
    }

    private void Add(BusinessComponentEntity component)
    {
        if (!_components.TryAdd(component.Id.InstanceId!, component)) return;
        component.OnUpgrade += OnComponentUpgrade;
        OnComponentAdded.TryInvoke(component);
    }

    private void OnComponentUpgrade(BusinessComponentEntity component) => CalculateUpgradeProgress();
}
