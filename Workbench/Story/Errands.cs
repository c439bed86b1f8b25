/*
 * Translates an objective into the errand that serves it. For matches the objective's type
 * together with the main tracker's target or the ids in the requirements, and looks up districts
 * and places in the world where the errand needs them. The errand that it returns does the
 * pressing and walking; nothing is kept here between calls.
 */
using System.Linq;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Features;
using Tarnwick.Objectives;
using Tarnwick.Objectives.Trackers;
using Tarnwick.Server.Objectives;
using Tarnwick.UIManagement.Screens.Raids;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;
using static Tarnwick.Objectives.ObjectiveType;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Knows how to go about each kind of objective.</summary>
internal static class Errands
{
    public static Errand For(ObjectiveEntity objective)
    {
        // Taken from the main catalogue, whichever objective was passed in; null if nothing is
        // tracked there.
        var tracker = Get<ObjectiveTrackerManager>().GetTracked(ObjectiveCatalogues.MAIN)?.Tracker;
        // The first matching arm wins, so a PICKUP_NODE with a district must stand before the
        // general one. A tracker without its target, such as a null Business, matches nothing and
        // ends in the exception. An item objective asks only for the rest: at 4 of 10, for 6.
        return (objective.Type, tracker, objective.Requirements) switch
        {
            (BUSINESS, BusinessObjectiveTracker { Business: { } business }, _) => new RaiseBusiness(business),
            (BUSINESS_COMPONENT, BusinessComponentObjectiveTracker { ActiveComponent: { } component }, _) => new RaiseComponent(component),
            (CONSTRUCTION, ConstructionObjectiveTracker { Construction: { } site }, _) => new Build(site),
            (TOOL_CRAFTING, ToolUpgradeStationObjectiveTracker { ToolEntity: { } tool, Station: { } bench }, _) => new ImproveTool(tool, bench),
            (WORKSHOP, _, _) => new RaiseWorkshop(),
            (ITEM, _, ItemObjectiveRequirementsPayload { ItemId: { } item }) => Supplies.Source(item, objective.MaxProgress - objective.Progress),
            (VEHICLE, _, VehicleObjectiveRequirementsPayload { VehicleId: { } vehicle }) => new RaiseVehicle(vehicle),
            (REACH_POWER, _, _) => new GainPower(),
            (CHANGE_EQUIPMENT, _, _) => new Wear(Get<OwnedGear>().Better ?? Get<OwnedGear>().Spare.First()),
            (HEIST, _, HeistObjectiveRequirements heist) => new StartRun(District(heist.DistrictId!).Heists.Single(place => place.Id.Value == heist.HeistId)),
            (DISTRICT, _, DistrictObjectiveRequirementPayload { DistrictId: { } district }) => new ClaimDistrict(District(district)),
            (VISIT_LEVEL, _, VisitLevelObjectiveRequirementsPayload visit) => new StartRun(PlaceOf(visit.Levels)),
            (PICKUP_NODE, _, _) when objective.District.Length > 0 => FaceRiot(District(objective.District)),
            (PICKUP_NODE or RESOURCE_NODE or KILL or CHEST, _, _) => new FollowArrow(),
            _ => throw new DriverException($"The player can't go about {objective.Id}, a {objective.Type}."),
        };
    }

    /// <summary>
    /// With no riot to spawn, the player rests, and a later call looks again.
    /// </summary>
    private static Errand FaceRiot(DistrictEntity district) => district.SpawnableRiots.FirstOrDefault() is { } riot ? new StartRun(riot) : new Rest();

    private static DistrictEntity District(string id) => Get<WorldRepository>().TryGet(RaidScreenPanelHandler.CITY_ID, id, out var district)
        ? district : throw new DriverException($"There is no {id} on the map.");

    /// <summary>A raid as soon as there are raids, because the story's pointers lead there. Until then, a heist that is still to be won.</summary>
    private static RunLocationEntity PlaceOf(string[] levels)
    {
        Get<WorldRepository>().TryGet(RaidScreenPanelHandler.CITY_ID, out var city);
        var open = city!.Districts.Where(district => district.State is not DistrictState.Locked);
        // Both lists are lazy; the cast gives the two branches one common type.
        var places = Get<FeatureService>().Unlocked(FeatureConstants.RAIDS)
            ? open.SelectMany(district => district.Raids)
            : open.SelectMany(district => district.SpawnableHeists).Cast<RunLocationEntity>();
        // Takes the first match in the order of the city's districts, and throws if no unlocked
        // one has a listed level.
        return places.First(place => levels.Contains(place.LevelRecord.Id));
    }
}
