using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Energies;
using static Workbench.Driver;

namespace Workbench;

/// <summary>How much the player has of everything that can be spent, at one moment. Two of them tell what he has paid in between.</summary>
public sealed class Wealth
{
    private readonly Dictionary<string, long> _counts;

    private Wealth(Inventory inventory)
    {
        _counts = inventory.Entity.Values.Concat(Get<EnergyRepository>().GetAll().Values)
            .GroupBy(item => item.Id.RecordId).ToDictionary(items => items.Key, items => items.Sum(item => item.Count));
        // What costs real money takes nothing from him, so its orders count down.
        _counts["real money"] = -GameRun.Current.Relay.Calls(BackendRpcConstants.PurchaseIntent).Length;
    }

    /// <summary>Returns null while no game is loaded.</summary>
    public static Wealth? Take() => ServicesOf("Game")?.Get<Inventory>() is { Loaded: true } inventory ? new Wealth(inventory) : null;

    /// <summary>Such as "40 cur-goldcoin, 2 res-wood", or nothing.</summary>
    public string SpentSince(Wealth? before) => before is null ? "" : string.Join(", ",
        from had in before._counts
        let spent = had.Value - _counts.GetValueOrDefault(had.Key)
        where spent > 0
        select $"{spent} {had.Key}");
}
