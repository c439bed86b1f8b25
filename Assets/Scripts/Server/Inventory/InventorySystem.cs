/*
 * Keeps the player's items and the item configuration. A refresh replaces the items with the
 * server's list, while the watcher passes on changes heard by other systems, which are merged in.
 * Both go through Update, which edits the dictionary and then raises OnUpdated. Until Initialize
 * has subscribed to the watcher, only refreshes and direct calls change the items.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory.Payloads;
using Tarnwick.Server.Inventory.Payloads.Responses;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Inventory;

namespace Tarnwick.Server.Inventory;

/// <summary>Holds the server's view of the player's items, and the definitions of all item kinds.</summary>
public sealed class InventorySystem(BackendInventorySystem system, InventoryUpdateWatcher watcher, ILogger logger, RpcService rpcService)
    : IBackendSystem, IRefreshableSystem, ISystemRefreshOnSocketReconnect, IInitialize, IDisposable
{
    private Dictionary<string, InventoryItemPayload>? _items;

    /// <summary>Raised with the items that changed and their new totals.</summary>
    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnUpdated;

    public string Name => "InventorySystem";

    public InventoryConfig? Config { get; private set; }

    /// <summary>The player's items by instance id. Null until the first reply arrives.</summary>
    public IReadOnlyDictionary<string, InventoryItemPayload>? Items => _items;

    public void Initialize() => watcher.OnUpdateRequired += Update;

    public void Dispose() => watcher.OnUpdateRequired -= Update;

    public Task RefreshAsync(CancellationToken canceller) => RefreshAsync(true, canceller);

    /// <summary>
    /// Callers that need only the counts pass false, as the refresh after a claim does.
    /// </summary>
    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var response = await rpcService.SendRequest<InventoryRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = includeConfig }, canceller);
        // A reply without a configuration keeps the one already loaded.
        Config = response.Config ?? Config;
        // No item list means nothing is known about the items, so the old ones stay. An empty list
        // does go on, and clears them.
        if (response.Items is null) return;
        // Makes Update start a new dictionary. Merging into the old one would keep items that the
        // server no longer lists.
        _items = null;
        Update(response.Items);
    });

    /// <summary>The new items show after the next refresh.</summary>
    public Task GrantItemsAsync(IReadOnlyDictionary<string, long> itemsToGrant, CancellationToken canceller) =>
        this.Guard(logger, Rpc.GRANT_ITEMS, () => system.GrantItemsAsync(itemsToGrant, canceller));

    /// <summary>
    /// Merges by instance id; items that are not mentioned stay. Counts are totals, not
    /// differences. With a at 3 and b at 1, an update of a to 0 and c to 2 leaves b at 1 and c at
    /// 2.
    /// </summary>
    public void Update(IReadOnlyDictionary<string, InventoryItemPayload> inventory)
    {
        _items ??= [];
        foreach (var (id, item) in inventory)
        {
            if (item.Count > 0) _items[id] = item;
            else _items.Remove(id);
        }
        // Handlers get the entries as they came, including those with count 0 that were just
        // removed from Items.
        OnUpdated.TryInvoke(inventory);
    }
}
