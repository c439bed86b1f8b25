/*
 * Keeps the player's currency balances in WalletState, pays the starting amounts to a new account,
 * and adds or takes amounts for other features. Balances are held between 0 and int.MaxValue: Add
 * caps them and Take refuses to go below 0.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;

namespace GameServer.Features.Economy;

/// <summary>The player's currencies.</summary>
internal sealed class Wallet(EconomyData data) : INewAccountHandler
{
    public void OnAccountCreated(Call call)
    {
        foreach (var (id, amount) in data.Server.Start) Add(call, id, amount);
    }

    public bool Knows(string id) => data.Server.Currencies.Contains(id);

    /// <summary>
    /// A currency without an entry counts as 0, so nothing has to be stored before the first Add.
    /// </summary>
    public long Balance(Call call, string id) => call.State<WalletState>().Balances.GetValueOrDefault(id);

    /// <summary>Every currency, also those of which the player has none.</summary>
    public Dictionary<string, long> Balances(Call call) => data.Server.Currencies.ToDictionary(id => id, id => Balance(call, id));

    public void Add(Call call, string id, long amount)
    {
        if (!Knows(id) || amount < 0) throw ServerError.BadInput($"{amount} of the currency {id} cannot be given.");
        // What goes over the cap is lost without an error.
        call.State<WalletState>().Balances[id] = Math.Min(int.MaxValue, Balance(call, id) + amount);
    }

    public void Take(Call call, string id, long amount)
    {
        // An unknown currency has a balance of 0, so taking a positive amount of it is refused
        // here too.
        if (amount < 0 || Balance(call, id) < amount) throw new Refusal($"There is not enough of {id}.");
        call.State<WalletState>().Balances[id] = Balance(call, id) - amount;
    }
}

internal sealed class WalletState : IPlayerState
{
    public static string Name => "wallet";

    public Dictionary<string, long> Balances { get; set; } = [];
}
