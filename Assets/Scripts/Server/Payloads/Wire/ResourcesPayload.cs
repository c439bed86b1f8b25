/*
 * Holds amounts by id in two optional maps, one for items and one for currencies. Patch adds
 * further amounts to each side through Combine, and Values builds a merged view for readers who
 * don't care about the side.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Payloads;

/// <summary>Amounts of items and currencies: costs, recipe inputs, fill requests.</summary>
public sealed class ResourcesPayload
{
    /// <summary>
    /// Explicit fields are needed because Combine takes them by ref, which a property doesn't
    /// allow.
    /// </summary>
    private Dictionary<string, long>? _items;
    private Dictionary<string, long>? _currencies;

    [JsonPropertyName("items"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public Dictionary<string, long>? Items { get => _items; set => _items = value; }

    [JsonPropertyName("currencies"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public Dictionary<string, long>? Currencies { get => _currencies; set => _currencies = value; }

    /// <summary>Items, then currencies, in one map.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<string, long> Values
    {
        // Builds a new map on each read, so keep the result when looping, and don't expect later
        // patches to show in it.
        get
        {
            var values = new Dictionary<string, long>();
            foreach (var (id, amount) in _items ?? []) values[id] = amount;
            foreach (var (id, amount) in _currencies ?? []) values[id] = amount;
            return values;
        }
    }

    /// <summary>Adds the amounts. The first map given for a side is taken over, not copied.</summary>
    public void Patch(Dictionary<string, long>? items, Dictionary<string, long>? currencies)
    {
        Combine(ref _items, items);
        Combine(ref _currencies, currencies);
    }

    private static void Combine(ref Dictionary<string, long>? target, Dictionary<string, long>? source)
    {
        if (source == null) return;
        if (target == null)
        {
            // Later patches write into this very map: after {a: 2} and then {a: 3, b: 1}, the
            // first caller's map holds {a: 5, b: 1}.
            target = source;
            return;
        }
        foreach (var (id, amount) in source) target[id] = target.GetValueOrDefault(id) + amount;
    }
}
