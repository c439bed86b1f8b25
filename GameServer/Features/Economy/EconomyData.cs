/*
 * Holds the ids of the currencies and the amounts a new account starts with, and checks them for
 * Wallet, which reads both.
 */
using System.Collections.Generic;
using GameServer.Core;

namespace GameServer.Features.Economy;

[GameData("economy")]
internal sealed class EconomyData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        public List<string> Currencies { get; set; } = [];
        public Dictionary<string, long> Start { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        foreach (var id in new[] { "cur-goldcoin", "cur-money" })
            check.That(Server.Currencies.Contains(id), "server.currencies", $"the currency {id} is missing.");
        // Wallet.Add throws on an unknown currency, which would break the creation of accounts.
        check.Known("server.start", "currency", Server.Start.Keys, Server.Currencies);
        // The upper bound is the cap that Wallet.Add puts on a balance.
        foreach (var (id, amount) in Server.Start) check.That(amount is >= 0 and <= int.MaxValue, $"server.start.{id}", "the amount is out of range.");
    }
}
