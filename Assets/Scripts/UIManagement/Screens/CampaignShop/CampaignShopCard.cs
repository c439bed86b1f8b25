/*
 * Fills one offer card from a shop offer and its catalogue, and keeps its price button in step
 * with the player's coins. Rebuild derives the lock and stock state, sets the visuals from it and
 * ends in ShowPrice. The first Rebuild also subscribes to the item that the offer costs, so later
 * coin changes run ShowPrice alone. Construct has to supply the inventory before that, because
 * ShowPrice reads it.
 */
using System.Collections.Generic;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Shop;
using Tarnwick.Shop.UI;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Screens.CampaignShop;

/// <summary>One offer of the campaign store. It is buyable, locked behind a store level, or out of stock.</summary>
public sealed class CampaignShopCard : CanvasComponent
{
    private const int UNLIMITED_STOCK = -1;
    private const float UnavailableOpacity = 0.3f;

    private Inventory _inventory = null!;

    [Authored(Required = true)] private ItemElement itemElement = null!;
    [Authored(Required = true)] private Label itemTitle = null!;
    [Authored(Required = true)] private Label itemStock = null!;
    [Authored(Required = true)] private Label unavailableLabel = null!;
    [Authored(Required = true)] private SceneObject popularRibbon = null!;
    [Authored(Required = true)] private SceneObject buyPanel = null!;
    [Authored(Required = true)] private OfferBuyButton buyButton = null!;

    public ShopOfferEntity ShopOfferEntity { get; private set; } = null!;

    public void Construct(Inventory inventory) => _inventory = inventory;

    public void Rebuild(ShopOfferEntity offer, ShopCatalogEntity catalog)
    {
        var (item, amount) = offer.RewardDefinition.TotalItems.First();
        // Offer levels count from one below the store level they need: an offer at level 2 needs
        // store level 3, so it is locked at 2 and open at 3. An offer without a stock entry gets
        // the default, which counts as out of stock.
        var (requiredLevel, stock) = (catalog.GetOfferLevel(offer.Id) + 1, catalog.OffersStock.GetValueOrDefault(offer.Id));
        var locked = requiredLevel > catalog.Level;
        var buyable = !locked && stock is UNLIMITED_STOCK or > 0;
        // Must run before the assignment below. The property is null only until the first rebuild,
        // and this keeps repeated rebuilds from stacking handlers.
        if (ShopOfferEntity is null) FollowWallet(offer);
        ShopOfferEntity = offer;
        Object.Name = offer.Id;
        itemElement.ItemContainer = new ItemContainer(item, amount.Min);
        itemElement.Get<OpacityModule>().SetOpacity(buyable ? 1 : UnavailableOpacity);
        itemTitle.Text = item.Name;
        itemStock.Text = stock == UNLIMITED_STOCK ? "" : $"Stock: {stock}";
        popularRibbon.SetActive(!locked && catalog.OfferPopular(offer.Id));
        buyPanel.SetActive(buyable);
        unavailableLabel.Object.SetActive(!buyable);
        unavailableLabel.Text = locked ? $"<color=#FFFFFF99>Store LVL{requiredLevel} Required" : "<color=#FF7F7F>Out of Stock";
        ShowPrice();
    }

    private void FollowWallet(ShopOfferEntity offer)
    {
        if (offer.Cost?.Item is { } coins) new Subscriptions(this).Add(() => coins.OnUpdate += OnCoinsChanged, () => coins.OnUpdate -= OnCoinsChanged);
    }

    private void OnCoinsChanged(IItemEntity coins) => ShowPrice();

    /// <summary>
    /// An offer without a cost counts as affordable.
    /// </summary>
    private void ShowPrice() =>
        buyButton.Show(ShopOfferEntity, ShopOfferEntity.Cost is not { } cost || _inventory.Enough(cost) ? ButtonType.Yellow : ButtonType.Disabled);
}
