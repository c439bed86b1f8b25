/*
 * Turns changes in the held amount of one item into progress. The count at the start is the
 * baseline, and a later event adds only the rise since the last count seen. The handler ignores
 * which item changed and recounts the wanted one, so changes to others add nothing.
 */
using System;
using System.Collections.Generic;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Starts from the amount that the player holds and adds every gain. Spending takes no progress away.</summary>
public sealed class ItemObjectiveTracker(ObjectiveReporting reporting, Inventory inventory) : ObjectiveTracker(reporting)
{
    private int _previousCount;

    public IItemEntity? Item => inventory.Entity.Find(Requirements<ItemObjectiveRequirementsPayload>().ItemId);

    public override bool Completed => Count >= Objective.MaxProgress;

    /// <summary>
    /// The amount to hold in total, not the shortfall: with 3 held and progress at 4 of 10, it is
    /// 9.
    /// </summary>
    public override IReadOnlyList<ItemContainer> Needs =>
        [new ItemContainer(new ItemId(Requirements<ItemObjectiveRequirementsPayload>().ItemId), Count + Objective.MaxProgress - Objective.Progress)];

    private int Count => (int)Math.Min(Item?.Count ?? 0, int.MaxValue);

    protected override void FindTarget(TrackedObjective objective) => Follow(() =>
    {
        RaiseTo(_previousCount = Count);
        var held = inventory.Entity;
        WhileTracking.Add(() => held.OnAdded += OnChanged, () => held.OnAdded -= OnChanged);
        WhileTracking.Add(() => held.OnUpdated += OnChanged, () => held.OnUpdated -= OnChanged);
        WhileTracking.Add(() => held.OnRemoved += OnChanged, () => held.OnRemoved -= OnChanged);
    });

    private void OnChanged(IItemEntity changed)
    {
        if (Count > _previousCount) Add(Count - _previousCount);
        // Follows the count down as well, so going from 8 to 5 and up to 7 adds 2.
        _previousCount = Count;
    }
}
