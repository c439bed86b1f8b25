using System;
using System.Collections.Generic;

namespace Tarnwick.Server.Wallet;

/// <summary>A server system whose replies can carry the player's new balances, by currency.</summary>
public interface IWalletUpdateSystem
{
    event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;
}
