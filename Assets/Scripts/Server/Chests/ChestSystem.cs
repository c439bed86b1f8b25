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
using Tarnwick.Server.Wallet;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Chests;

namespace Tarnwick.Server.Chests;

/// <summary>Lists the kinds of chests and the opened ones, and opens them.</summary>
public sealed class ChestSystem(ILogger logger, RpcService rpcService) : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem
{
    private readonly RepeatableCalls _openings = new(rpcService);
    private readonly RepeatableCalls _openingsInRun = new(rpcService);
    private Dictionary<string, ChestPayload> _chests = [];

    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;

    public ChestConfig? Config { get; private set; }

    /// <summary>The opened chests of the town by instance id, including those of this session.</summary>
    public IReadOnlyDictionary<string, ChestPayload> Chests => _chests;

    public string Name => "ChestSystem";

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<ChestRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = true }, canceller);
        Config = reply.Config ?? Config;
        if (reply.Chests is not null) _chests = new(reply.Chests);
    });

    /// <summary>Every run sends the same request for its chest. A reply that was lost in the last run must not answer the next one's.</summary>
    public void ForgetRun() => _openingsInRun.Clear();

    public Task<RewardPayload> OpenAsync(ChestOpenRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.OPEN, async () =>
    {
        var openings = string.IsNullOrEmpty(request.Label) ? _openings : _openingsInRun;
        var reply = await openings.Send<ChestOpenResponse>(Rpc.OPEN, request, canceller);
        if (request.InstanceId is { Length: > 0 } instanceId)
        {
            var now = new DateTimeOffset(WallClock.UtcNow.Ticks, TimeSpan.Zero).ToUnixTimeSeconds();
            _chests[instanceId] = new ChestPayload { Id = request.Id, InstanceId = instanceId, Reward = reply.Reward, OpenedAt = now };
        }
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
        return reply.Reward;
    });
}
