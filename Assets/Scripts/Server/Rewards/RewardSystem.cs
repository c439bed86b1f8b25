using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Rewards;

/// <summary>Holds the rules by which the server draws equipment, and the player's pity counters.</summary>
public sealed class RewardSystem(RpcService rpcService, ILogger logger) : IBackendSystem, IRefreshableSystem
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
}
