/*
 * Hands an authored screen key to the screen manager and then deselects the active building. It
 * makes no check of its own, so a press while the screen is already open reaches LoadAndOpen
 * again.
 */
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Drone;
using Tarnwick.UIManagement;

namespace Tarnwick.Interactions.ClickActions;

/// <summary>Opens a screen, and loads it first when that is needed.</summary>
public sealed class OpenScreenAction : Component, IAction
{
    private ScreenManager _screenManager = null!;
    private DroneManager _drone = null!;

    [Authored(Required = true)] private AssetKey screenKey = null!;

    public void Construct(ScreenManager screenManager, DroneManager drone) => (_screenManager, _drone) = (screenManager, drone);

    [Callable]
    public void Execute()
    {
        _screenManager.LoadAndOpen(screenKey);
        _drone.SelectableBuildingManager.DeselectActiveBuilding();
    }
}
