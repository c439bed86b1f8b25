using Engine;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Interactions.ClickActions;

/// <summary>Opens the shop at a module. It does nothing while the shop is locked, or behind a popup of the shop.</summary>
public sealed class ShopScrollToModuleAction : Component, IAction
{
    private ShopManager _shopManager = null!;
    private ScreenManager _screenManager = null!;

    [Authored] private ShopModuleRecord? moduleRecord;

    public void Construct(ShopManager shopManager, ScreenManager screenManager) => (_shopManager, _screenManager) = (shopManager, screenManager);

    [Callable]
    public void Execute() => Execute(moduleRecord is null ? null : new ShopModule(moduleRecord.Name));

    public void Execute(ShopModule? module)
    {
        if (module is null || !_shopManager.Unlocked || !_screenManager.TryGet<ShopScreen>(out var shop)) return;
        if (!shop.ScreenOpened) _screenManager.Open<ShopScreen>(animate: true, onOpen: opened => opened.ScrollTo(module));
        else if (!shop.Popups.AnyOpen) shop.ScrollTo(module);
    }
}
