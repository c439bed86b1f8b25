using Tarnwick.Power;

namespace Tarnwick.Objectives.Trackers;

/// <summary>The progress is the power of the worn gear, so it can also fall.</summary>
public sealed class ReachPowerObjectiveTracker(ObjectiveReporting reporting, PowerService power) : ObjectiveTracker(reporting)
{
    public override bool Completed => power.Get(PowerCategory.Equipment) >= Objective.MaxProgress;

    protected override void FindTarget(TrackedObjective objective) => Follow(() =>
    {
        Report();
        WhileTracking.Add(() => power.OnChanged += Report, () => power.OnChanged -= Report);
    });

    private void Report() => SetProgress(power.Get(PowerCategory.Equipment));
}
