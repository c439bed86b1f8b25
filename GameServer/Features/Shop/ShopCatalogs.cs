using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Store;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;

namespace GameServer.Features.Shop;

/// <summary>Keeps the experience and the stock of each catalogue.</summary>
internal sealed class ShopCatalogs(ShopData data) : IPurchaseRule
{
    private const int Unlimited = -1;

    public static int RefillPeriod(ShopCatalogCodexResponse catalog) =>
        int.TryParse(catalog.StockRefillSchedule, NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;

    public Dictionary<string, ShopCatalogResponse> List(Call call) => data.Config.Catalogs.ToDictionary(catalog => catalog.Key, catalog =>
    {
        var state = Get(call, catalog.Key);
        return new ShopCatalogResponse
        {
            Experience = state.Experience,
            Offers = catalog.Value.Levels.SelectMany(level => level.Offers).ToDictionary(offer => offer.Key, offer => state.Stock(offer.Key, offer.Value)),
            SecondsTillRefill = (int)(state.RefilledAt + RefillPeriod(catalog.Value) - call.Now),
            RefilledAt = state.RefilledAt,
        };
    });

    public void Check(Call call, StoreItem item)
    {
        foreach (var (state, level) in Listings(call, item))
        {
            if (state.Experience < level.Constraints.Min) throw new Refusal("This offer needs a higher level of the catalogue.");
            if (state.Stock(item.Id, level.Offers[item.Id]) == 0) throw new Refusal("This offer is sold out.");
        }
    }

    public void Bought(Call call, StoreItem item)
    {
        foreach (var (state, level) in Listings(call, item))
        {
            state.Sold[item.Id] = state.Sold.GetValueOrDefault(item.Id) + 1;
            state.Experience += level.Offers[item.Id].Experience;
        }
    }

    /// <summary>Returns the catalogue as it is now: its stock is refilled when a period has passed.</summary>
    public Catalog Get(Call call, string id)
    {
        var catalogs = call.State<ShopCatalogState>().Catalogs;
        if (!catalogs.TryGetValue(id, out var state)) catalogs[id] = state = new Catalog { RefilledAt = call.Now };
        var period = RefillPeriod(data.Config.Catalogs[id]);
        if (call.Now - state.RefilledAt < period) return state;
        state.RefilledAt = call.Now - (call.Now - state.RefilledAt) % period;
        state.Sold.Clear();
        return state;
    }

    private IEnumerable<(Catalog State, ShopCatalogCodexResponse.Level Level)> Listings(Call call, StoreItem item) =>
        from catalog in data.Config.Catalogs
        from level in catalog.Value.Levels
        where level.Offers.ContainsKey(item.Id)
        select (Get(call, catalog.Key), level);

    public sealed class Catalog
    {
        public int Experience { get; set; }
        public long RefilledAt { get; set; }

        /// <summary>How many of each offer were sold since the last refill.</summary>
        public Dictionary<string, int> Sold { get; set; } = [];

        public int Stock(string offerId, ShopCatalogCodexResponse.OfferDetail offer) =>
            offer.Stock == Unlimited ? Unlimited : int.Max(0, offer.Stock - Sold.GetValueOrDefault(offerId));
    }
}

internal sealed class ShopCatalogState : IPlayerState
{
    public static string Name => "shop_catalogs";

    public Dictionary<string, ShopCatalogs.Catalog> Catalogs { get; set; } = [];
}
