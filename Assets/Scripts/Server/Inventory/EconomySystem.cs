/*
 * Keeps the latest wallet and tells listeners when it is set. Balances come in two ways, from a
 * refresh through BackendEconomySystem and from replies of other systems through the watcher, and
 * both end in Update. Initialize must run before the watcher's balances can arrive, and Dispose
 * ends that.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Inventory;

/// <summary>The player's money as the server knows it.</summary>
public sealed class EconomySystem(BackendEconomySystem system, WalletUpdateWatcher watcher, ILogger logger)
    : IBackendSystem, IRefreshableSystem, ISystemRefreshOnSocketReconnect, IInitialize, IDisposable
{
    public event Action<IReadOnlyDictionary<string, long>>? OnUpdated;

    public string Name => "EconomySystem";

    /// <summary>Amounts by currency id; none before the first reply.</summary>
    public IReadOnlyDictionary<string, long>? Wallet { get; private set; }

    public void Initialize() => watcher.OnUpdateRequired += Update;

    public void Dispose() => watcher.OnUpdateRequired -= Update;

    public async Task RefreshAsync(CancellationToken canceller)
    {
        await system.RefreshAsync(canceller);
        Update(system.Wallet);
    }

    /// <summary>
    /// The flag changes nothing here: true and false both run the full refresh.
    /// </summary>
    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => RefreshAsync(canceller);

    /// <summary>
    /// Reads through the narrower wallet call of the backend system. BelongingsRefresher uses it
    /// after a claim.
    /// </summary>
    public async Task RefreshWalletAsync(CancellationToken canceller)
    {
        await system.RefreshWalletAsync(canceller);
        Update(system.Wallet);
    }

    /// <summary>The new balance shows after the next refresh.</summary>
    public Task GrantAsync(IReadOnlyDictionary<string, long> currencies, IReadOnlyList<IRewardModifier>? modifiers, CancellationToken canceller) =>
        this.Guard(logger, ServerRpcConstants.Economy.GRANT, () => system.GrantAsync(currencies, modifiers, canceller));

    /// <summary>
    /// Replaces the wallet instead of merging, so a currency missing from the new map is gone from
    /// Wallet too. Callers must pass all balances, not only the changed ones.
    /// </summary>
    public void Update(IReadOnlyDictionary<string, long> wallet)
    {
        // Set before the event, so that a handler reading Wallet sees the new amounts.
        Wallet = wallet;
        OnUpdated.TryInvoke(wallet);
    }
}
