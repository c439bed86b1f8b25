/*
 * Opens a catalogue for one shop offer: the helper supplies the items and star chances, and each
 * authored collection gets the part for its own rarity. Closing gives the cells of the collections
 * back.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Rewards;
using Tarnwick.Shop;

namespace Tarnwick.UIManagement.Popups.GachaCatalogueInfo;

public readonly record struct GachaCatalogueInfoPopupContext(ShopOfferEntity ShopOfferEntity) : IPopupContext;

/// <summary>Lists what a gacha can give, with one collection for each rarity.</summary>
public sealed class GachaCatalogueInfoPopup : UIPopup
{
    private ShopOfferEntity _offer = null!;
    private GachaCatalogueHelper _helper = null!;

    [Authored(Required = true)] private GachaCatalogueCollection[] rarityCatalogues = [];

    public void Construct(GachaCatalogueInfoPopupContext context, GachaCatalogueHelper helper) => (_offer, _helper) = (context.ShopOfferEntity, helper);

    protected override void Open()
    {
        base.Open();
        var (items, stars) = (_helper.GetItemsPerRarityInfo(_offer), _helper.GetStarsChances());
        // An item with chances in two rarities appears in both collections. A rarity without star
        // chances gets an empty array, which its table shows as 0.0%.
        foreach (var collection in rarityCatalogues)
            collection.Setup(items.FindAll(item => item.DropChances.ContainsKey(collection.Rarity.Id)), stars.GetValueOrDefault(collection.Rarity) ?? []);
    }

    protected override void Closed()
    {
        foreach (var collection in rarityCatalogues) collection.ClearItems();
        base.Closed();
    }
}
