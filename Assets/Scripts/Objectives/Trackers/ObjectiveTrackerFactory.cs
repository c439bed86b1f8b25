using Engine;

namespace Tarnwick.Objectives.Trackers;

public sealed class ObjectiveTrackerFactory(Container container)
{
    /// <summary>Returns null for a type that no tracker serves.</summary>
    public IObjectiveTracker? Create(string type) => type switch
    {
        ObjectiveType.VISIT_LEVEL => container.Create<VisitLevelObjectiveTracker>(),
        _ => null,
    };
}
