/*
 * Sends the workshop's calls and turns their answers into state and events. RefreshAsync alone
 * replaces Config and Workshop; making, claiming and upgrading raise events for timers, items or
 * balances, so a refresh is needed to see their effect on the workshop. Each accepted change also
 * raises _revision, which makes a refresh under way ask again. Claims form a chain through
 * _lastClaim, in which each waits for the one before.
 */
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
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Workshops;

namespace Tarnwick.Server.Workshops;

/// <summary>Lists the workshop, starts and claims its crafts, and upgrades it. Claims are sent one at a time.</summary>
public sealed class WorkshopSystem(ILogger logger, RpcService rpcService, CancellationToken sessionCanceller)
    : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem, ITimerUpdateSystem
{
    private const float CLAIM_REQUEST_DELAY = 0.1f;

    /// <summary>
    /// The latest claim of each slot. Finished tasks stay here until the next claim of that slot
    /// replaces them.
    /// </summary>
    private readonly Dictionary<WorkshopClaimRequest, Task<RewardPayload>> _pendingClaims = [];
    private Task _lastClaim = Task.CompletedTask;

    // This counts the accepted changes. A list that was requested before one of them is out of date.
    private int _revision;

    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;
    public event Action<IReadOnlyDictionary<string, TimerPayload>>? OnTimersUpdated;
    public event Action? OnUpdate;

    public string Name => "WorkshopSystem";

    public WorkshopConfig? Config { get; private set; }

    /// <summary>The workshop as the last list had it. It is the default value while the feature is locked.</summary>
    public WorkshopPayload Workshop { get; private set; }

    public Task RefreshAsync(CancellationToken canceller) => RefreshAsync(true, canceller);

    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => this.Guard(logger, Rpc.GET, async () =>
    {
        WorkshopRefreshResponse response;
        int revision;
        do
        {
            // Read before the request goes out. If it is 4 here and a craft is accepted meanwhile,
            // it is 5 when the list arrives, so that list is dropped and requested again.
            revision = _revision;
            response = await rpcService.SendRequest<WorkshopRefreshResponse>(Rpc.GET, new ListRequest { IncludeConfig = includeConfig }, canceller);
        }
        while (revision != _revision);

        // Without this check, a refresh that didn't ask for the config could overwrite the known
        // one with null.
        if (includeConfig) Config = response.Config;
        // With no workshop in the answer, the former one stays and OnUpdate isn't raised, though
        // Config may have changed.
        if (response.Workshop is not { } workshop || workshop == default) return;

        Workshop = workshop;
        OnUpdate.TryInvoke();
    });

    public Task<TimerPayload> MakeAsync(WorkshopMakeRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.MAKE, async () =>
    {
        var response = await rpcService.SendRequest<WorkshopMakeResponse>(Rpc.MAKE, request, canceller);
        // Reached only when the request succeeded, so a failed one doesn't make a list out of
        // date.
        _revision++;
        if (response.Timer is { } timer) OnTimersUpdated.TryInvoke(new Dictionary<string, TimerPayload> { [timer.Id] = timer });
        return response.Timer ?? default;
    });

    /// <summary>Claims of the same slot share one request. Cancelling only ends this caller's wait.</summary>
    public Task<RewardPayload> ClaimAsync(WorkshopClaimRequest request, CancellationToken canceller)
    {
        // A finished claim, even a failed one, isn't reused, so the slot can be claimed again. The
        // old _lastClaim is passed on before the new task replaces it, which links the chain.
        if (!_pendingClaims.TryGetValue(request, out var claim) || claim.IsCompleted)
            _lastClaim = _pendingClaims[request] = claim = SendClaimAsync(_lastClaim, request);
        return claim.WaitAsync(canceller);
    }

    public Task UpgradeAsync(CancellationToken canceller) => this.Guard(logger, Rpc.UPGRADE, async () =>
        UpdateInventory(await rpcService.SendRequest<WorkshopUpgradeResponse>(Rpc.UPGRADE, canceller)));

    private async Task<RewardPayload> SendClaimAsync(Task previous, WorkshopClaimRequest request)
    {
        if (!previous.IsCompleted)
        {
            // Polls for the end instead of awaiting the task, so that a failed earlier claim
            // doesn't fail this one too. The 0.1 s pause follows only if there was something to
            // wait for.
            await Tasks.WaitUntil(() => previous.IsCompleted, sessionCanceller);
            await Tasks.Delay(CLAIM_REQUEST_DELAY, sessionCanceller, scaled: false);
        }

        // Uses the session's canceller because several callers may share this request; one of them
        // giving up must not end it for the rest.
        var response = await this.Guard(logger, Rpc.CLAIM, () => rpcService.SendRequest<WorkshopClaimResponse>(Rpc.CLAIM, request, sessionCanceller));
        UpdateInventory(response);
        return response.Reward ?? RewardPayload.Empty;
    }

    private void UpdateInventory(IInventoryResponse response)
    {
        // Counted before the events, so that a list already under way is out of date by the time
        // handlers run.
        _revision++;
        response.Announce(OnItemsUpdated, OnWalletUpdated);
    }
}
