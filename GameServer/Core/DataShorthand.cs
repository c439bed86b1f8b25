using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tarnwick.Pawns.Equipments;

namespace GameServer.Core;

/// <summary>
/// Spells out what authors write shorter than clients read it. A weighted entry that names a set of gear becomes one entry for each of its
/// pieces, so new gear is found wherever its set is. A slot is written as a word, and a total weight that isn't written is added up.
/// </summary>
internal sealed class DataShorthand
{
    private const string Slot = "equipment-slot";

    private readonly ILookup<string, string> _pieces;

    public DataShorthand(string inventoryFile) => _pieces = Pieces(inventoryFile).ToLookup(piece => piece.Set, piece => piece.Item);

    /// <param name="unknown">Receives the place of a slot that doesn't exist, and what is wrong with it.</param>
    public void SpellOut(JsonNode? node, Action<string, string> unknown)
    {
        if (node is JsonArray list)
            foreach (var entry in list) SpellOut(entry, unknown);
        if (node is not JsonObject record) return;

        if (record["weighted"] is JsonArray { Count: > 0 } weighted) SpellOutLoot(record, weighted);
        if (record[Slot] is JsonValue slot && slot.GetValueKind() == JsonValueKind.String) record[Slot] = SlotNumber(slot, unknown);
        foreach (var member in record.ToList()) SpellOut(member.Value, unknown);
    }

    private static int SlotNumber(JsonValue slot, Action<string, string> unknown)
    {
        if (!Enum.TryParse<PawnEquipmentSlot>(slot.GetValue<string>(), out var known))
            unknown(slot.GetPath(), $"there is no slot \"{slot}\", only {string.Join(", ", Enum.GetNames<PawnEquipmentSlot>())}.");
        return (int)known;
    }

    private void SpellOutLoot(JsonObject loot, JsonArray weighted)
    {
        var entries = weighted.ToList();
        weighted.Clear();
        foreach (var entry in entries.SelectMany(SpellOutEntry)) weighted.Add(entry);
        if (!loot.ContainsKey("total_weight")) loot["total_weight"] = weighted.Sum(Weight);

        static long Weight(JsonNode? entry) => entry?["weight"] is JsonValue weight && weight.TryGetValue(out long value) ? value : 0;
    }

    private IEnumerable<JsonNode?> SpellOutEntry(JsonNode? entry)
    {
        if (entry?["items"] is not JsonObject { Count: 1 } items || !_pieces.Contains(items.First().Key)) return [entry];
        var (set, amount) = items.First();
        return _pieces[set].Select(piece =>
        {
            var copy = entry.DeepClone();
            copy["items"] = new JsonObject { [piece] = amount?.DeepClone() };
            return copy;
        });
    }

    /// <summary>Returns nothing from a file that can't be read: its own reader tells why.</summary>
    private static List<(string Set, string Item)> Pieces(string inventoryFile)
    {
        try
        {
            var items = JsonNode.Parse(File.ReadAllBytes(inventoryFile), null, DataFile.Options)?["config"]?["items"]?.AsObject() ?? [];
            return [.. items.SelectMany(item => (item.Value?["item_sets"]?.AsArray() ?? []).Select(set => (set!.GetValue<string>(), item.Key)))];
        }
        catch (Exception e) when (e is IOException or JsonException or InvalidOperationException)
        {
            return [];
        }
    }
}
