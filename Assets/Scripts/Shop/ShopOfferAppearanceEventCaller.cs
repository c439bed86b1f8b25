/*
 * Triggers one authored offer through the shop manager, at once if a gameplay or overview screen
 * is active, otherwise from a one-time subscription that waits for such a screen to open.
 */
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Shop;

/// <summary>Lets a step of the story trigger an offer. The offer waits until the player is in the street or the overview.</summary>
public sealed class ShopOfferAppearanceEventCaller : Component
{
    private ShopManager _shopManager = null!;
    private ScreenManager _screenManager = null!;

    [Authored(Required = true)] private ShopOfferRecord shopOffer = null!;

    public void Construct(ShopManager shopManager, ScreenManager screenManager) => (_shopManager, _screenManager) = (shopManager, screenManager);

    [Callable]
    public void Trigger()
    {
        // Removing the handler first keeps repeated calls from stacking up, so two early calls
        // still trigger the offer once.
        _screenManager.OnActiveChanged -= OnActiveChanged;
        if (_screenManager.Active is GameplayScreen or OverviewScreen) _shopManager.Trigger(shopOffer.Id);
        else _screenManager.OnActiveChanged += OnActiveChanged;
    }

    /// <summary>
    /// The screen manager is still null if destruction comes before Construct.
    /// </summary>
    protected override void Destroying() => _screenManager?.OnActiveChanged -= OnActiveChanged;

    private void OnActiveChanged(ActiveScreenChangeArgs change)
    {
        if (change.Opened is not (GameplayScreen or OverviewScreen)) return;
        _screenManager.OnActiveChanged -= OnActiveChanged;
        _shopManager.Trigger(shopOffer.Id);
    }
}
