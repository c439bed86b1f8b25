using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;

namespace Corvane.Traits.Modifiers;

/// <summary>Modifiers filed under the key of their source, so that a source can take back exactly what it added.</summary>
public class ModifierCollection
{
    private readonly List<Modifier> _values = [];
    private readonly Dictionary<string, List<Modifier>> _indexedValues = [];

    public event Action<Modifier>? OnModifierAdded;
    public event Action<Modifier>? OnModifierRemoved;
    internal event Action<IReadOnlyList<Modifier>>? OnCollectionChanged;

    /// <summary>In order of addition.</summary>
    public IReadOnlyList<Modifier> Values => _values;

    /// <summary>The same for values, which are read at every turn.</summary>
    internal ReadOnlySpan<Modifier> Span => CollectionsMarshal.AsSpan(_values);

    public IReadOnlyList<Modifier> Get(string key) => _indexedValues.GetValueOrDefault(key) ?? [];

    public void Add(string key, Modifier modifier)
    {
        if (_indexedValues.TryGetValue(key, out var filed)) filed.Add(modifier);
        else _indexedValues.Add(key, [modifier]);
        _values.Add(modifier);
        OnModifierAdded?.Invoke(modifier);
        OnCollectionChanged?.Invoke([modifier]);
    }

    /// <summary>The key must be free.</summary>
    public void Add(string key, IEnumerable<Modifier> modifiers)
    {
        var added = modifiers.ToArray();
        File(key, added);
        _values.AddRange(added);
        Announce(added);
    }

    public void Remove(string key, Modifier modifier) => Remove(key, [modifier]);

    public void Remove(string key, IEnumerable<Modifier> modifiers)
    {
        var removed = modifiers.ToArray();
        foreach (var modifier in removed)
        {
            if (_indexedValues.TryGetValue(key, out var filed))
            {
                filed.Remove(modifier);
                if (filed.Count == 0) _indexedValues.Remove(key);
            }
            _values.Remove(modifier);
            OnModifierRemoved?.Invoke(modifier);
        }
        OnCollectionChanged?.Invoke(removed);
    }

    public void RemoveAll(string key)
    {
        if (!_indexedValues.Remove(key, out var removed)) return;
        foreach (var modifier in removed)
        {
            _values.Remove(modifier);
            OnModifierRemoved?.Invoke(modifier);
        }
        OnCollectionChanged?.Invoke(removed);
    }

    public void Clear()
    {
        var removed = _values.ToArray();
        _indexedValues.Clear();
        _values.Clear();
        OnCollectionChanged?.Invoke(removed);
    }

    public void Update(string key, Modifier modifier) => Update(key, [modifier]);

    /// <summary>
    /// Replaces what the key holds. The new modifiers count before the old ones go: no notice in between shows the value with
    /// neither or with both, which would cut a health that hangs on it.
    /// </summary>
    public void Update(string key, IEnumerable<Modifier> modifiers)
    {
        var updated = modifiers.ToArray();
        _values.AddRange(updated);
        RemoveAll(key);
        File(key, updated);
        Announce(updated);
    }

    private void File(string key, Modifier[] modifiers)
    {
        if (modifiers.Length > 0) _indexedValues.Add(key, [.. modifiers]);
    }

    private void Announce(Modifier[] added)
    {
        foreach (var modifier in added) OnModifierAdded?.Invoke(modifier);
        OnCollectionChanged?.Invoke(added);
    }
}
