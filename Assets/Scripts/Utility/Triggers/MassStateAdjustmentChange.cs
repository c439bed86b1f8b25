/*
 * Change walks the authored adjustments in list order and hands each construction the states to
 * add and to remove in one SetState call, passing over constructions that are no longer alive.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Interactions.Constructions;

namespace Tarnwick.Utility.Triggers;

[Authored]
public sealed class ConstructionStateAdjustment
{
    public Construction[] Constructions { get; set; } = [];
    public ConstructionState AddState { get; set; }
    public ConstructionState RemoveState { get; set; }
}

/// <summary>Lets one authored event lock, unlock or disable groups of constructions.</summary>
public sealed class MassStateAdjustmentChange : Component
{
    [Authored] private List<ConstructionStateAdjustment> adjustments = [];

    [Callable]
    public void Change()
    {
        // A construction named by two adjustments gets both, the later one last.
        foreach (var adjustment in adjustments)
            foreach (var construction in adjustment.Constructions)
                if (construction.IsAlive()) construction.SetState(adjustment.AddState, adjustment.RemoveState);
    }
}
