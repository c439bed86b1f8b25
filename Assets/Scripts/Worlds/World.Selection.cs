/*
 * Reacts to the player's selections while the map is open, by moving the touch camera and opening
 * or closing the location popup. FollowSelection hooks two handlers onto the selection handler,
 * one for districts and one for locations, and both frame their target through the touch camera. A
 * location selection also builds a popup context, whose callbacks lead back here to deselect, or
 * to the world manager to close the map. Clearing a location falls back to the district that is
 * still selected.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Missions;
using Tarnwick.UIManagement.Popups.StartCityLevel;
using Tarnwick.UIManagement.Popups.StartLocation;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds;

// Frames what the player selects, and opens the popup of a selected location.
public sealed partial class World
{
    public const string LOCATION_POPUP_TAG = "CityLevelPopup";

    /// <summary>Shifts the camera to the right and up, in metres, so that what it frames stays clear of the popups.</summary>
    [Authored] private Vector2 districtCameraOffset;

    [Authored] private float districtCameraDistance = 180;

    /// <inheritdoc cref="districtCameraOffset"/>
    [Authored] private Vector2 locationCameraOffset;

    [Authored] private float locationCameraDistance = 160;

    private void FollowSelection()
    {
        // Held in a local so that subscribing and unsubscribing act on the same handler. Opened
        // calls this once per opening, and Close clears _whileOpen, so handlers don't pile up over
        // several openings.
        var selection = SelectionHandler;
        _whileOpen.Add(() => selection.OnSelectedDistrictChange += OnDistrictSelected, () => selection.OnSelectedDistrictChange -= OnDistrictSelected);
        _whileOpen.Add(() => selection.OnSelectedLocationChange += OnLocationSelected, () => selection.OnSelectedLocationChange -= OnLocationSelected);
    }

    private void OnDistrictSelected(DistrictSelectionArgs args)
    {
        if (args.SelectedDistrict is { } district)
        {
            // While a district is framed, touch control is off and the objective panel is hidden,
            // both under RequestId. The branch for no district must undo both under the same id.
            _touchCamera.Disable(RequestId);
            _objectivePanel.HideInstant(RequestId);
            Showcase(district);
            return;
        }
        _touchCamera.RestoreHeight();
        _touchCamera.Enable(RequestId);
        _objectivePanel.ShowInstant(RequestId);
    }

    private void OnLocationSelected(LocationSelectionArgs args)
    {
        var overview = _screenManager.Active as OverviewScreen;
        // With no location selected, the popup closes if the overview screen is active, and the
        // camera returns to the selected district. Without a district the camera is left to
        // OnDistrictSelected.
        if (args.SelectedLocation is not { } location)
        {
            overview?.Popups.Close(LOCATION_POPUP_TAG, animate: true);
            if (SelectionHandler.SelectedDistrict is { } district) Showcase(district);
            return;
        }
        // The camera moves before the screen is checked, so the location is framed even when no
        // popup can open.
        _touchCamera.Showcase(new(location.Position, new Vector3(locationCameraOffset, 0), locationCameraDistance));
        if (overview is null)
        {
            _logger.Error("[World] Failed to open StartCityLevelPopup: OverviewScreen is not active.");
            return;
        }
        // Both popup types open under this one tag, which is how the deselect branch closes either
        // without knowing which it was.
        var request = new OpenRequest { Tag = LOCATION_POPUP_TAG, Context = GetLocationPopupContext(location.Entity), SkipQueue = true };
        if (location.Entity is MissionLocationEntity) overview.Popups.Open<MissionPopup>(request);
        else overview.Popups.Open<StartCityLevelPopup>(request);
    }

    private void Showcase(District district, float? seconds = null) =>
        _touchCamera.Showcase(new(district.Position, new Vector3(districtCameraOffset, 0), districtCameraDistance, seconds));

    private void ShowcaseInstant(District district) => Showcase(district, seconds: 0);

    private IPopupContext GetLocationPopupContext(ILocationEntity location)
    {
        if (location is not MissionLocationEntity)
        {
            return new StartCityLevelPopupContext(location, _locationObjectives.GetPrimary(location), _locationObjectives.GetSecondary(location))
            {
                OnLoad = _worldManager.CloseImmediately,
                OnClickedClose = DeselectLocation,
            };
        }
        // A mission's popup needs its city and district entities, found through the ids in the
        // location's id. A missing one throws, so no popup opens with half a context.
        if (!_repository.TryGet(location.Id.CityId, out var city)) throw new InvalidOperationException($"City not found in {location.Id.CityId}");
        if (!city.TryGet(location.Id.DistrictId, out var district)) throw new InvalidOperationException($"District not found in {location.Id.DistrictId}");
        return new MissionPopupContext(district, city, _repository.Config.Mission.MaxActive)
        {
            OnStarted = () => Leave(district),
            OnClickedClose = DeselectLocation,
        };
    }

    private void DeselectLocation() => SelectionHandler.TryDeselectLocation();

    /// <summary>The news of the start shows first, and the player may have chosen another district meanwhile.</summary>
    private void Leave(DistrictEntity district)
    {
        // Each selection is cleared only if it still belongs to the started mission. If the player
        // started a mission in district A and has since picked B, B stays selected.
        if (SelectionHandler.SelectedDistrict?.Entity == district) SelectionHandler.TryDeselectDistrict();
        if (SelectionHandler.SelectedLocation?.Entity == district.MissionEntity) SelectionHandler.TryDeselectLocation();
    }
}
