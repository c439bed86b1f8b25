using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Server.Core;
using Tarnwick.Server.Shop;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Shop;

public sealed partial class ShopManager
{
    private static readonly ShopGetRequest AfterPurchase = ShopGetRequest.Catalogs with { IncludeOffers = true, IncludePurchaseHistory = true };

    // These store purchases have lost their buyer, so nobody else refreshes the wallet when they succeed.
    private readonly HashSet<string> _pending = [];

    /// <summary>Raised as soon as the server has granted an offer. Wallet and inventory follow a moment later.</summary>
    public event Action<ShopOfferEntity>? OnPurchaseSuccessful;

    /// <summary>It may be raised twice for one purchase.</summary>
    public event Action<ShopOfferEntity>? OnPurchaseFailed;
    public event Action<ShopOfferEntity>? OnPurchasePending;

    /// <summary>
    /// Buys an offer, and ends when wallet and inventory show it. For an offer that costs an advert it ends when that
    /// begins, and only the events tell the result.
    /// </summary>
    /// <param name="buyer">If its view closes before the advert begins, the purchase is cancelled.</param>
    public async Task PurchaseAsync(ShopOfferId offerId, CancellationToken canceller, Component? buyer = null)
    {
        var offer = offerService.GetOffer(offerId) ?? throw new ArgumentException($"Cannot find offer with id {offerId.Value}");
        if (offer.ProductType is ShopProductType.WatchAd) await PurchaseAfterAdvertAsync(offer, buyer, canceller);
        else await ProcessPurchaseAsync(offer, canceller);
    }

    public void RestorePurchases() => purchaseService.RestorePurchasesAsync();

    public bool GetDebugIAPState() => purchaseService.DebugIap;

    public void EnableDebugIAP() => purchaseService.DebugIap = true;

    public void DisableDebugIAP() => purchaseService.DebugIap = false;

    internal void HandleSuccessfulPurchase(string id)
    {
        if (Find(new ShopOfferId(id)) is not { } offer) return;
        foreach (var claimed in offer.OfferPacks.Select(Find).Append(offer)) claimed?.SetClaimed(satellite.Time);
        if (offer is { Duration: > 0, Appearance: not ShopOfferAppearance.Timed }) offer.Timer = timers.Start(id, offer.Duration);
        if (_pending.Remove(id)) Retry.UntilDone(canceller => RefreshAsync(offer, canceller), sessionCanceller).Forget();
        if (Find(offer.NextOfferId) is { } next) HandleBreadcrumb(next);
        Report(id, OnPurchaseSuccessful);
    }

    internal void HandleFailedPurchase(string id) => Report(id, OnPurchaseFailed);

    internal void HandlePurchasePending(string id)
    {
        _pending.Add(id);
        Report(id, OnPurchasePending);
    }

    private void Report(string id, Action<ShopOfferEntity>? outcome)
    {
        if (Find(new ShopOfferId(id)) is not { } offer) return;
        ViewBreadcrumb(offer);
        outcome.TryInvoke(offer);
    }

    private async Task PurchaseAfterAdvertAsync(ShopOfferEntity offer, Component? buyer, CancellationToken canceller)
    {
        try
        {
            await purchaseService.BeginAdvertAsync(offer.Id, canceller);
        }
        catch (RpcException)
        {
            HandleFailedPurchase(offer.Id);
            throw;
        }
        if (buyer is not null && !InUse(buyer)) throw new OperationCanceledException($"The player has left before the advert for {offer.Id.Value}");
        adsManager.Value.Show(AdPlacements.ShopResource, watched => OnAdvertEnded(watched).Forget(), () => HandleFailedPurchase(offer.Id));

        async Task OnAdvertEnded(bool watched)
        {
            try
            {
                if (watched) await ProcessPurchaseAsync(offer, canceller);
                else HandleFailedPurchase(offer.Id);
            }
            catch (RpcException)
            {
                // The failure was logged, and the event has told the buyer.
            }
        }
    }

    /// <summary>A view that is closing takes no input any more, although it still shows.</summary>
    private static bool InUse(Component view) => view.IsAlive() && view.Object.ActiveInHierarchy && CanvasGroup.AllowInput(view.Transform);

    private async Task ProcessPurchaseAsync(ShopOfferEntity offer, CancellationToken canceller)
    {
        try
        {
            await purchaseService.PurchaseAsync(offer.Id, canceller);
        }
        catch (RpcException)
        {
            HandleFailedPurchase(offer.Id);
            // Perhaps only the reply was lost. Then the player has paid and must see the goods.
            RefreshLater(offer);
            throw;
        }

        try
        {
            await RefreshAsync(offer, canceller);
        }
        catch (RpcException)
        {
            RefreshLater(offer);
        }
    }

    private void RefreshLater(ShopOfferEntity offer) => Retry.AfterPause(canceller => RefreshAsync(offer, canceller), sessionCanceller).Forget();

    private Task RefreshAsync(ShopOfferEntity bought, CancellationToken canceller) =>
        RpcFailure.Guard(nameof(ShopManager), logger, "Failed to refresh after a purchase", async () =>
        {
            if (bought.Duration > 0) await timerSystem.RefreshAsync(canceller);
            if (LimitOf(bought) is not null) await quotas.RefreshAsync();
            await Task.WhenAll(
                shopSystem.RefreshAsync(AfterPurchase, canceller), inventorySystem.RefreshAsync(includeConfig: false, canceller),
                economySystem.RefreshWalletAsync(canceller), energiesSystem.RefreshAsync(canceller));
        });
}
