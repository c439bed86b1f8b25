using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Shop;

namespace Tarnwick.Rewards;

/// <param name="DropChances">Percentages by rarity id.</param>
public sealed record GachaCatalogueItemInfo(IItemEntity ItemEntity, IReadOnlyDictionary<string, float> DropChances);

/// <summary>Works out the chances that the gacha's info popup shows.</summary>
public sealed class GachaCatalogueHelper(RewardService rewardService)
{
    public List<GachaCatalogueItemInfo> GetItemsPerRarityInfo(ShopOfferEntity offer) =>
    [
        .. offer.RewardDefinition.Weighted.SelectMany(entry => entry.Items).Select(item =>
            new GachaCatalogueItemInfo(item.Entity, item.DropChances.ToDictionary(chance => chance.Key.Id, chance => chance.Value * 100))),
    ];

    /// <summary>The star chances are the same for every offer.</summary>
    public IReadOnlyDictionary<Rarity, StarRollConfig.StarChance[]> GetStarsChances() => rewardService.GetConfig().Stars.Equipment;
}
