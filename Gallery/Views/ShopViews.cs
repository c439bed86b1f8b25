/*
 * Lists views of the shop screen, each scrolled to one module, with the setup text deciding which
 * offers are present or already bought. Every entry goes through OpenAt, whose three steps depend
 * on their order.
 */
using System.Collections.Generic;
using Tarnwick.UIManagement.Screens;

namespace Gallery.Views;

public sealed class ShopViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("ShopScreen.special", () => OpenAt("Module_SpecialOffers"), "everything open; offer offer-starter offer-silent offer-special"),
        new("ShopScreen.bank", () => OpenAt("Module_ResourceOffersGold")),
        new("ShopScreen.daily", () => OpenAt("Module_DailyOffers")),
        new("ShopScreen.goods", () => OpenAt("Module_ResourceOffersGoods")),
        new("ShopScreen.claimed", () => OpenAt("Module_DailyOffers"), "everything open; bought offer-day-1 offer-free-1 offer-free-2 offer-deal-1"),
        new("ShopScreen.bought", () => OpenAt("Module_BundleOffers"), "everything open; bought offer-daily-chest offer-pack-tools"),
    ];

    /// <summary>The modules that wait for a business are shown too.</summary>
    private static void OpenAt(string moduleName)
    {
        // Unlocking comes before opening, so that the screen opens with the module there to scroll
        // to.
        Get<Tarnwick.Shop.ShopManager>().DebugUnlockModules();
        OpenScreen<ShopScreen>();
        // The name must be that of a module on the screen just opened.
        Find<ShopScreen>().ScrollToModule(moduleName);
    }
}
