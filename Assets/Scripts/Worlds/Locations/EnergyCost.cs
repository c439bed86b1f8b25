using System;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Energies;

namespace Tarnwick.Worlds.Locations;

internal static class EnergyCost
{
    /// <summary>An energy that the game doesn't know is left for the server to check.</summary>
    public static bool Affordable(this ItemContainer[] cost) => Array.TrueForAll(cost, line => line.Item is null || line.Item.Count >= line.Amount);

    /// <summary>The server has already taken the energy. This keeps the counters in step until its next list.</summary>
    public static void Consume(this ItemContainer[] cost)
    {
        foreach (var line in cost) (line.Item as EnergyEntity)?.Consume(line.Amount);
    }
}
