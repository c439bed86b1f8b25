/*
 * Lists the offers of one catalogue as cards, with the store's progress and refill timer. Open
 * looks the catalogue up, primes the progress display and ties Refresh to the catalogue's
 * OnPatched event, so each patch redraws the cards, timer and progress. Cards are kept in a list
 * and reused by position, so a card may show a different offer after a refresh.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Hints;

namespace Tarnwick.UIManagement.Screens.CampaignShop;

/// <summary>The store for campaign coins. It follows its catalogue, which the shop manager reloads after each purchase and refill.</summary>
public sealed class CampaignShopScreen : UIScreen
{
    private readonly List<CampaignShopCard> _cards = [];
    private Container _container = null!;
    private ShopManager _shopManager = null!;
    private ShopCatalogService _catalogService = null!;
    private BreadcrumbService _breadcrumbs = null!;
    private ShopCatalogEntity _catalog = null!;

    [Authored(Required = true)] private ShopCatalogRecord shopCatalogRecord = null!;
    [Authored(Required = true)] private CampaignShopCard cardTemplate = null!;
    [Authored(Required = true)] private RectTransform cardParent = null!;
    [Authored(Required = true)] private CampaignShopProgress progress = null!;
    [Authored(Required = true)] private TimerUI timer = null!;
    [Authored(Required = true)] private Button infoButton = null!;

    public void Construct(Container container, ShopManager shopManager, ShopCatalogService catalogService, BreadcrumbService breadcrumbs) =>
        (_container, _shopManager, _catalogService, _breadcrumbs) = (container, shopManager, catalogService, breadcrumbs);

    [Callable]
    public void OnClickBackButton() => ScreenManager.OpenPrevious(animate: true);

    [Callable]
    public void OnClickInfo() => UIManager.ShowHint(new HintUIRequest(
        _catalog.AdditionalProperties.GetValueOrDefault(ShopCatalogEntity.AdditionalPropertiesKeys.POPUP_TITLE, "Shop Coins"),
        _catalog.AdditionalProperties.GetValueOrDefault(ShopCatalogEntity.AdditionalPropertiesKeys.POPUP_DESCRIPTION, "No description"),
        PreferredWidth: 711, HintType: HintType.Brown, HintPivotType: HintPivotType.Vertical, Button: infoButton));

    protected override void Open()
    {
        base.Open();
        // Looked up anew on each opening. A missing catalogue throws here, before anything is
        // subscribed, and the other methods rely on the field being set.
        _catalog = _catalogService.GetCatalog(shopCatalogRecord.Id) ?? throw new ContentException($"The server has no catalogue {shopCatalogRecord.Id}");
        foreach (var record in OverrideResourcePanelResources) UIManager.UIResourcePanel.HidePlusForResource(record.Id);
        // Goes before the Refresh below, so that levels gained while the screen was closed are
        // taken as the starting point and not celebrated.
        progress.Show(_catalog);
        WhileOpen.Add(() => _catalog.OnPatched += Refresh, () => _catalog.OnPatched -= Refresh);
        Refresh();
    }

    protected override void Close()
    {
        base.Close();
        // Needs the catalogue that Open stored.
        _breadcrumbs.Dismiss(_catalog.BreadcrumbPath);
    }

    private void Refresh()
    {
        // Only offers that have a level in this catalogue are kept. The sort is stable, so offers
        // of equal level stay in the shop manager's order.
        var offers = _shopManager.Offers.Where(offer => _catalog.OfferLevels.ContainsKey(offer.Id)).OrderBy(offer => _catalog.GetOfferLevel(offer.Id));
        foreach (var (index, offer) in offers.Index())
        {
            // Indexes rise by one from zero, so at most one card is missing at each step. With
            // three cards and five offers, cards are created at indexes 3 and 4.
            if (index == _cards.Count) _cards.Add(_container.Instantiate(cardTemplate, cardParent));
            _cards[index].Rebuild(offer, _catalog);
        }
        timer.Timer = _catalog.RefillTimer;
        progress.Refresh();
    }
}
