using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Modifiers;
using Corvane.Traits.Stats;
using Tarnwick.AssetManagement;
using Tarnwick.Server.Businesses.Payloads.Definitions;

namespace Tarnwick.Utility.Repository;

/// <summary>Values by stat id, as the server writes them, into modifiers of the authored stats.</summary>
public sealed class ModifierMapper(AssetManager assetManager)
{
    private const string BaseStat = "bs-";

    private Dictionary<string, StatRecord>? _stats;

    private Dictionary<string, StatRecord> Stats => _stats ??= assetManager.References.Stats.ToDictionary(stat => stat.Id);

    /// <summary>The bonuses of an item set. Each id must be a stat.</summary>
    public StatModifier[] Map(IReadOnlyDictionary<string, int> values) =>
        [.. values.Select(entry => Create(Stats[entry.Key], ValueType.Decimal, entry.Value))];

    /// <summary>The stats among the properties of an item definition.</summary>
    public Dictionary<string, StatModifier> Map(IReadOnlyDictionary<string, double> properties) =>
        Collect(properties.Select(entry => (entry.Key, (float)entry.Value)), ValueType.Integer);

    /// <summary>The stats of an owned item.</summary>
    public Dictionary<string, StatModifier> Map(IReadOnlyDictionary<string, long> values) =>
        Collect(values.Select(entry => (entry.Key, (float)entry.Value)), ValueType.Decimal);

    /// <summary>The base stats among the properties of an item definition: "bs-power" is the base of "power".</summary>
    public Dictionary<string, StatModifier> MapBaseStats(IReadOnlyDictionary<string, double> properties) =>
        Collect(properties.Where(entry => entry.Key.Contains(BaseStat, StringComparison.Ordinal))
            .Select(entry => (entry.Key.Replace(BaseStat, "", StringComparison.Ordinal), (float)entry.Value)), ValueType.Integer);

    public IReadOnlyDictionary<string, float> Map(BusinessStatsDefinition stats) => new Dictionary<string, float>(stats.ToEnumerable());

    private Dictionary<string, StatModifier> Collect(IEnumerable<(string Id, float Value)> values, ValueType type)
    {
        var modifiers = new Dictionary<string, StatModifier>();
        foreach (var (id, value) in values)
            if (Stats.TryGetValue(id, out var stat)) modifiers.Add(id, Create(stat, type, value));
        return modifiers;
    }

    private static StatModifier Create(StatRecord stat, ValueType type, float value) => new(stat, new Modifier(ModifierType.Constant, type, value));
}
