using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Objectives;
using GameServer.Features.Store;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;

namespace GameServer.Features.Shop;

/// <summary>Groups the store's items into the shop's modules and catalogues.</summary>
[GameData("shop")]
internal sealed class ShopData : IGameData
{
    private static readonly string[] ModuleTypes = ["Default", "Sequential", "Random", "Pack"];
    private static readonly string[] Appearances = ["Always", "Silent", "Popup", "Timed", "Special", "OnDemand", "Chained"];

    public ConfigPart Config { get; set; } = new();

    public sealed class ConfigPart
    {
        public Dictionary<string, ShopModuleDefinitionResponse> Modules { get; set; } = [];
        public Dictionary<string, ShopCatalogCodexResponse> Catalogs { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        var items = check.Data<StoreData>().Server.Items.DistinctBy(item => item.Id).ToDictionary(item => item.Id);
        foreach (var item in items.Values) CheckOffer(check, item, items);
        foreach (var (id, module) in Config.Modules)
        {
            var where = $"config.modules.{id}";
            check.That(ModuleTypes.Contains(module.Type), $"{where}.type", "there is no such type.");
            check.Known($"{where}.offers", "store item", module.Offers, items.Keys);
            check.That(!ShopModules.DrawsCards(module) || (module.CardCount > 0 && module.CardCount <= module.Offers.Length), $"{where}.card_count",
                "it must lie between 1 and the number of offers.");
        }
        foreach (var (id, catalog) in Config.Catalogs)
        {
            var where = $"config.catalogs.{id}";
            var offers = catalog.Levels.SelectMany(level => level.Offers.Keys).ToList();
            check.That(ShopCatalogs.RefillPeriod(catalog) > 0, $"{where}.stock_refill_schedule", "it must be a number of seconds.");
            check.That(catalog.Levels is [{ Constraints.Min: 0 }, ..], $"{where}.levels", "the first level must start at 0.");
            check.That(offers.Distinct().Count() == offers.Count, $"{where}.levels", "an offer is listed by two levels.");
            check.Known($"{where}.levels", "store item", offers, items.Keys);
        }
    }

    private static void CheckOffer(DataCheck check, StoreItem item, Dictionary<string, StoreItem> items)
    {
        var where = $"store item {item.Id}";
        check.That(Appearances.Contains(item.Appearance), where, "there is no such appearance.");
        check.Known(where, "store item", new[] { item.FirstId, item.NextId, item.PreviousId, item.DailyId }.OfType<string>().Concat(item.PackIds), items.Keys);
        if (item.Objective is { } objective) check.Known(where, "objective", [objective], check.Data<ObjectiveData>().Ids);
        check.That(item.OfferType != "Pack" || item.DailyId != null, where, "a pack offer must name a daily offer.");
        check.That(item.NextId is not { } next || items.GetValueOrDefault(next)?.PreviousId == item.Id, where, "its next offer doesn't link back to it.");
        check.That(item.PreviousId is not { } previous || items.GetValueOrDefault(previous)?.NextId == item.Id, where,
            "its previous offer doesn't link to it.");
    }
}
