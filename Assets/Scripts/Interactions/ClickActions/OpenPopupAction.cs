using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Interactions.ClickActions;

// TODO: The popup can't be preloaded, and the building that is selected in the drone view is not deselected yet.
/// <summary>Opens a popup on the active screen, unless it is already open or waiting there.</summary>
public sealed class OpenPopupAction : Component, IAction
{
    private ScreenManager _screenManager = null!;

    [Authored(Required = true)] private AssetKey assetKey = null!;
    [Authored] private bool skipQueue;

    public void Construct(ScreenManager screenManager) => _screenManager = screenManager;

    [Callable]
    public void Execute()
    {
        if (_screenManager.Active?.Popups is not { } popups || popups.TryGetQueued(assetKey, out _) || popups.TryGetActive<UIPopup>(assetKey, out _)) return;
        popups.Open<UIPopup>(assetKey, new OpenRequest { SkipQueue = skipQueue });
    }
}
