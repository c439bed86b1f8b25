using System.Collections.Generic;
using GameServer.Features.Inventory;

namespace GameServer.Features.Rewards;

/// <summary>What has been drawn or gathered, and isn't the player's yet.</summary>
internal sealed class Haul
{
    /// <summary>The items that stack.</summary>
    public Dictionary<string, long> Items { get; set; } = [];

    /// <summary>The items that don't stack, under the instance ids that they will keep.</summary>
    public Dictionary<string, OwnedItem> Pieces { get; set; } = [];

    public Dictionary<string, long> Currencies { get; set; } = [];
    public Dictionary<string, long> Energies { get; set; } = [];

    public static void Add(Dictionary<string, long> lines, string id, long amount)
    {
        if (amount != 0) lines[id] = lines.GetValueOrDefault(id) + amount;
    }

    public Haul Add(Haul other)
    {
        foreach (var (id, amount) in other.Items) Add(Items, id, amount);
        foreach (var (instanceId, piece) in other.Pieces) Pieces.Add(instanceId, piece);
        foreach (var (id, amount) in other.Currencies) Add(Currencies, id, amount);
        foreach (var (id, amount) in other.Energies) Add(Energies, id, amount);
        return this;
    }
}
