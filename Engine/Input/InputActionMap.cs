using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The actions that belong to one situation. They trigger in the order in which they are written.</summary>
public sealed class InputActionMap
{
    [Authored(Required = true)] public string Name { get; private set; } = "";

    [Authored] private List<InputAction> actions = [];

    public IReadOnlyList<InputAction> Actions => actions;

    public bool Enabled { get; private set; }

    public InputAction this[string action] => Find(action) ?? throw new KeyNotFoundException($"the input map {Name} has no action \"{action}\"");

    public InputAction? Find(string action)
    {
        foreach (var candidate in actions)
            if (string.Equals(candidate.Name, action, StringComparison.Ordinal)) return candidate;
        return null;
    }

    public void Enable()
    {
        if (Enabled) return;
        Enabled = true;
        foreach (var action in actions) action.Reset();
        Input.Add(this);
    }

    /// <summary>Ends running actions; none triggers until the map is enabled again.</summary>
    public void Disable()
    {
        if (!Enabled) return;
        Enabled = false;
        Input.Remove(this);
        foreach (var action in actions) action.Reset();
    }

    internal InputActionMap Copy() => new() { Name = Name, actions = actions.ConvertAll(action => action.Copy()) };

    internal void Advance()
    {
        foreach (var action in actions)
            if (Enabled) action.Advance();
    }
}
