using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Quotas;
using GameServer.Features.Rewards;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Store;

[GameData("store")]
internal sealed class StoreData : IGameData
{
    private static readonly string[] ProductTypes = ["Consumable", "NonConsumable", "Subscription", "Virtual", "Free", "WatchAd"];
    private static readonly string[] OfferTypes = ["OneTime", "Reoccurring", "Refreshing", "Pack"];

    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        public List<StoreItem> Items { get; set; } = [];
    }

    public static bool IsOnce(StoreItem item) => item.AdditionalProperties.GetValueOrDefault("offer_type") == "OneTime" || IsKept(item);

    public static bool CostsAdvert(StoreItem item) => item.AdditionalProperties.GetValueOrDefault("product_type") == "WatchAd";

    /// <summary>Owned for good once it is bought.</summary>
    public static bool IsKept(StoreItem item) => item.AdditionalProperties.GetValueOrDefault("product_type") == "NonConsumable";

    public void Check(DataCheck check)
    {
        foreach (var group in Server.Items.GroupBy(i => i.Id).Where(g => g.Count() > 1))
            check.That(false, $"server.items.{group.Key}", "this id is listed twice.");
        foreach (var item in Server.Items)
        {
            var properties = item.AdditionalProperties;
            var where = $"server.items.{item.Id}";
            check.That(ProductTypes.Contains(properties.GetValueOrDefault("product_type")), $"{where}.additional_properties.product_type",
                "there is no such type.");
            check.That(OfferTypes.Contains(properties.GetValueOrDefault("offer_type")), $"{where}.additional_properties.offer_type", "there is no such type.");
            // Product code and offer id are compared with each other elsewhere.
            check.That(item.Cost.Sku == "" || item.Cost.Sku == item.Id, $"{where}.cost.sku", "a product code equals the item's id.");
            check.That(item.Cost.Currencies.Count <= 1, $"{where}.cost.currencies", "only one currency can be paid.");
            foreach (var (currency, amount) in item.Cost.Currencies)
                check.That(check.Data<EconomyData>().Server.Currencies.Contains(currency)
                    && int.TryParse(amount, NumberStyles.None, CultureInfo.InvariantCulture, out _),
                        $"{where}.cost.currencies.{currency}", "this is no price.");
            if (properties.TryGetValue("quota", out var quota))
                check.Known($"{where}.additional_properties.quota", "quota", [quota], check.Data<QuotaData>().Config.Quotas.Keys);
            check.Reward($"{where}.available_rewards", item.AvailableRewards);
        }
    }
}
