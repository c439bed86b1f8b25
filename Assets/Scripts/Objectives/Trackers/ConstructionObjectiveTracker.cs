/*
 * Follows a marked construction site through its stages and lists the items that its active part
 * still lacks. The site's events either raise the progress to its maximum, once the wanted stage
 * or the whole site is done, or just report a changed target.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Completes when the marked construction is finished, or has reached the stage that the objective asks for.</summary>
public sealed class ConstructionObjectiveTracker(ObjectiveReporting reporting) : ObjectiveTracker(reporting)
{
    public Construction? Construction { get; private set; }

    public override bool Completed => Construction is { Entity.Constructed: true } || StageCompleted;

    /// <summary>
    /// Empty while the timer runs. The index is the line's position in RequiredItems before
    /// filtering, which RequirementsInProgress refers to. Of three lines, with the first filled and
    /// index 2 in progress, the second remains.
    /// </summary>
    public override IReadOnlyList<ItemContainer> Needs => Construction is { Entity: { Timer: null, ActivePart: { } part } } site
        ? [.. part.RequiredItems.Where((line, index) => !part.ItemFilled(line.ItemId!.RecordId) && !site.RequirementsInProgress.Contains(index))] : [];

    /// <summary>
    /// With StageToComplete 2, this turns true once ActivePartIndex is 2 or more. If all stages are
    /// asked for, it stays false and Constructed decides.
    /// </summary>
    private bool StageCompleted =>
        Requirements<ConstructionObjectiveRequirementsPayload>() is { CompleteAllStages: false } wanted
        && Construction?.Entity.ActivePartIndex >= wanted.StageToComplete;

    protected override void FindTarget(TrackedObjective objective)
    {
        if ((Construction = objective.Find<Construction>().LastOrDefault()) is not { } site) return;
        Follow(() =>
        {
            WhileTracking.Add(site.OnUnlocked, TargetChanged);
            WhileTracking.Add(site.OnStarted, TargetChanged);
            WhileTracking.Add(site.OnStageCompleted, OnStageCompleted);
            WhileTracking.Add(site.OnCompleted, OnStageCompleted);
        });
    }

    private void OnStageCompleted()
    {
        // Progress goes to the maximum in one step; a stage before the wanted one adds nothing.
        if (Completed) RaiseTo(Objective.MaxProgress);
        TargetChanged();
    }
}
