using System;
using Engine;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds;

/// <summary>Holds the one district and the one location that are selected on the map. Both are cleared when the map closes.</summary>
public sealed class SelectionHandler(World world, ClickHandler clickHandler) : IInitialize, IDisposable
{
    private readonly RequestSet _disableRequests = new();

    public event Action? OnEnabled;
    public event Action? OnDisabled;
    public event Action? OnBaseDistrictClicked;

    /// <summary>Raised for every assignment, also of the same district.</summary>
    public event Action<DistrictSelectionArgs>? OnSelectedDistrictChange;

    public event Action<LocationSelectionArgs>? OnSelectedLocationChange;

    /// <summary>While it is false, the player's clicks neither select nor deselect. Code still can.</summary>
    public bool Enabled => _disableRequests.Empty;

    public District? SelectedDistrict
    {
        get;
        set
        {
            var previous = field;
            field = value;
            previous?.Selected = false;
            value?.Selected = true;
            OnSelectedDistrictChange.TryInvoke(new DistrictSelectionArgs(value, previous));
        }
    }

    public Location? SelectedLocation
    {
        get;
        set
        {
            var previous = field;
            field = value;
            OnSelectedLocationChange.TryInvoke(new LocationSelectionArgs(value, previous));
        }
    }

    public void Initialize()
    {
        clickHandler.OnClick += OnClick;
        world.OnClose += Clear;
    }

    public void Dispose()
    {
        clickHandler.OnClick -= OnClick;
        world.OnClose -= Clear;
    }

    public void Disable(string requestId)
    {
        if (_disableRequests.Add(requestId)) OnDisabled.TryInvoke();
    }

    public void Enable(string requestId)
    {
        if (_disableRequests.Remove(requestId)) OnEnabled.TryInvoke();
    }

    public bool TryDeselectDistrict()
    {
        if (SelectedDistrict is null) return false;
        SelectedDistrict = null;
        return true;
    }

    public bool TryDeselectLocation()
    {
        if (SelectedLocation is null) return false;
        SelectedLocation = null;
        return true;
    }

    private void Clear()
    {
        TryDeselectDistrict();
        TryDeselectLocation();
    }

    // Every other district has selected itself by now, or has refused.
    private void OnClick(IClickable? clicked)
    {
        if (!Enabled || clicked is not (null or District { Entity.Base: true })) return;
        if (clicked is not null) OnBaseDistrictClicked.TryInvoke();
        TryDeselectDistrict();
    }
}
