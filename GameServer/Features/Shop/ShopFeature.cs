using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Store;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Shop;

namespace GameServer.Features.Shop;

/// <summary>
/// Answers the shop's procedures. Each of them, and each purchase, first applies what the clock has changed. So the ids
/// that a client sends for a refresh or a reset decide nothing: only what is due is renewed.
/// </summary>
internal sealed class ShopFeature(ShopData data, ShopOffers offers, ShopModules modules, ShopCatalogs catalogs) : IFeature, IPurchaseRule
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List<ShopGetRequest, ShopGetResponse>(Rpc.GET, Get);
        procedures.List<string[], ShopGetResponse>(Rpc.MODULE_REFRESH, (call, _) => Get(call, new() { IncludeModule = true }));
        procedures.List<string[], ShopGetResponse>(Rpc.PURCHASE_RESET, (call, _) => Get(call, new() { IncludeOffers = true, IncludePurchaseHistory = true }));
        procedures.Action<string[], ShopGetResponse>(Rpc.OFFER_TRIGGER, (call, ids) =>
        {
            CatchUp(call);
            foreach (var id in ids) offers.Trigger(call, offers.Find(id ?? ""));
            return new ShopGetResponse { Offers = offers.List(call) };
        });
    }

    public void Check(Call call, StoreItem item)
    {
        CatchUp(call);
        modules.Check(call, item);
        offers.Check(call, item);
    }

    public void Bought(Call call, StoreItem item) => offers.Claim(call, item);

    private ShopGetResponse Get(Call call, ShopGetRequest request)
    {
        CatchUp(call);
        return new ShopGetResponse
        {
            ModuleCodex = request.IncludeModuleCodex ? data.Config.Modules : null,
            Modules = request.IncludeModule ? modules.List(call) : null,
            Offers = request.IncludeOffers ? offers.List(call) : null,
            CatalogsCodex = request.IncludeCatalogsCodex ? data.Config.Catalogs : null,
            Catalogs = request.IncludeCatalogs ? catalogs.List(call) : null,
            Purchases = request.IncludePurchaseHistory ? History(call) : null,
        };
    }

    private void CatchUp(Call call)
    {
        offers.CatchUp(call);
        modules.CatchUp(call);
    }

    private static Dictionary<string, ShopPurchaseResponse> History(Call call) => call.State<StoreState>().Purchases.ToDictionary(
        entry => entry.Key,
        entry => new ShopPurchaseResponse
        {
            OfferId = entry.Value.OfferId, Sku = entry.Value.Sku, Currencies = entry.Value.Currencies, PurchasedAt = entry.Value.PurchasedAt,
        });
}
