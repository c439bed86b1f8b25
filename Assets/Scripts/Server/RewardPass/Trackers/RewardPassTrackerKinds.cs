/*
 * Supplies what the base tracker leaves open for each kind of pass: which events to watch and when
 * a requirement is met. Track stores the passes, calls Watch and then activates those whose
 * prerequisites hold. Later events lead either to OnUpgraded, which measures the active passes
 * again, or to TryTrackInactive, which looks at the waiting ones. Subscriptions go into Handlers
 * together with their removal, so that Dispose can undo them.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Power;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Server.RewardPass.Trackers;

public sealed class RewardPassTrackerBusiness(BusinessRepository businesses) : BusinessGatedTracker<RewardPassRequirement>(businesses)
{
    protected override void Watch()
    {
        // Without the base call, no unlocked business would activate a waiting pass.
        base.Watch();
        foreach (var business in Businesses.Get()) Handlers.Add(() => business.OnUpgraded += OnUpgraded, () => business.OnUpgraded -= OnUpgraded);
    }

    /// <summary>
    /// For an unknown business the level is null, and comparing null gives false, so the
    /// requirement isn't met.
    /// </summary>
    protected override bool IsMet(RewardPassRequirement requirement) => Businesses.Get(requirement.Id)?.Level >= requirement.Level;
}

public sealed class RewardPassTrackerUser(PowerService power, BusinessRepository businesses) : BusinessGatedTracker<RewardPassRequirementUser>(businesses)
{
    protected override void Watch()
    {
        base.Watch();
        Handlers.Add(() => power.OnChanged += OnUpgraded, () => power.OnChanged -= OnUpgraded);
    }

    protected override bool IsMet(RewardPassRequirementUser requirement) => power.Total >= requirement.Power;
}

public sealed class RewardPassTrackerCampaign(WorldService world, WorldRepository cities, BusinessRepository businesses, ILogger logger)
    : BusinessGatedTracker<RewardPassRequirementCampaign>(businesses)
{
    private const string CITY_ID = "city-0";

    /// <summary>
    /// Set by Watch. While it is null, IsMet is false even for a count of 0, so passes can become
    /// active but make no progress.
    /// </summary>
    private CityEntity? _city;

    protected override void Watch()
    {
        base.Watch();
        if (!cities.TryGet(CITY_ID, out _city)) logger.Error($"[RewardPassTrackerCampaign] City not found: {CITY_ID}");
        else Handlers.Add(() => world.OnDistrictClaimed += OnDistrictClaimed, () => world.OnDistrictClaimed -= OnDistrictClaimed);
    }

    protected override bool IsMet(RewardPassRequirementCampaign requirement) =>
        _city?.Districts.Count(district => district.State == DistrictState.Claimed) >= requirement.DistrictCount;

    private void OnDistrictClaimed(string districtId) => OnUpgraded();
}

/// <summary>Its passes wait until the player owns one of the vehicles that they name.</summary>
public sealed class RewardPassTrackerVehicle(Economy.Inventory inventory) : RewardPassTracker<RewardPassRequirementVehicle>
{
    /// <summary>
    /// The first vehicle seen of each record id.
    /// </summary>
    private readonly Dictionary<string, VehicleItemEntity> _vehicles = [];

    protected override void Watch()
    {
        // Vehicles owned before the subscription go through the same handler as new ones. Track
        // has stored the passes by now, so some may become active already here.
        foreach (var item in inventory.Entity.Values) OnItemAdded(item);
        Handlers.Add(() => inventory.Entity.OnAdded += OnItemAdded, () => inventory.Entity.OnAdded -= OnItemAdded);
    }

    /// <summary>
    /// One match is enough, whereas the business trackers need all; an empty list therefore gives
    /// false here and true there.
    /// </summary>
    protected override bool HasPrerequisites(IReadOnlyList<string> requiredItems) => requiredItems.Any(_vehicles.ContainsKey);

    /// <summary>
    /// A key that sets only the level leaves Shard at 0: "veh-ventura-level" with 4 asks for level
    /// 4 and at least 0 stars.
    /// </summary>
    protected override bool IsMet(RewardPassRequirementVehicle requirement) =>
        _vehicles.TryGetValue(requirement.Id, out var vehicle) && vehicle.Level >= requirement.Level && vehicle.StarLevel >= requirement.Shard;

    private void OnItemAdded(IItemEntity item)
    {
        // TryAdd also turns away a second vehicle with the same record id, so each id gets a
        // single subscription.
        if (item is not VehicleItemEntity vehicle || !_vehicles.TryAdd(vehicle.Id.RecordId, vehicle)) return;
        Handlers.Add(() => vehicle.OnUpgrade += OnUpgrade, () => vehicle.OnUpgrade -= OnUpgrade);
        TryTrackInactive();
    }

    private void OnUpgrade(IEquipmentEntity vehicle) => OnUpgraded();
}
