using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Shop;

namespace Tarnwick.UIManagement.Popups.BuyCurrency;

public readonly record struct BuyCurrencyPopupContext(IEnumerable<ShopOfferRecord> ShopOfferRecords) : IPopupContext;

// TODO: The popup has neither a layout nor behaviour yet.
public sealed class BuyCurrencyPopup : UIPopup;

public static class BuyCurrencyPopupExt
{
    /// <summary>Shows the offers that sell an item. Nothing happens when there are none or the popup is already open.</summary>
    public static void OfferCurrency(this PopupsManager popups, ShopManager shopManager, ItemId itemId)
    {
        if (popups.TryGetActive<BuyCurrencyPopup>(out _) || !shopManager.TryGetShopOfferRecords(itemId, out var offers)) return;
        popups.Open<BuyCurrencyPopup>(new OpenRequest { Context = new BuyCurrencyPopupContext(offers), SkipQueue = true });
    }
}
