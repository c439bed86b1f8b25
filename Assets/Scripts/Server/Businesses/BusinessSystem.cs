/*
 * Mirrors the player's businesses from the server and sends each action on them. RefreshAsync
 * replaces the configuration and the whole map, while actions whose reply contains a business put
 * that one into the map through Store. Actions that cost or pay something go through SendPaid,
 * which also announces items and wallet. Store and SendPaid both raise _revision, by which a
 * running refresh notices that its reply may be older than the map. Neither the map nor the
 * counter has a lock, so calls must not resume on several threads at once.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Businesses.Payloads;
using Tarnwick.Server.Businesses.Payloads.Definitions;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Business;

namespace Tarnwick.Server.Businesses;

/// <summary>Keeps the configuration and the last known state of the player's businesses, and sends their actions.</summary>
public sealed class BusinessSystem(ILogger logger, RpcService rpcService)
    : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem, ITimerUpdateSystem
{
    /// <summary>
    /// The key is the instance id, so several businesses of one kind can stand side by side.
    /// </summary>
    private Dictionary<string, BusinessPayload> _businesses = [];
    // This counts the accepted changes. A list that was requested before one of them is out of date.
    private int _revision;

    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;
    public event Action<IReadOnlyDictionary<string, TimerPayload>>? OnTimersUpdated;

    public string Name => "BusinessSystem";

    /// <summary>It is empty until the first reply.</summary>
    public BusinessConfig Config { get; private set; } = new();

    /// <summary>
    /// This is the live map, not a copy: it shows later actions, but a refresh may put another map
    /// in its place, so don't hold on to it.
    /// </summary>
    public IReadOnlyDictionary<string, BusinessPayload> Get() => _businesses;

    /// <summary>
    /// For an unknown instance the business is the default value, whose texts and component map are
    /// null.
    /// </summary>
    public bool TryGet(string instanceId, out BusinessPayload business) => _businesses.TryGetValue(instanceId, out business);

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        BusinessRefreshResponse reply;
        int revision;
        // Suppose the revision is 4 when the list is requested and an unlock is stored meanwhile,
        // which makes it 5. The reply may lack the new business and would wipe it from the map, so
        // the list is requested again until no change falls in between.
        do
        {
            revision = _revision;
            reply = await rpcService.SendRequest<BusinessRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = true }, canceller);
        }
        while (revision != _revision);

        // A reply without a configuration or without businesses keeps what is known; an empty map,
        // in contrast, does replace the old one.
        Config = reply.Config ?? Config;
        _businesses = reply.Businesses ?? _businesses;
    });

    public Task<BusinessPayload> UnlockAsync(BusinessUnlockRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.UNLOCK, async () =>
        Store((await rpcService.SendRequest<BusinessUnlockResponse>(Rpc.UNLOCK, request, canceller)).Business));

    /// <summary>Returns the upgrade's timer, or the default value when the reply has none.</summary>
    public Task<TimerPayload> UpgradeAsync(BusinessUpgradeRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.UPGRADE, async () =>
    {
        // The reply brings no business, so the map keeps its entry as it was; only the timer tells
        // of the upgrade.
        var reply = await SendPaid<BusinessUpgradeResponse>(Rpc.UPGRADE, request, canceller);
        if (reply.Timer is { } timer) OnTimersUpdated.TryInvoke(new Dictionary<string, TimerPayload> { [timer.Id] = timer });
        return reply.Timer ?? default;
    });

    /// <summary>
    /// SendPaid and Store each raise the revision here. Counting twice does no harm, since a
    /// refresh only asks whether the number is still the same.
    /// </summary>
    public Task<BusinessPayload> InstantUpgradeAsync(BusinessCompleteRequest request, CancellationToken canceller) =>
        this.Guard(logger, Rpc.INSTANT_UPGRADE, async () =>
            Store((await SendPaid<BusinessInstantUpgradeResponse>(Rpc.INSTANT_UPGRADE, request, canceller)).Business));

    public Task<BusinessPayload> CompleteAsync(BusinessCompleteRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.COMPLETE, async () =>
        Store((await rpcService.SendRequest<BusinessCompleteResponse>(Rpc.COMPLETE, request, canceller)).Business));

    public Task<BusinessPayload> ComponentUpgradeAsync(BusinessComponentUpgradeRequest request, CancellationToken canceller) =>
        this.Guard(logger, Rpc.COMPONENT_UPGRADE, async () =>
            Store((await SendPaid<BusinessComponentUpgradeResponse>(Rpc.COMPONENT_UPGRADE, request, canceller)).Business));

    /// <summary>
    /// Only the yield comes back. The stored business, with its ClaimedYieldAt, stays as it is
    /// until a refresh or another action replaces it.
    /// </summary>
    public Task<ResourcesPayload> ClaimAsync(BusinessClaimRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.CLAIM, async () =>
        (await SendPaid<BusinessClaimResponse>(Rpc.CLAIM, request, canceller)).Yield);

    /// <summary>
    /// The constraint on T guarantees that the reply has an inventory and a wallet to announce.
    /// </summary>
    private async Task<T> SendPaid<T>(string procedure, object request, CancellationToken canceller) where T : BusinessInventoryResponse
    {
        var reply = await rpcService.SendRequest<T>(procedure, request, canceller);
        // The change is counted before it is announced, so that a refresh under way is already out
        // of date when listeners hear of it.
        _revision++;
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
        return reply;
    }

    private BusinessPayload Store(BusinessPayload business)
    {
        _revision++;
        // The assignment adds a new instance or overwrites the known one, and its value is the
        // business itself, which the callers return.
        return _businesses[business.InstanceId] = business;
    }
}
