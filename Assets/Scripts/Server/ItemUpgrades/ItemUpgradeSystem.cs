/*
 * Sends the calls that list, start and claim item upgrades, and passes what each reply changed on
 * to subscribers. Each call runs inside Guard, waits for its reply and only then raises events, so
 * a request that throws raises none. Of the replies only the config is kept here; items, wallet
 * amounts and timers go out through the events and must be stored by whoever listens.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades.Configs;
using Tarnwick.Server.ItemUpgrades.Responses;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.ItemUpgrades;

namespace Tarnwick.Server.ItemUpgrades;

/// <summary>The rules for upgrading tools, vehicles and gear, and the calls that do it.</summary>
public sealed class ItemUpgradeSystem(ILogger logger, RpcService rpcService)
    : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem, ITimerUpdateSystem
{
    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;
    public event Action<IReadOnlyDictionary<string, TimerPayload>>? OnTimersUpdated;

    public string Name => "ItemUpgradeSystem";

    /// <summary>Null until the first reply.</summary>
    public ItemUpgradeConfig? Config { get; private set; }

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var response = await rpcService.SendRequest<ItemUpgradeRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = true }, canceller);
        // A reply without a config keeps the earlier one, so Config does not go back to null once
        // it has been set.
        Config = response.Config ?? Config;
        if (response.ItemUpgrades is { } timers) OnTimersUpdated.TryInvoke(timers);
    });

    /// <summary>Returns the upgrade's timer, or the default value when the upgrade took effect at once.</summary>
    public Task<TimerPayload> StartAsync(ItemUpgradeStartRequest payload, CancellationToken canceller) => this.Guard(logger, Rpc.START, async () =>
    {
        var response = await rpcService.SendRequest<ItemUpgradeStartResponse>(Rpc.START, payload, canceller);
        // Subscribers hear of the items first, then the wallet, then the timer. An absent wallet
        // or timer raises no event.
        RaiseItems(response.Item, response.Items);
        if (response.Wallet is { } wallet) OnWalletUpdated.TryInvoke(wallet);
        // The event carries a dictionary, so the single timer is wrapped in one under its own id.
        if (response.Timer is { } timer) OnTimersUpdated.TryInvoke(new Dictionary<string, TimerPayload> { [timer.Id] = timer });
        return response.Timer ?? default;
    });

    public Task<InventoryItemPayload> ClaimAsync(ItemUpgradeClaimRequest payload, CancellationToken canceller) => this.Guard(logger, Rpc.CLAIM, async () =>
    {
        var response = await rpcService.SendRequest<ItemUpgradeClaimResponse>(Rpc.CLAIM, payload, canceller);
        RaiseItems(response.Item, response.Items);
        return response.Item;
    });

    private void RaiseItems(InventoryItemPayload upgraded, IReadOnlyDictionary<string, InventoryItemPayload>? others)
    {
        // A new dictionary leaves the reply's own untouched and lets one event carry the upgraded
        // item with the others. When the reply has no others, the event still goes out with this
        // one entry.
        var items = new Dictionary<string, InventoryItemPayload> { [upgraded.InstanceId] = upgraded };
        if (others is not null) items.Combine(others);
        OnItemsUpdated.TryInvoke(items);
    }
}
