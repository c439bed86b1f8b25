using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using GameServer.Core;
using GameServer.Features.Economy;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Store;

/// <summary>Sells what the store lists, for game currency or against the receipt of a payment.</summary>
internal sealed class StoreFeature(StoreData data, Wallet wallet, Rewards.Rewards rewards, IEnumerable<IPurchaseRule> rules) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List(BackendRpcConstants.ListStoreItems, _ => new StoreItemsResponse { Items = data.Server.Items });
        procedures.Action<PurchaseRequest, PurchaseResponse>(BackendRpcConstants.Purchase,
            (call, request) => new PurchaseResponse { Reward = Buy(call, request) });
        procedures.Action<PurchaseIntentRequest>(BackendRpcConstants.PurchaseIntent, (call, request) =>
        {
            var item = Find(request.Id);
            if (item.Cost.Sku != request.Sku) throw ServerError.BadInput("This item is not sold under that product code.");
            CheckForSale(call, item);
            if (item.Cost.Sku != "") call.State<StoreState>().Intent = item.Id;
            else if (StoreData.CostsAdvert(item)) call.State<StoreState>().Advert = item.Id;
        });
    }

    private StoreItem Find(string id) => data.Server.Items.FirstOrDefault(i => i.Id == id) ?? throw ServerError.BadInput("There is no such item in the store.");

    private RewardPayload Buy(Call call, PurchaseRequest request)
    {
        var item = Find(request.Id);
        var state = call.State<StoreState>();
        if (item.Cost.Sku != "") Redeem(call, state, item, request.Receipt);
        // The player has paid while the item was for sale, so he gets it, however late the payment arrives.
        if (item.Cost.Sku != "" && state.Intent == item.Id) state.Intent = "";
        else CheckForSale(call, item);
        if (state.Advert == item.Id) state.Advert = "";

        var prices = item.Cost.Currencies.ToDictionary(price => price.Key, price => long.Parse(price.Value, NumberStyles.None, CultureInfo.InvariantCulture));
        foreach (var (currency, amount) in prices) wallet.Take(call, currency, amount);
        var reward = rewards.Roll(call, item.AvailableRewards, item.AdditionalProperties.GetValueOrDefault(Rewards.Pity.Property));
        state.Record(new Purchase { OfferId = item.Id, Sku = item.Cost.Sku, Currencies = prices, PurchasedAt = call.Now });
        foreach (var rule in rules) rule.Bought(call, item);
        return reward;
    }

    /// <summary>The store keeps reporting a payment until it hears that the goods are "taken", so a refusal would come back at every start.</summary>
    private void CheckForSale(Call call, StoreItem item)
    {
        if (StoreData.IsOnce(item) && call.State<StoreState>().Purchases.Values.Any(purchase => purchase.OfferId == item.Id))
            throw item.Cost.Sku != "" ? ServerError.Taken("The player owns this already.") : new Refusal("This can be bought only once.");
        foreach (var rule in rules) rule.Check(call, item);
    }

    /// <summary>A receipt counts once.</summary>
    private static void Redeem(Call call, StoreState state, StoreItem item, string? receipt)
    {
        if (string.IsNullOrEmpty(receipt))
        {
            if (call.Developer) return;
            throw ServerError.BadInput("A receipt is missing.");
        }
        if (!TestReceipt.PaysFor(receipt, item.Cost.Sku)) throw ServerError.BadInput("This is no receipt of the test store for this item.");
        var mark = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(receipt)));
        if (!state.Receipts.Add(mark)) throw ServerError.Taken("This receipt was redeemed before.");
    }
}

internal sealed class StoreState : IPlayerState
{
    public static string Name => "store";

    /// <summary>By purchase id.</summary>
    public Dictionary<string, Purchase> Purchases { get; set; } = [];

    /// <summary>The item that the player is paying for. It was for sale when he began.</summary>
    public string Intent { get; set; } = "";

    /// <summary>
    /// The item for which the player is watching an advert. It was on show when he began, and it stays so for him until he has it or
    /// begins another. Everything else that could speak against it is checked again at the end.
    /// </summary>
    public string Advert { get; set; } = "";

    /// <summary>Hashes of redeemed receipts.</summary>
    public HashSet<string> Receipts { get; set; } = [];

    /// <summary>Replaces the item's earlier purchase, because nobody asks how often something was bought, only whether.</summary>
    public void Record(Purchase purchase)
    {
        foreach (var (earlier, _) in Purchases.Where(known => known.Value.OfferId == purchase.OfferId).ToList()) Purchases.Remove(earlier);
        Purchases.Add(Guid.NewGuid().ToString("N"), purchase);
    }
}

internal sealed class Purchase
{
    public string OfferId { get; set; } = "";
    public string Sku { get; set; } = "";
    public Dictionary<string, long> Currencies { get; set; } = [];
    public long PurchasedAt { get; set; }
}
