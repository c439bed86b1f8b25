/*
 * Passes the balances announced by several systems on through one event, from Initialize until
 * Dispose. Initialize must run only once, since a second run would subscribe again and pass each
 * update on twice.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Wallet;

/// <summary>Gathers the new balances that any server system hears of.</summary>
public sealed class WalletUpdateWatcher(IWalletUpdateSystem[] systems) : IInitialize, IDisposable
{
    public event Action<IReadOnlyDictionary<string, long>>? OnUpdateRequired;

    public void Initialize()
    {
        foreach (var system in systems) system.OnWalletUpdated += Update;
    }

    public void Dispose()
    {
        foreach (var system in systems) system.OnWalletUpdated -= Update;
    }

    private void Update(IReadOnlyDictionary<string, long> wallet) => OnUpdateRequired.TryInvoke(wallet);
}
