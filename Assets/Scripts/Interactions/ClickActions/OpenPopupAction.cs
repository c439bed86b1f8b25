/*
 * Opens the popup of an authored key among the popups of the active screen, then deselects the
 * active building. Execute returns early, and leaves the selection alone, when no screen is active
 * or the popup is already there. If so authored, Starting preloads the asset ahead of the first
 * press.
 */
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Drone;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Interactions.ClickActions;

/// <summary>Opens a popup on the active screen, unless it is already open or waiting there.</summary>
public sealed class OpenPopupAction : Component, IAction
{
    private AssetManager _assetManager = null!;
    private ScreenManager _screenManager = null!;
    private DroneManager _drone = null!;

    [Authored(Required = true)] private AssetKey assetKey = null!;
    [Authored] private bool preloadPopupOnStart;
    [Authored] private bool skipQueue;

    public void Construct(AssetManager assetManager, ScreenManager screenManager, DroneManager drone) =>
        (_assetManager, _screenManager, _drone) = (assetManager, screenManager, drone);

    [Callable]
    public void Execute()
    {
        // Both lookups are needed, because a popup that waits in the queue is not active yet, and
        // a second press could queue it again.
        if (_screenManager.Active?.Popups is not { } popups || popups.TryGetQueued(assetKey, out _) || popups.TryGetActive<UIPopup>(assetKey, out _)) return;
        popups.Open<UIPopup>(assetKey, new OpenRequest { SkipQueue = skipQueue });
        _drone.SelectableBuildingManager.DeselectActiveBuilding();
    }

    protected override void Starting()
    {
        if (preloadPopupOnStart) _assetManager.PreloadAssets<UIPopup>([assetKey]);
    }
}
