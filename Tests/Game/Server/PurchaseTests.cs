/*
 * Tests a purchase from the first request through payment to the goods. Open loads the economy
 * through the relay, with an altered offer list if wanted, and puts a StorePurchasingSystem on top
 * of it. The store is either TestStore or SlowStore, where a payment happens only when the test
 * calls Pay or Decline. Tests play a failing server through Relay.Rule, which Open sets as well,
 * so a test has to set its own rule after Open.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Purchases;
using Tarnwick.Server.Purchases.Store;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Transport;

namespace Tarnwick.Tests.Server;

public sealed class PurchaseTests : LinkTest
{
    /// <summary>
    /// Has no working collaborators; its purchase history is fed in directly through Update.
    /// </summary>
    private readonly ShopSystem _shop = new(null!, null!, null!, default);
    private readonly SlowStore _store = new();

    [Fact]
    public void ABuyerHearsOnlyOfTheirOwnProductAndHasTheirOwnFiveMinutes()
    {
        var purchasing = Open(_store);
        var replaced = purchasing.BuyProductByIdAsync("offer-starter");
        RunUntil(() => _store.Asked.Contains("offer-starter"), "the store to be asked", seconds: 0);
        // Four frames of 60 seconds each, so the first request has used four of its five minutes
        // when the second one starts.
        Frames(4, seconds: 60);
        var purchase = purchasing.BuyProductByIdAsync("offer-gold-1");
        RunUntil(() => _store.Asked.Contains("offer-gold-1"), "the store to be asked", seconds: 0);
        // Neither a refusal of some other product nor the late payment for the first one may end
        // the pending purchase, but that payment must still be confirmed to the store.
        _store.Decline("offer-special");
        _store.Pay("offer-starter");
        Frames(4, seconds: 60);
        RunUntil(() => _store.Confirmed.Contains("offer-starter"), "the other payment", seconds: 0);
        // By now eight minutes have passed since the first request but only four since the second.
        // A time limit shared by both would have ended the second one too.
        Assert.Equal((true, false), (replaced.IsCanceled, purchase.IsCompleted));

        _store.Pay("offer-gold-1");
        RunUntil(() => purchase.IsCompleted, "the goods", seconds: 0);
        Assert.Equal("50", purchase.Result.Acknowledgement!.Value.Currencies["cur-goldcoin"]);

        SkipTime(TimeSpan.FromDays(1));
        var forgotten = purchasing.BuyProductByIdAsync("offer-gold-1");
        // Six minutes without a payment are past the limit of five, so the purchase is cancelled
        // and exactly one error is logged.
        Frames(6, seconds: 60);
        Assert.True(forgotten.IsCanceled);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void ForASharedProductNothingIsPaidBeforeTheServerKnowsWhichItemIsMeant()
    {
        // Gives offer-timed the store product of offer-gold-1. A payment for that product alone no
        // longer tells which of the two items was bought.
        var purchasing = Open(_store, list => list.Replace("\"sku\":\"offer-timed\"", "\"sku\":\"offer-gold-1\""));
        Assert.DoesNotContain(_store.Products, product => product.Definition.Id == "offer-timed");
        // The server fails with 500, so the purchase has to end before the store is asked for
        // money.
        Relay.Rule = _ => Relay.Answer(500);
        Assert.Throws<ApiResponseException>(() => Wait(purchasing.BuyProductByIdAsync("offer-timed")));
        Assert.Empty(_store.Asked);

        Relay.Rule = _ => Relay.Answer(200, "{}");
        // The task is left open because SlowStore doesn't pay by itself. What counts is that the
        // server is told both id and sku, while the store is asked for the shared product.
        _ = purchasing.BuyProductByIdAsync("offer-timed");
        RunUntil(() => _store.Asked.Count > 0, "the store to be asked");
        Assert.Equal(["offer-gold-1"], _store.Asked);
        Assert.Equal("""{"id":"offer-timed","sku":"offer-gold-1"}""", Relay.Seen.Last().Body);
    }

    [Fact]
    public void WhatThePlayerOwnsForGoodIsReportedAsOwned()
    {
        var purchasing = Open(new TestStore());
        Assert.False(Wait(purchasing.BuyProductByIdAsync("offer-no-ads")).Owned);
        // First only the server knows, then the shop's history too.
        Assert.True(Wait(purchasing.BuyProductByIdAsync("offer-no-ads")).Owned);
        _shop.Update(new() { Purchases = new Dictionary<string, ShopPurchaseResponse> { ["1"] = new() { OfferId = "offer-no-ads" } } });
        var known = purchasing.BuyProductByIdAsync("offer-no-ads");
        // No frame runs between the call and this check, so the answer has to come from the
        // history at once, without a wait for store or server.
        Assert.True(known.IsCompletedSuccessfully && known.Result.Owned);
    }

    /// <summary>
    /// With arrived, the server handles the purchase and only its reply is lost; otherwise it hears
    /// nothing of it. With restarted, a new purchasing system has to finish what the disposed one
    /// began.
    /// </summary>
    [Theory, InlineData(false, false), InlineData(true, false), InlineData(false, true), InlineData(true, true)]
    public void APaymentWhoseAnswerNeverCameBringsItsGoodsOnce(bool arrived, bool restarted)
    {
        var late = 0;
        var purchasing = Open(new TestStore());
        purchasing.OnLateGoods += () => late++;
        // A using on null does nothing, so without a restart the same system lives on after this
        // block.
        using (restarted ? purchasing : null)
        {
            // Only the purchase call is disturbed. Returning null breaks the connection, either
            // after the server has done its work or before it has seen the request.
            Relay.Rule = async request =>
            {
                if (!request.Calls(BackendRpcConstants.Purchase)) return await request.Forward();
                if (arrived) await request.Forward();
                return null;
            };
            Assert.Throws<HttpRequestException>(() => Wait(purchasing.BuyProductByIdAsync("offer-gold-1")));
            TakeErrors();
        }

        Relay.Rule = Relay.Pass;
        var next = restarted ? Open(new TestStore()) : purchasing;
        // Without a restart this is a second handler on the same system, and one delivery raises
        // late by two. That is why the wait below asks only for more than zero.
        next.OnLateGoods += () => late++;
        RunUntil(() => late > 0, "the goods");
        Assert.False(Engine.Preferences.Has("teststore.open.offer-gold-1"));
        // One offer-gold-1 brings 50 on top of the 10 already there. Delivered twice, it would
        // come to 110.
        Assert.Equal(10 + 50, Balance("cur-goldcoin"));
        SkipTime(TimeSpan.FromDays(1));
        Assert.False(Wait(next.BuyProductByIdAsync("offer-gold-1")).Owned);
    }

    [Fact]
    public void AnItemWithoutAProductTypeIsSoldAsAConsumable()
    {
        // Renaming the field takes the product type away from offer-no-ads. The item must stay on
        // sale as a consumable, with a logged error that names it.
        var purchasing = Open(_store, list => list.Replace("\"product_type\":\"NonConsumable\"", "\"other\":\"\""));
        Assert.Equal(ProductType.Consumable, _store.Products.Single(product => product.Definition.Id == "offer-no-ads").Definition.Type);
        Assert.Contains(TakeErrors(), line => line.Message.Contains("offer-no-ads"));
        // SlowStore prices its products at 1.99, so ??? stands for an id without a store product.
        // Buying such an id throws.
        Assert.Equal(["1.99", "???", "???"], new[] { "offer-no-ads", "offer-money-1", "unknown" }.Select(purchasing.GetLocalizedProductPriceById));
        Assert.Throws<ArgumentException>(() => Wait(purchasing.BuyProductByIdAsync("offer-money-1")));
    }

    /// <summary>
    /// Initializes the economy before the purchasing system that is built on it. The rule set here
    /// stays after the return and goes on changing replies until a test replaces it.
    /// </summary>
    private StorePurchasingSystem Open(IPurchaseStore store, Func<string, string>? changeList = null)
    {
        // The var pattern matches whatever comes back, so changeList alone decides whether the
        // body is altered.
        Relay.Rule = async request => await request.Forward() is var reply && changeList is not null ? reply with { Body = changeList(reply.Body) } : reply;
        var economy = new BackendEconomySystem(Core);
        Wait(economy.InitializeAsync(Session));
        var purchasing = new StorePurchasingSystem(economy, _shop, store, Logger, Session);
        Wait(purchasing.InitializeAsync());
        return purchasing;
    }

    /// <summary>Its customers pay when the test says so.</summary>
    private sealed class SlowStore : IPurchaseStore
    {
        private readonly Dictionary<string, Product> _products = [];

        public event Action<Product>? OnPurchased;
        public event Action<Product, PurchaseFailureReason>? OnPurchaseFailed;

        public List<string> Asked { get; } = [];
        public List<string> Confirmed { get; } = [];
        public bool IsTest => true;
        public IReadOnlyCollection<Product> Products => _products.Values;

        public Task AddProducts(IEnumerable<ProductDefinition> definitions)
        {
            // Add throws on a repeated id, so a product shared by two items has to arrive as a
            // single definition.
            foreach (var definition in definitions)
                _products.Add(definition.Id, new Product(definition, "1.99") { Receipt = TestReceipt.Create(definition.Id) });
            return Task.CompletedTask;
        }

        /// <summary>
        /// Only notes the request; nothing is reported back until the test calls Pay or Decline.
        /// </summary>
        public void Purchase(Product product) => Asked.Add(product.Definition.Id);
        public void Confirm(Product product) => Confirmed.Add(product.Definition.Id);
        public Task Restore() => Task.CompletedTask;
        /// <summary>
        /// Works without an earlier Purchase call, as with a payment left over. The id must have
        /// been added and a listener attached, or this throws.
        /// </summary>
        public void Pay(string id) => OnPurchased!(_products[id]);
        public void Decline(string id) => OnPurchaseFailed!(_products[id], PurchaseFailureReason.PaymentDeclined);
    }
}
