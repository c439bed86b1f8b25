/*
 * Carries both sides of a change of location; null means none.
 */
namespace Tarnwick.Worlds.Locations;

public readonly record struct LocationSelectionArgs(Location? SelectedLocation, Location? DeselectedLocation);
