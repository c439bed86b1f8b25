using System;
using GameServer.Features.Store;
using GameServer.SavedGames;

namespace GameServer.Features.Shop;

/// <summary>Offers and catalogues in saved games.</summary>
internal sealed class ShopLines(ShopData data, ShopOffers offers, ShopCatalogs catalogs) : ISavedGameLines
{
    public void Register(SavedGame game)
    {
        game.Add("offer ID...", (call, line) => line.Ids(offers.Ids).ForEach(id => offers.Trigger(call, offers.Find(id))));
        game.Add("bought ID...", (call, line) => line.Ids(offers.Ids).ForEach(id =>
        {
            offers.Claim(call, offers.Find(id));
            call.State<StoreState>().Purchases[Guid.NewGuid().ToString("N")] = new Purchase { OfferId = id, PurchasedAt = call.Now };
        }));
        game.Add("catalog ID EXPERIENCE", (call, line) => catalogs.Get(call, line.Id(data.Config.Catalogs.Keys)).Experience = line.Number());
    }
}
