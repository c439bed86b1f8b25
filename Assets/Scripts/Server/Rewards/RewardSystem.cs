using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Shop;
using Tarnwick.Utility;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Server.Rewards;

/// <summary>Holds the rules by which the server draws equipment, and the player's pity counters.</summary>
public sealed class RewardSystem(
    RpcService rpcService, IPurchaseService purchaseService, InventorySystem inventorySystem, EconomySystem economySystem, ILogger logger)
    : IBackendSystem, IRefreshableSystem
{
    public event Action? OnRefresh;

    public string Name => "RewardSystem";

    /// <summary>Null until the server has sent it.</summary>
    public RewardSystemConfig? Config { get; internal set; }

    /// <summary>By gacha and rarity: the number of draws since that rarity last came.</summary>
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, long>> Pity { get; private set; } =
        new Dictionary<string, IReadOnlyDictionary<string, long>>();

    public Task RefreshAsync(CancellationToken canceller) => RefreshAsync(true, canceller);

    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => this.Guard(logger, ServerRpcConstants.Reward.LIST, async () =>
    {
        var request = new RewardRefreshRequest { IncludeConfig = includeConfig };
        var response = await rpcService.SendRequest<RewardRefreshResponse>(ServerRpcConstants.Reward.LIST, request, canceller);
        if (includeConfig) Config = response.Config;
        Pity = response.Pity ?? Pity;
        OnRefresh.TryInvoke();
    });

    /// <summary>A roll is the purchase of an offer whose reward the server draws. It fails only when the purchase does.</summary>
    public async Task<RewardPayload> RollAsync(string id, CancellationToken canceller)
    {
        RewardPayload? reward;
        try
        {
            reward = await purchaseService.PurchaseAsync(id, canceller);
        }
        catch (RpcException)
        {
            // Perhaps only the reply was lost. Then the player has paid and must find the pieces in his bag.
            Retry.AfterPause(RefreshBelongingsAsync, canceller).Forget();
            throw;
        }
        await Retry.OnceThenInBackground(RefreshBelongingsAsync, canceller);
        return reward ?? RewardPayload.Empty;
    }

    private Task RefreshBelongingsAsync(CancellationToken canceller) =>
        RpcFailure.Guard(Name, logger, "Failed to refresh after a roll", () =>
            Task.WhenAll(inventorySystem.RefreshAsync(includeConfig: false, canceller), economySystem.RefreshWalletAsync(canceller)));
}
