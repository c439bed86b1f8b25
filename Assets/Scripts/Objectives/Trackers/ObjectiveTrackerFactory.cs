using Engine;

namespace Tarnwick.Objectives.Trackers;

public sealed class ObjectiveTrackerFactory(Container container)
{
    /// <summary>Returns null for a type that no tracker serves.</summary>
    public IObjectiveTracker? Create(string type) => type switch
    {
        ObjectiveType.BUSINESS => container.Create<BusinessObjectiveTracker>(),
        ObjectiveType.BUSINESS_COMPONENT => container.Create<BusinessComponentObjectiveTracker>(),
        ObjectiveType.ITEM => container.Create<ItemObjectiveTracker>(),
        ObjectiveType.VEHICLE => container.Create<VehicleObjectiveTracker>(),
        ObjectiveType.CHANGE_EQUIPMENT => container.Create<ChangeEquipmentObjectiveTracker>(),
        ObjectiveType.REACH_POWER => container.Create<ReachPowerObjectiveTracker>(),
        ObjectiveType.DISTRICT => container.Create<DistrictObjectiveTracker>(),
        ObjectiveType.HEIST => container.Create<HeistObjectiveTracker>(),
        ObjectiveType.VISIT_LEVEL => container.Create<VisitLevelObjectiveTracker>(),
        _ => null,
    };
}
