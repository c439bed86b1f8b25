/*
 * Turns a raw store item into a shop offer. Create reads most settings from the item's additional
 * properties, which are strings keyed by name, through local readers that turn missing text into
 * null, zero or a default. Rewards come from the mapper, price items from the item repository and
 * the screen category from the asset database.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Corvane.Utility;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Server.Backend;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Shop;

/// <summary>Makes an offer from a store item. A property that is missing or unreadable gives its zero value.</summary>
public sealed class ShopOfferEntityFactory(AssetManager assetManager, ItemRepository itemRepository, RewardDefinitionMapper rewardMapper)
{
    /// <summary>
    /// The space belongs to the delimiter: "a, b" gives two ids, but "a,b" gives one.
    /// </summary>
    private const string OFFER_PACK_DELIMITER = ", ";

    public ShopOfferEntity Create(StoreItem item)
    {
        var properties = Parse<ShopOfferProperties>("properties");
        var rewards = rewardMapper.Map(item.AvailableRewards);
        // When no category records are found, the offer is still made, only without a screen
        // category.
        assetManager.Database.TryGet<ShopOfferCategoryRecord>(out var categories);
        // Only the first listed price becomes the cost. Guaranteed currencies come before other
        // items, since false sorts before true, and each line grants the lower end of its range: 5
        // to 10 gives 5.
        return new ShopOfferEntity(new ShopOfferId(item.Id))
        {
            OfferName = item.Name,
            Sku = item.Cost.Sku,
            Cost = item.Cost.Currencies.Select(GetCost).FirstOrDefault(),
            ProductType = Parse<ShopProductType>("product_type"),
            OfferType = Parse<ShopOfferType>("offer_type"),
            Appearance = Parse<ShopOfferAppearance>("appearance"),
            Properties = properties,
            Unlocked = properties.HasFlag(ShopOfferProperties.UnlockedAtStart),
            FirstOfferId = OfferId("first_offer_id"),
            NextOfferId = OfferId("next_offer_id"),
            PreviousOfferId = OfferId("previous_offer_id"),
            DailyOfferId = OfferId("daily_offer_id"),
            OfferPacks = [.. Text("offer_pack_ids")?.Split(OFFER_PACK_DELIMITER).Select(id => new ShopOfferId(id)) ?? []],
            Quota = Text("quota"),
            Duration = ParseInt(Text("duration")),
            ScreenCategory = categories?.FirstOrDefault(category => category.Name == item.Category),
            RewardDefinition = rewards,
            Reward = new Reward([.. rewards.Guaranteed.OrderBy(IsNoCurrency).Select(line => new ItemContainer(line.Key, line.Value.Min))]),
        };

        string? Text(string name) => item.AdditionalProperties.GetValueOrDefault(name);
        // Empty text counts as no id, because checks such as SequenceFirstOffer test these links
        // for null.
        ShopOfferId? OfferId(string name) => Text(name) is { Length: > 0 } id ? new ShopOfferId(id) : null;
        // Names must match in case, and comma-separated names combine into flags.
        T Parse<T>(string name) where T : struct, Enum => Enum.TryParse<T>(Text(name), out var value) ? value : default;
    }

    /// <summary>Makes the offer that stands in for a chain which is used up for now.</summary>
    public static ShopOfferEntity CreateClaimedOffer(ShopOfferId id) =>
        new(id) { OfferName = "ShopOffer_Claimed", ProductType = ShopProductType.Free, OfferType = ShopOfferType.Refreshing };

    private static bool IsNoCurrency(KeyValuePair<IItemEntity, IntRange> line) => line.Key is not CurrencyItemEntity;

    /// <summary>
    /// Reads whole numbers alike in every culture: "3600" gives 3600, while "2.5", null or an
    /// overflow gives 0.
    /// </summary>
    private static int ParseInt(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private ItemContainer GetCost(KeyValuePair<string, string> price) => new(itemRepository.Get<IItemEntity>(new ItemId(price.Key)), ParseInt(price.Value));
}
