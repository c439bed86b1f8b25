/*
 * Makes a canvas group invisible and lets rays through it while the active screen has a popup
 * open. Starting and every change of screen call Follow, which moves the two subscriptions to that
 * screen's popups, and Refresh then sets the group.
 */
using Engine;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.UIManagement.Components;

/// <summary>Hides what would be drawn over popups, such as a panel of the game canvas, while the active screen has one open.</summary>
public sealed class HideDuringPopups : CanvasComponent
{
    private ScreenManager _screenManager = null!;
    private PopupsManager? _popups;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    public void Construct(ScreenManager screenManager) => _screenManager = screenManager;

    protected override void Starting()
    {
        _screenManager.OnActiveChanged += OnActiveChanged;
        Follow(_screenManager.Active?.Popups);
    }

    protected override void Destroying()
    {
        _screenManager.OnActiveChanged -= OnActiveChanged;
        Follow(null);
    }

    private void OnActiveChanged(ActiveScreenChangeArgs change) => Follow(_screenManager.Active?.Popups);

    /// <summary>
    /// Lets go of the old manager first, so only one drives the group. Null just stops following
    /// and leaves the group as it is.
    /// </summary>
    private void Follow(PopupsManager? popups)
    {
        _popups?.OnOpen -= Refresh;
        _popups?.OnClose -= Refresh;
        _popups = popups;
        if (popups is null) return;
        popups.OnOpen += Refresh;
        popups.OnClose += Refresh;
        // The new screen may already have a popup open, so don't wait for an event.
        Refresh(null);
    }

    private void Refresh(UIPopup? changed) => (canvasGroup.Alpha, canvasGroup.BlocksRays) = _popups!.AnyOpen ? (0, false) : (1, true);
}
