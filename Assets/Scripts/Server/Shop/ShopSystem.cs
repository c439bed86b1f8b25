/*
 * Mirrors the shop as the server describes it and sends the calls that refresh or change it. Send
 * gets a reply, reads the timers first where the method asks for that, and passes the reply to
 * Update, which swaps the maps and then raises the events. Module refreshes take a detour:
 * UpdateModule collects ids in _entries, and a single loop, SendModuleBatches, sends them in
 * batches until none are left.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Timers;
using Tarnwick.Shop;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Shop;

namespace Tarnwick.Server.Shop;

/// <summary>Reads the timer list after a shop call, so that the timers which the reply names are known when it is applied.</summary>
public sealed class ShopSystemRefreshService(TimerSystem timerSystem)
{
    public Task OnCompleteAsync(CancellationToken canceller) => timerSystem.RefreshAsync(canceller);
}

/// <summary>Holds the server's view of the shop. A reply replaces whole maps, and each map of states has its own event.</summary>
public sealed class ShopSystem(ILogger logger, RpcService rpcService, ShopSystemRefreshService refreshService, CancellationToken sessionCanceller)
    : IBackendSystem, IRefreshableSystem
{
    /// <summary>
    /// Measured in unscaled time. Ids that arrive during the pause wait for the next batch.
    /// </summary>
    private const float BatchPause = 0.5f;

    /// <summary>
    /// Module ids for the next batch; as a set, it sends a module once however often it was asked
    /// for.
    /// </summary>
    private readonly HashSet<string> _entries = [];
    /// <summary>
    /// True while the loop runs, so that there is only one. Neither this flag nor the set is
    /// locked, so UpdateModule must be called on the thread that the loop runs on.
    /// </summary>
    private bool _sendingUpdateModuleBatch;

    public event Action? OnModulesUpdated;
    public event Action? OnOffersUpdated;
    public event Action? OnPurchasesUpdated;
    public event Action? OnCatalogUpdated;

    public string Name => "ShopSystem";

    public IReadOnlyDictionary<string, ShopModuleDefinitionResponse> ModuleCodex { get; private set; } = Empty<ShopModuleDefinitionResponse>();
    public IReadOnlyDictionary<string, ShopModuleResponse> Modules { get; private set; } = Empty<ShopModuleResponse>();
    public IReadOnlyDictionary<string, ShopOfferResponse> Offers { get; private set; } = Empty<ShopOfferResponse>();
    public IReadOnlyDictionary<string, ShopCatalogCodexResponse> CatalogCodex { get; private set; } = Empty<ShopCatalogCodexResponse>();
    public IReadOnlyDictionary<string, ShopCatalogResponse> Catalog { get; private set; } = Empty<ShopCatalogResponse>();

    /// <summary>Everything the player has bought, by purchase id.</summary>
    public IReadOnlyDictionary<string, ShopPurchaseResponse> Purchases { get; private set; } = Empty<ShopPurchaseResponse>();

    public Task RefreshAsync(CancellationToken canceller) => Send(Rpc.GET, ShopGetRequest.Everything, readTimers: true, canceller);

    public Task RefreshAsync(ShopGetRequest request, CancellationToken canceller) => Send(Rpc.GET, request, readTimers: false, canceller);

    public Task TriggerOfferAsync(ShopOfferEntity[] offers, CancellationToken canceller) =>
        Send(Rpc.OFFER_TRIGGER, offers.Select(offer => offer.Id.Value).ToArray(), readTimers: true, canceller);

    /// <summary>The server resets only those offers whose period has ended.</summary>
    public Task ResetPurchaseAsync(string[] ids, CancellationToken canceller) => Send(Rpc.PURCHASE_RESET, ids, readTimers: false, canceller);

    /// <summary>Asks for the module's current cards. All requests of one frame share a call.</summary>
    public void UpdateModule(string id)
    {
        _entries.Add(id);
        // The loop sets its flag before its first await, so a second call in the same frame finds
        // it set and only adds its id.
        if (!_sendingUpdateModuleBatch) SendModuleBatches().Forget();
    }

    public void Update(ShopGetResponse response)
    {
        // A map that is null in the reply stays as it was, while an empty one replaces the old and
        // so clears it. A reply with nothing but Offers swaps that map and raises OnOffersUpdated
        // alone.
        ModuleCodex = response.ModuleCodex ?? ModuleCodex;
        Modules = response.Modules ?? Modules;
        Offers = response.Offers ?? Offers;
        CatalogCodex = response.CatalogsCodex ?? CatalogCodex;
        Catalog = response.Catalogs ?? Catalog;
        Purchases = response.Purchases ?? Purchases;
        // Events wait until all maps are assigned, so a handler of one event also finds the others
        // up to date. A change to the two codex maps alone raises none.
        if (response.Modules is not null) OnModulesUpdated.TryInvoke();
        if (response.Offers is not null) OnOffersUpdated.TryInvoke();
        if (response.Catalogs is not null) OnCatalogUpdated.TryInvoke();
        if (response.Purchases is not null) OnPurchasesUpdated.TryInvoke();
    }

    private static Dictionary<string, T> Empty<T>() => [];

    private Task Send(string procedure, object body, bool readTimers, CancellationToken canceller) => this.Guard(logger, procedure, async () =>
    {
        var response = await rpcService.SendRequest<ShopGetResponse>(procedure, body, canceller);
        // Must come before Update. If it throws, the reply isn't applied and the old maps stay,
        // although the server has already handled the call.
        if (readTimers) await refreshService.OnCompleteAsync(canceller);
        Update(response);
    });

    private async Task SendModuleBatches()
    {
        _sendingUpdateModuleBatch = true;
        try
        {
            // Checked again after each batch, because ids can arrive during the call or the pause.
            while (_entries.Count > 0)
            {
                // Gives the other callers of this frame time to add their ids.
                await Tasks.NextFrame(sessionCanceller);
                // There is no await between the copy and the Clear, so an id added later falls
                // into the next batch and isn't lost.
                var ids = _entries.ToArray();
                _entries.Clear();
                // Tries again with the same ids until the call succeeds or the session ends; new
                // ids gather in the set meanwhile.
                await Retry.UntilDone(canceller => Send(Rpc.MODULE_REFRESH, ids, readTimers: true, canceller), sessionCanceller);
                await Tasks.Delay(BatchPause, sessionCanceller, scaled: false);
            }
        }
        finally
        {
            // Also runs when cancellation ends the loop. If the flag stayed set, later requests
            // would be collected but not sent.
            _sendingUpdateModuleBatch = false;
        }
    }
}
