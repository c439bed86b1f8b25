/*
 * Watches one tool's level and, if a bench is marked, the jobs on that bench. FindTarget stores
 * the bench first, because the listeners that Offer sets up read it, and then offers the held tool
 * or waits for one to be added. From then on upgrades set the progress, while job starts, timer
 * ends and claims only announce that the target has changed.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions.Stations;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Follows the level of a tool, and the marked bench where it is upgraded. It waits if the player lacks the tool.</summary>
public sealed class ToolUpgradeStationObjectiveTracker(ObjectiveReporting reporting, Inventory inventory) : ObjectiveTracker(reporting)
{
    public ToolItemEntity? ToolEntity { get; private set; }
    public StationEntity? Station { get; private set; }

    /// <summary>The recipe of the tool's next level.</summary>
    public IRecipe? Recipe => ToolEntity is null ? null : Station?.Recipes.ElementAtOrDefault(ToolEntity.Level);

    /// <summary>
    /// Without a tool the comparison with null is false, so nothing completes while the player
    /// lacks it.
    /// </summary>
    public override bool Completed => ToolEntity?.Level >= Objective.MaxProgress;

    /// <summary>
    /// Recipes are indexed by the current level, so level 2 reads the third one. Past the last
    /// recipe, or without a bench, the list is empty.
    /// </summary>
    public override IReadOnlyList<ItemContainer> Needs => Station is { InProgress: false } ? Recipe?.Input ?? [] : [];

    private string ToolId => Requirements<ToolCraftingObjectiveRequirements>().ToolId;

    protected override void FindTarget(TrackedObjective objective)
    {
        Station = objective.Find<Station>().LastOrDefault()?.Entity;
        if (inventory.Entity.Find(ToolId) is { } held) Offer(held);
        else WhileTracking.Add(() => inventory.Entity.OnAdded += Offer, () => inventory.Entity.OnAdded -= Offer);
    }

    private void Offer(IItemEntity item)
    {
        // The handler for added items stays on until the tracker stops, so later gains must not
        // replace the tool.
        if (ToolEntity is not null || item is not ToolItemEntity tool || tool.Id.RecordId != ToolId) return;
        ToolEntity = tool;
        Follow(() =>
        {
            RaiseTo(tool.Level);
            WhileTracking.Add(() => tool.OnUpgrade += OnUpgrade, () => tool.OnUpgrade -= OnUpgrade);
            if (Station is not { } bench) return;
            WhileTracking.Add(() => bench.OnStarted += OnCraftingStarted, () => bench.OnStarted -= OnCraftingStarted);
            WhileTracking.Add(() => bench.OnClaimed += TargetChanged, () => bench.OnClaimed -= TargetChanged);
            // A job may already be running, and its start was raised before this tracker listened.
            FollowTimer();
        });
    }

    private void OnCraftingStarted()
    {
        FollowTimer();
        TargetChanged();
    }

    private void FollowTimer()
    {
        if (Station?.Timer is { } timer) WhileTracking.Add(() => timer.OnCompleted += TargetChanged, () => timer.OnCompleted -= TargetChanged);
    }

    private void OnUpgrade(IEquipmentEntity tool)
    {
        SetProgress(ToolEntity!.Level);
        TargetChanged();
    }
}
