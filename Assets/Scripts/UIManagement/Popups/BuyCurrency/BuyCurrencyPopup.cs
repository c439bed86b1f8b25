using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Shop;

namespace Tarnwick.UIManagement.Popups.BuyCurrency;

public readonly record struct BuyCurrencyPopupContext(IEnumerable<ShopOfferRecord> ShopOfferRecords) : IPopupContext;

/// <summary>Sells one currency for another. While it is open, the counters show only what is spent and what is gained.</summary>
public sealed class BuyCurrencyPopup : UIPopup
{
    private IEnumerable<ShopOfferRecord> _records = [];
    private UIResourcePanel _counters = null!;
    private ShopOfferService _offerService = null!;
    private Container _container = null!;

    [Authored(Required = true)] private BuyCurrencyPanel panelTemplate = null!;
    [Authored(Required = true)] private RectTransform panelParent = null!;

    public void Construct(BuyCurrencyPopupContext context, UIManager uiManager, ShopOfferService offerService, Container container) =>
        (_records, _counters, _offerService, _container) = (context.ShopOfferRecords, uiManager.UIResourcePanel, offerService, container);

    protected override void Open()
    {
        base.Open();
        var offers = _records.Select(record => _offerService.GetOffer(new ShopOfferId(record.Id))).OfType<ShopOfferEntity>().ToList();
        foreach (var offer in offers) _container.Instantiate(panelTemplate, panelParent).Rebuild(offer);
        var lines = offers.SelectMany(offer => offer.Reward.Items.Prepend(offer.Cost));
        IItemEntity[] traded = [.. lines.Select(line => line?.Item).OfType<IItemEntity>().Distinct()];
        ShowCounters();
        // The screen puts its own back after a look into the shop.
        WhileOpen.Add(() => Screen.OnOpenPersistent += ShowCounters, () => Screen.OnOpenPersistent -= ShowCounters);

        void ShowCounters() => _counters.ShowOnly(traded);
    }

    protected override void Close()
    {
        base.Close();
        Screen.ShowCounters();
    }
}

public static class BuyCurrencyPopupExt
{
    /// <summary>Shows the offers that sell an item. Nothing happens when there are none or the popup is already open.</summary>
    public static void OfferCurrency(this PopupsManager popups, ShopManager shopManager, ItemId itemId)
    {
        if (popups.TryGetActive<BuyCurrencyPopup>(out _) || !shopManager.TryGetShopOfferRecords(itemId, out var offers)) return;
        popups.Open<BuyCurrencyPopup>(new OpenRequest { Context = new BuyCurrencyPopupContext(offers), SkipQueue = true });
    }
}
