/*
 * Fills a shop card with a bundle, its single packs and its daily chest. Construct must supply the
 * services before Initialize, which stores the screen and the bundle, sets up the chest and ends
 * in Refresh. Refresh works out what can be bought from the bundle and its packs, and runs again
 * after a purchase of the bundle or of a single pack. Spawned packs stay in a list for reuse.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Shows a bundle with its single packs and its daily chest. The bundle is for sale only while all of its packs are.</summary>
public sealed class ShopCardPackPlaceholder : CanvasComponent
{
    private readonly List<ShopSeparatePack> _packs = [];
    private ShopManager _shopManager = null!;
    private ShopOfferService _offerService = null!;
    private UIFactory _uiFactory = null!;
    private ShopScreen _screen = null!;

    [Authored(Required = true)] private ShopSeparatePack packTemplate = null!;
    [Authored(Required = true)] private RectTransform packParent = null!;
    [Authored(Required = true)] private ShopDailyChest dailyChest = null!;
    [Authored(Required = true)] private DynamicButton purchaseButton = null!;
    [Authored(Required = true)] private Label priceLabel = null!;
    [Authored(Required = true)] private Label oldPriceLabel = null!;
    [Authored(Required = true)] private ParticleSystem boughtAllFeedbackFx = null!;

    public ShopOfferEntity? OfferEntity { get; private set; }

    public void Construct(ShopManager shopManager, ShopOfferService offerService, UIFactory uiFactory) =>
        (_shopManager, _offerService, _uiFactory) = (shopManager, offerService, uiFactory);

    public void Initialize(ShopScreen screen, ShopOfferEntity offer)
    {
        // Both the pack type and a daily offer are needed. Otherwise the card logs the error and
        // keeps the state it had.
        if (offer is not { OfferType: ShopOfferType.Pack, DailyOfferId: { } dailyId })
        {
            Log.Error($"{offer.Id.Value} - Offer type is not Pack!", this);
            return;
        }
        (_screen, OfferEntity) = (screen, offer);
        Object.SetActive(true);
        dailyChest.Initialize(screen, _offerService.GetOffer(dailyId)!);
        Refresh();
    }

    public void Unload()
    {
        // Refresh returns early on null, so a pack that still reports a purchase can't redraw an
        // unloaded card.
        OfferEntity = null;
        Object.SetActive(false);
    }

    [Callable]
    public void OnClick() => _screen.OnCardClicked(new ShopPurchaseRequest(OfferEntity!, purchaseButton.RectTransform, () =>
    {
        boughtAllFeedbackFx.Play();
        Refresh();
    }));

    private void Refresh()
    {
        if (OfferEntity is not { } bundle) return;
        // Offers that the service doesn't know are dropped, so this list can be shorter than
        // OfferPacks.
        var offers = bundle.OfferPacks.Select(_offerService.GetOffer).OfType<ShopOfferEntity>().ToList();
        while (_packs.Count < offers.Count) AddPack();
        foreach (var (index, pack) in _packs.Index())
        {
            // Spare packs are hidden, not removed: with three spawned and two offers, index 2 is
            // switched off and not initialized.
            pack.Object.SetActive(index < offers.Count);
            if (index < offers.Count) pack.Initialize(_screen, offers[index]);
        }

        var buyable = !bundle.Claimed && !offers.Exists(offer => offer.Claimed);
        purchaseButton.SetType(buyable ? ButtonType.Yellow : ButtonType.Disabled);
        purchaseButton.Interactable = buyable;
        purchaseButton.Subject = bundle;
        priceLabel.Text = bundle.Claimed ? "CLAIMED" : _shopManager.GetPrice(bundle.Id);
        // One pack without a cost hides the old price, because the sum would leave it out.
        oldPriceLabel.Object.SetActive(buyable && offers.TrueForAll(offer => offer.Cost is not null));
        oldPriceLabel.Text = $"{offers.Sum(offer => offer.Cost?.Amount)}";
    }

    private void AddPack()
    {
        var pack = _uiFactory.Spawn(packTemplate, packParent);
        // Subscribed once at spawning, since the pack is reused by later refreshes.
        pack.OnBought += Refresh;
        _packs.Add(pack);
    }
}
