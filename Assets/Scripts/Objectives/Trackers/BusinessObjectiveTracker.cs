/*
 * Compares the level of the marked business with the objective's MaxProgress and lists what its
 * next upgrade costs. FindTarget picks the business, and its upgrade events then report progress
 * or a changed target.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Follows the level of the marked business.</summary>
public sealed class BusinessObjectiveTracker(ObjectiveReporting reporting) : ObjectiveTracker(reporting)
{
    public BusinessEntity? Business { get; private set; }

    public override bool Completed => Business?.Level >= Objective.MaxProgress;

    /// <summary>
    /// The cost of the upgrade and that of the next component are joined in one list. It is empty
    /// while an upgrade timer runs, when there is no next upgrade, or without a business.
    /// </summary>
    public override IReadOnlyList<ItemContainer> Needs => Business is { UpgradeTimer: null, NextUpgrade: { } upgrade }
        ? [.. upgrade.Cost, .. Business.NextComponent?.UpgradeCost ?? []] : [];

    protected override void FindTarget(TrackedObjective objective)
    {
        if (objective.Find<Business>().LastOrDefault()?.Entity is not { } business) return;
        Business = business;
        Follow(() =>
        {
            RaiseTo(business.Level);
            WhileTracking.Add(() => business.OnUpgradeAvailable += TargetChanged, () => business.OnUpgradeAvailable -= TargetChanged);
            WhileTracking.Add(() => business.OnUpgrade += TargetChanged, () => business.OnUpgrade -= TargetChanged);
            WhileTracking.Add(() => business.OnUpgraded += OnUpgraded, () => business.OnUpgraded -= OnUpgraded);
        });
    }

    private void OnUpgraded()
    {
        // Business can't be null here, since FindTarget sets it before it subscribes this handler.
        SetProgress(Business!.Level);
        TargetChanged();
    }
}
