/*
 * Keeps a list of the marked objects that still have to be dealt with and reports progress as it
 * shrinks. FindTarget sorts the objects by IsDone and must fill the list before it calls Follow,
 * because Completed only looks at whether the list is empty. The two subclasses supply the test
 * and the event for nodes and for chests.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Chests;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Objectives.Trackers;

/// <summary>
/// Counts marked objects that the player has to finish off. What is missing from the objective's target counts as done, so a level
/// must mark as many objects as the objective asks for.
/// </summary>
public abstract class GroupObjectiveTracker<T>(ObjectiveReporting reporting) : ObjectiveTracker(reporting) where T : Component
{
    private readonly List<T> _left = [];

    public override bool Completed => _left.Count == 0;

    protected override void FindTarget(TrackedObjective objective)
    {
        foreach (var member in objective.Find<T>())
        {
            if (IsDone(member)) HideMarker(member);
            else _left.Add(member);
        }
        Follow(() =>
        {
            // With a target of 5 and 3 objects left, the progress is raised to 2.
            RaiseTo(Objective.MaxProgress - _left.Count);
            foreach (var member in _left) Listen(member, () => OnDone(member));
        });
    }

    protected abstract bool IsDone(T member);

    protected abstract void Listen(T member, Action onDone);

    private void OnDone(T member)
    {
        // A repeated event for the same object finds it gone from the list and adds nothing.
        if (!_left.Remove(member)) return;
        HideMarker(member);
        Add(1);
    }
}

public sealed class ResourceNodeObjectiveTracker(ObjectiveReporting reporting) : GroupObjectiveTracker<ResourceNode>(reporting)
{
    protected override bool IsDone(ResourceNode node) => !node.Standing;

    protected override void Listen(ResourceNode node, Action onDone) => WhileTracking.Add(node.OnDestroyed, onDone);
}

public sealed class ChestObjectiveTracker(ObjectiveReporting reporting) : GroupObjectiveTracker<Chest>(reporting)
{
    protected override bool IsDone(Chest chest) => chest.Entity.Opened;

    protected override void Listen(Chest chest, Action onDone) =>
        WhileTracking.Add(() => chest.Entity.OnOpened += onDone, () => chest.Entity.OnOpened -= onDone);
}
