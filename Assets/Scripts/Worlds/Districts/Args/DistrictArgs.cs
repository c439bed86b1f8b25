/*
 * Carry the arguments of the district events. On activation, the deactivated district is null the
 * first time, and the activated one is null once the city is completed.
 */
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Districts.Args;

public readonly record struct DistrictStateChangeArgs(DistrictEntity Entity, DistrictState NewState, DistrictState OldState);

public readonly record struct DistrictLocationChangeArgs(Location[] SpawnedLocations, Location[] DespawnedLocations);

public readonly record struct DistrictActivationArgs(District? ActivatedDistrict, District? DeactivatedDistrict);

public readonly record struct DistrictSelectionArgs(District? SelectedDistrict, District? DeselectedDistrict);
