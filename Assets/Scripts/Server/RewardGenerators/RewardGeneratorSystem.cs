/*
 * Keeps the last list of generator groups and sends claims through one RepeatableCalls object,
 * which refreshes share. A refresh replaces the groups, drops the remembered claims for them and
 * tells listeners; if a claim was dropped, it also refreshes the belongings, because the lost
 * reply would have carried their changes. A claim announces its reply and returns the reward, but
 * leaves Groups as they were until the next refresh.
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
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.RewardGenerator;

namespace Tarnwick.Server.RewardGenerators;

/// <summary>Lists the groups of generators that make the idle income, and claims them.</summary>
public sealed class RewardGeneratorSystem(ILogger logger, RpcService rpcService, Lazy<BelongingsRefresher> belongings)
    : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem
{
    private readonly RepeatableCalls _claims = new(rpcService);

    public event Action? OnUpdated;
    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;

    public string Name => "RewardGeneratorSystem";

    public RewardGeneratorConfig? Config { get; private set; }

    public IReadOnlyDictionary<string, RewardGeneratorGroupPayload> Groups { get; private set; } = new Dictionary<string, RewardGeneratorGroupPayload>();

    public Task RefreshAsync(CancellationToken canceller) => RefreshAsync(includeConfig: true, canceller);

    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var request = new RewardGeneratorRefreshRequest { IncludeConfig = includeConfig };
        var reply = await rpcService.SendRequest<RewardGeneratorRefreshResponse>(Rpc.LIST, request, canceller);
        if (includeConfig) Config = reply.Config;
        // Without groups the old ones stay, remembered claims are kept and OnUpdated isn't raised,
        // though Config may have changed by now.
        if (reply.Groups is null) return;
        Groups = reply.Groups;
        // The list already shows a claim whose reply was lost, so the next one is for new income.
        var claimed = false;
        foreach (var id in Groups.Keys)
        {
            // The |= calls Forget even when claimed is already true; with || the later claims
            // would stay remembered. Free and paid claims are different requests, so both are
            // dropped.
            claimed |= _claims.Forget(Rpc.CLAIM, new RewardGeneratorClaimRequest { GroupId = id });
            claimed |= _claims.Forget(Rpc.CLAIM, new RewardGeneratorClaimRequest { GroupId = id, IsPaid = true });
        }
        // Listeners see the new groups before the belongings are refreshed.
        OnUpdated.TryInvoke();
        if (claimed) await belongings.Value.RefreshAsync(canceller);
    });

    public Task<RewardPayload> ClaimAsync(RewardGeneratorClaimRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.CLAIM, async () =>
    {
        var reply = await _claims.Send<RewardGeneratorClaimResponse>(Rpc.CLAIM, request, canceller);
        // Listeners hear of the claim before the caller gets the reward.
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
        return reply.Reward;
    });
}
