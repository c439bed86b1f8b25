/*
 * Shows shop offers, the popup for buying currency and the campaign shop, with the saved game
 * deciding which timed offers run.
 */
using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.BuyCurrency;
using Tarnwick.UIManagement.Popups.ShopOffer;
using Tarnwick.UIManagement.Screens.CampaignShop;

namespace Gallery.Views;

public sealed class OfferViews : ILiveViews
{
    /// <summary>
    /// The view with two offers opens nothing; it only waits until the timed one has appeared on
    /// the gameplay screen.
    /// </summary>
    public IEnumerable<LiveView> Views =>
    [
        new("ShopOfferPopup", () => OpenOffer("offer-starter")),
        new("ShopOfferPopup.timed", () => OpenOffer("offer-timed"), "everything open; offer offer-timed"),
        new("ShopOfferPopup.worker", () => OpenOffer("offer-workshop-2")),
        new("GameplayScreen.offers", () => WaitFor("Offers/offer-timed"), "everything open; offer offer-timed offer-special"),
        new("BuyCurrencyPopup", () => Get<ScreenManager>().Active!.Popups.OfferCurrency(Get<ShopManager>(), new ItemId("cur-ticket"))),
        new("CampaignShopScreen", () => OpenScreen<CampaignShopScreen>(), "everything open; have cur-campaigncoin 35; catalog catalog-campaign 70"),
        new("CampaignShopScreen.info", () => { OpenScreen<CampaignShopScreen>(); Press("Level/Info"); }),
    ];

    /// <summary>
    /// The popup takes the offer itself, so the id has to be one that the service can find.
    /// </summary>
    private static void OpenOffer(string id) => OpenPopup<ShopOfferPopup>(new ShopOfferPopupContext(Get<ShopOfferService>().GetOffer(new ShopOfferId(id))!));
}
