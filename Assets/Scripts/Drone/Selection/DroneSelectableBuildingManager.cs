/*
 * Holds at most one selected building and the set of registered ones, whose labels it hides and
 * shows around a selection. A tapped building arrives through BuildingClicked, while missed taps,
 * view changes and the mode's end lead to DeselectActiveBuilding. The camera is sent to the
 * building on selection and gets its height back on deselection.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Interactions.ClickActions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Drone;

/// <summary>Keeps the one selected building. A tap on the ground, a zoom and the end of the mode clear the selection.</summary>
public sealed class DroneSelectableBuildingManager : Component
{
    private readonly HashSet<SelectableBuildingAction> _buildings = [];
    private TouchCameraControls _controls = null!;
    private DroneClickHandler _clicks = null!;
    private DroneManager _drone = null!;
    private SelectableBuildingAction? _selected;

    public void Construct(TouchCameraControls controls, DroneClickHandler clicks, DroneManager drone) =>
        (_controls, _clicks, _drone) = (controls, clicks, drone);

    public void RegisterBuilding(SelectableBuildingAction building) => _buildings.Add(building);

    public void RemoveBuilding(SelectableBuildingAction building)
    {
        _buildings.Remove(building);
        if (_selected == building) _selected = null;
    }

    public void BuildingClicked(SelectableBuildingAction building)
    {
        // Read before the deselection clears _selected; otherwise a second tap would select the
        // building again instead of closing it.
        var wasSelected = building == _selected;
        DeselectActiveBuilding();
        if (wasSelected) return;
        // Has to follow the deselection, which shows all labels again. Going from A to B, A's
        // labels reappear there and are hidden here.
        foreach (var other in _buildings)
            if (other != building) other.HideLabelsInstant();
        _selected = building;
        building.OnSelect();
        _controls.Showcase(new TouchCameraControls.ShowcaseRequest(building.Transform.Position));
    }

    public void DeselectActiveBuilding()
    {
        if (_selected is not { } selected) return;
        // Cleared before the calls below, so that a handler that leads back here returns at once.
        _selected = null;
        _controls.RestoreHeight();
        selected.OnDeselect();
        foreach (var building in _buildings) building.ShowLabelsInstant();
    }

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _clicks.OnClick += OnClick, () => _clicks.OnClick -= OnClick);
        subscriptions.Add(() => _drone.OnFovChange += OnFovChange, () => _drone.OnFovChange -= OnFovChange);
        subscriptions.Add(() => _drone.OnDeactivated += DeselectActiveBuilding, () => _drone.OnDeactivated -= DeselectActiveBuilding);
    }

    private void OnClick(IDroneClickable? target)
    {
        // A hit building has already run its Click when this event comes, so deselecting for it
        // would undo the selection just made.
        if (target is null) DeselectActiveBuilding();
    }

    /// <summary>
    /// The drone raises this during flights and showcase changes too, so those also end a
    /// selection, whatever the value.
    /// </summary>
    private void OnFovChange(float fov) => DeselectActiveBuilding();
}
