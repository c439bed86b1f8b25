/*
 * Reports the workshop's level as progress, once at the start and again on each upgrade. The
 * entity is asked from the service on every read and not stored here.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Workshops;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Follows the level of the workshop.</summary>
public sealed class WorkshopObjectiveTracker(ObjectiveReporting reporting, WorkshopService workshops) : ObjectiveTracker(reporting)
{
    public WorkshopEntity WorkshopEntity => workshops.Get();

    public override bool Completed => WorkshopEntity.Level >= Objective.MaxProgress;

    /// <summary>
    /// An available upgrade asks for its cost, a busy workspace for nothing, and otherwise it is
    /// the input for enough crafts to earn the missing experience. The division rounds up: 60
    /// missing at 25 a craft gives 84 / 25 = 3.
    /// </summary>
    public override IReadOnlyList<ItemContainer> Needs =>
        WorkshopEntity.UpgradeAvailable ? WorkshopEntity.CurrentUpgrade.Cost
        : WorkshopEntity.ActiveWorkspaces.Any() ? []
        : ItemContainer.Create(Lesson.Input, (WorkshopEntity.RequiredExperience - WorkshopEntity.Experience + Lesson.Experience - 1) / Lesson.Experience);

    /// <summary>Experience comes from crafting, and this recipe brings most.</summary>
    private WorkshopRecipeEntity Lesson => WorkshopEntity.AvailableRecipes.MaxBy(recipe => recipe.Experience)!;

    protected override void FindTarget(TrackedObjective objective) => Follow(() =>
    {
        Report();
        WhileTracking.Add(() => WorkshopEntity.OnUpgraded += Report, () => WorkshopEntity.OnUpgraded -= Report);
    });

    private void Report() => RaiseTo(WorkshopEntity.Level);
}
