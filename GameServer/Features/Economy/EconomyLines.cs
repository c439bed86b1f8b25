/*
 * Adds the saved-game lines "give", which adds an amount, and "have", which sets one by giving or
 * taking the difference. Both find out from the id alone whether it is a currency, an energy or an
 * item.
 */
using System.Collections.Generic;
using GameServer.Core;
using GameServer.Features.Inventory;
using GameServer.SavedGames;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Economy;

/// <summary>Currencies, energies and items in saved games.</summary>
internal sealed class EconomyLines(Wallet wallet, Energies energies, Items items, Rewards.Rewards rewards) : ISavedGameLines
{
    public void Register(SavedGame game)
    {
        game.Add("give ID [AMOUNT]", (call, line) => Give(call, line.Word(), line.Number(1)));
        game.Add("have ID AMOUNT", (call, line) => Have(call, line.Word(), line.Number()));
    }

    private void Give(Call call, string id, int amount)
    {
        // The order matters: an id that neither the wallet nor the energies know is treated as an
        // item.
        if (wallet.Knows(id)) wallet.Add(call, id, amount);
        else if (energies.Knows(id)) energies.Add(call, id, amount);
        else rewards.Grant(call, new ResourcesPayload { Items = new Dictionary<string, long> { [id] = amount } });
    }

    private void Have(Call call, string id, int amount)
    {
        var owned = (int)(wallet.Knows(id) ? wallet.Balance(call, id) : energies.Knows(id) ? energies.Amount(call, id) : items.Count(call, id));
        // Only the difference is moved: with 30 owned, "have 50" gives 20 and "have 10" takes 20.
        if (amount >= owned) Give(call, id, amount - owned);
        else if (wallet.Knows(id)) wallet.Take(call, id, owned - amount);
        else if (energies.Knows(id)) energies.Take(call, id, owned - amount);
        else items.Take(call, id, owned - amount);
    }
}
