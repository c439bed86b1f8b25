using System.Collections.Generic;
using GameServer.Core;

namespace GameServer.Features.Inventory;

internal sealed class InventoryState : IPlayerState
{
    public static string Name => "inventory";

    /// <summary>By instance id; what stacks has its record id as key.</summary>
    public Dictionary<string, OwnedItem> Items { get; set; } = [];

    /// <summary>Items that changed since the last reply that told them, key and record id.</summary>
    public Dictionary<string, string> Untold { get; set; } = [];
}

internal sealed class OwnedItem
{
    public string Id { get; set; } = "";
    public long Count { get; set; } = 1;
    public long OwnedAt { get; set; }
    public long UpdatedAt { get; set; }

    /// <summary>"level", "shards", "experience" or "stars", by kind.</summary>
    public Dictionary<string, double> Numbers { get; set; } = [];

    /// <summary>"rarity" of rolled equipment.</summary>
    public Dictionary<string, string> Texts { get; set; } = [];
    public Dictionary<string, long> Attributes { get; set; } = [];

    public int Number(string name) => (int)Numbers.GetValueOrDefault(name);
}

internal sealed class EquipmentState : IPlayerState
{
    public static string Name => "equipment";

    /// <summary>Instance id by slot.</summary>
    public Dictionary<int, string> Slots { get; set; } = [];
}
