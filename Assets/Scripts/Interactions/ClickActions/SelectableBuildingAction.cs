/*
 * Makes a building selectable in the drone's view. A press is only reported to the manager;
 * Selected and the authored events change in OnSelect and OnDeselect. The building is registered
 * from Starting until Destroying.
 */
using Engine;
using Tarnwick.Drone;
using Tarnwick.Drone.UI;

namespace Tarnwick.Interactions.ClickActions;

/// <summary>Selects its building in the drone's view. The camera centres on this object, so place it on the ground.</summary>
public sealed class SelectableBuildingAction : Component, IAction
{
    private DroneManager _drone = null!;

    [Authored(Required = true)] private DroneSelectableBuildingUI selectableUI = null!;
    [Authored] private AuthoredEvent onActivate = new();
    [Authored] private AuthoredEvent onDeactivate = new();

    public bool Selected { get; private set; }

    public void Construct(DroneManager drone) => _drone = drone;

    [Callable]
    public void Execute() => _drone.SelectableBuildingManager.BuildingClicked(this);

    public void OnSelect()
    {
        // A refusal leaves Selected as it was and raises no event, so a caller has to read
        // Selected to learn the outcome.
        if (!selectableUI.SelectionAllowed()) return;
        Selected = true;
        onActivate.Invoke();
        selectableUI.OnSelected();
    }

    public void OnDeselect()
    {
        Selected = false;
        onDeactivate.Invoke();
    }

    public void HideLabelsInstant() => selectableUI.HideLabelsInstant();

    public void ShowLabelsInstant() => selectableUI.ShowLabelsInstant();

    protected override void Starting()
    {
        _drone.SelectableBuildingManager.RegisterBuilding(this);
        // Puts the authored listeners into the unselected state at the start, so they have to cope
        // with a deactivation that no activation came before.
        OnDeselect();
    }

    protected override void Destroying() => _drone.SelectableBuildingManager.RemoveBuilding(this);
}
