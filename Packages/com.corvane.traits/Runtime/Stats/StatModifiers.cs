using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Modifiers;

namespace Corvane.Traits.Stats;

/// <summary>Modifiers addressed by the record of their stat. Those for a stat that the collection lacks are ignored.</summary>
public class StatModifiers(StatCollection stats) : IStatModifiers
{
    public void Add(string key, StatModifier modifier) => Find(modifier.Stat)?.Add(key, modifier.Value);

    public void Add(string key, IEnumerable<StatModifier> modifiers)
    {
        foreach (var modifier in modifiers) Add(key, modifier);
    }

    public void Remove(string key, StatModifier modifier) => Find(modifier.Stat)?.Remove(key, modifier.Value);

    public void Remove(string key, IEnumerable<StatModifier> modifiers)
    {
        foreach (var modifier in modifiers) Remove(key, modifier);
    }

    public void RemoveAll(string key)
    {
        foreach (var stat in stats.Values) stat.Modifiers.RemoveAll(key);
    }

    public void ClearAll()
    {
        foreach (var stat in stats.Values) stat.Modifiers.Clear();
    }

    public void Update(string key, StatModifier modifier) => Find(modifier.Stat)?.Update(key, modifier.Value);

    /// <summary>Replaces the key's modifiers on the stats that the list names; other stats keep theirs.</summary>
    public void Update(string key, IEnumerable<StatModifier> modifiers)
    {
        foreach (var group in modifiers.GroupBy(modifier => modifier.Stat, modifier => modifier.Value))
            Find(group.Key)?.Update(key, group);
    }

    private ModifierCollection? Find(StatRecord record) => stats.Get(record.Id)?.Modifiers;
}
