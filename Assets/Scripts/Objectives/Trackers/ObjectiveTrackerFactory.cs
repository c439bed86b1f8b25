/*
 * Maps the type string of an objective to the tracker that can watch it. The trackers take
 * different services in their constructors, so they are created through the container and the
 * caller needs to know none of them. The caller then has to pass the objective to Start, which
 * makes the tracker look for its target.
 */
using Engine;

namespace Tarnwick.Objectives.Trackers;

/// <summary>
/// A new tracker needs a case here, or its type falls through to null. Resource nodes and chests
/// have their own classes but share the counting in GroupObjectiveTracker.
/// </summary>
public sealed class ObjectiveTrackerFactory(Container container)
{
    /// <summary>Returns null for a type that no tracker serves.</summary>
    public IObjectiveTracker? Create(string type) => type switch
    {
        ObjectiveType.BUSINESS => container.Create<BusinessObjectiveTracker>(),
        ObjectiveType.BUSINESS_COMPONENT => container.Create<BusinessComponentObjectiveTracker>(),
        ObjectiveType.CONSTRUCTION => container.Create<ConstructionObjectiveTracker>(),
        ObjectiveType.WORKSHOP => container.Create<WorkshopObjectiveTracker>(),
        ObjectiveType.TOOL_CRAFTING => container.Create<ToolUpgradeStationObjectiveTracker>(),
        ObjectiveType.RESOURCE_NODE => container.Create<ResourceNodeObjectiveTracker>(),
        ObjectiveType.PICKUP_NODE => container.Create<PickupNodeObjectiveTracker>(),
        ObjectiveType.CHEST => container.Create<ChestObjectiveTracker>(),
        ObjectiveType.KILL => container.Create<NpcKillObjectiveTracker>(),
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
