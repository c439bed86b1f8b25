using System;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: Nothing on the map can be selected yet.
public sealed class SelectionHandler
{
    public event Action? OnBaseDistrictClicked;
    public event Action<DistrictSelectionArgs>? OnSelectedDistrictChange;
    public event Action<LocationSelectionArgs>? OnSelectedLocationChange;

    public District? SelectedDistrict { get; set; }

    public Location? SelectedLocation { get; set; }

    public bool TryDeselectDistrict() => false;

    public bool TryDeselectLocation() => false;
}
