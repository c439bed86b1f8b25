/*
 * Keeps the pickup configuration and the map of collected pickups, both replaced from server
 * replies. RefreshAsync fetches both and raises OnUpdated; CollectAsync sends a collection, passes
 * on the item and wallet totals it brought, and takes over the returned map. Both run inside Guard
 * under the name of their call.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.PickupNodes;

namespace Tarnwick.Server.PickupNodes;

/// <summary>Lists the kinds of pickups and the ones that are gone for good, and collects them.</summary>
public sealed class PickupNodeSystem(ILogger logger, RpcService rpcService) : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem
{
    /// <summary>Raised after a list, but not after a collection.</summary>
    public event Action? OnUpdated;

    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;

    public PickupNodeConfig? Config { get; private set; }

    /// <summary>The collected pickups by instance id.</summary>
    public IReadOnlyDictionary<string, PickupNodePayload> PickupNodes { get; private set; } = new Dictionary<string, PickupNodePayload>();

    public string Name => "PickupNodeSystem";

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<PickupNodeRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = true }, canceller);
        // A reply without configuration keeps the one already loaded; Config is null only until
        // the first one arrives.
        Config = reply.Config ?? Config;
        // Null means that no list came, so the old map stays and nobody is notified. An empty map
        // does count as a list and clears the old one.
        if (reply.PickupNodes is null) return;
        PickupNodes = reply.PickupNodes;
        // Raised last, so handlers already see the new Config and PickupNodes.
        OnUpdated.TryInvoke();
    });

    public Task CollectAsync(PickupNodeCollectRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.COLLECT, async () =>
    {
        var reply = await rpcService.SendRequest<PickupNodeCollectResponse>(Rpc.COLLECT, request, canceller);
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
        // The returned map replaces the old one whole, without merging; null keeps the old one.
        PickupNodes = reply.PickupNodes ?? PickupNodes;
    });
}
