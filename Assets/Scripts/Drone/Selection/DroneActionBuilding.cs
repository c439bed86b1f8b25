using System.Linq;
using Engine;
using Tarnwick.Interactions.ClickActions;

namespace Tarnwick.Drone;

/// <summary>The clickable part of a building. It runs the authored click actions.</summary>
public sealed class DroneActionBuilding : Component, IDroneClickable
{
    private DroneManager _drone = null!;

    [Authored] private AuthoredEvent onClick = new();

    public void Construct(DroneManager drone) => _drone = drone;

    public void Click()
    {
        // A selecting action has to see the old selection, because a second tap closes it.
        if (!onClick.AuthoredTargets.Any(target => target is SelectableBuildingAction)) _drone.SelectableBuildingManager.DeselectActiveBuilding();
        onClick.Invoke();
    }
}
