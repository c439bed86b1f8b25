using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.UIManagement;

namespace Tarnwick.Interactions.ClickActions;

// TODO: The building that is selected in the drone view is not deselected yet.
/// <summary>Opens a screen, and loads it first when that is needed.</summary>
public sealed class OpenScreenAction : Component, IAction
{
    private ScreenManager _screenManager = null!;

    [Authored(Required = true)] private AssetKey screenKey = null!;

    public void Construct(ScreenManager screenManager) => _screenManager = screenManager;

    [Callable]
    public void Execute() => _screenManager.LoadAndOpen(screenKey);
}
