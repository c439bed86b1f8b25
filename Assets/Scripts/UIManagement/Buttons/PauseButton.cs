/*
 * Lifts the button's canvas above each business popup that opens and ends the override once the
 * last one closes, driven by the popup events of the gameplay screen. Construct must run before
 * Starting, which reads that screen.
 */
using System.Linq;
using Engine;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Stays within reach above the popups of a business, behind which the game goes on.</summary>
public sealed class PauseButton : DynamicButton
{
    private GameplayScreen _gameplayScreen = null!;
    private PopupsManager? _popups;

    [Authored(Required = true)] private Canvas canvas = null!;

    public void Construct(GameplayScreen gameplayScreen) => _gameplayScreen = gameplayScreen;

    protected override void Starting()
    {
        _popups = _gameplayScreen.Popups;
        _popups.OnOpen += Rise;
        _popups.OnClose += Sink;
    }

    protected override void Destroying()
    {
        // Without Starting there was no subscription to take back.
        if (_popups is null) return;
        _popups.OnOpen -= Rise;
        _popups.OnClose -= Sink;
    }

    private void Rise(UIPopup popup)
    {
        if (popup is BusinessPopup) (canvas.OverrideSorting, canvas.SortingOrder) = (true, popup.SortingOrder + 1);
    }

    private void Sink(UIPopup popup)
    {
        // The closing popup is left out of the count, so it doesn't matter whether Active still
        // lists it.
        if (popup is BusinessPopup && !_popups!.Active.Any(other => other is BusinessPopup && other != popup)) canvas.OverrideSorting = false;
    }
}
