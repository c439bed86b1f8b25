using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>All actions of a game by situation, with the controls that trigger them.</summary>
public sealed class InputActionSet : Asset
{
    [Authored] private List<InputActionMap> maps = [];

    public IReadOnlyList<InputActionMap> Maps => maps;

    public InputActionMap this[string map] => Find(map) ?? throw new KeyNotFoundException($"{Name} has no input map \"{map}\"");

    public InputActionMap? Find(string map)
    {
        foreach (var candidate in maps)
            if (candidate.Name == map) return candidate;
        return null;
    }

    /// <summary>By its own name, or with that of its map: "World/Click".</summary>
    public InputAction? FindAction(string name)
    {
        var cut = name.IndexOf('/');
        foreach (var map in maps)
            if ((cut < 0 || name.AsSpan(0, cut).SequenceEqual(map.Name)) && map.Find(name[(cut + 1)..]) is { } found) return found;
        return null;
    }

    protected internal override void Built()
    {
        foreach (var map in maps)
        {
            foreach (var action in map.Actions)
            {
                try
                {
                    action.Resolve();
                }
                catch (FormatException failure)
                {
                    Mistake(failure.Message, action);
                }
            }
        }
    }

    /// <summary>Ends every running action of every map.</summary>
    public void Reset()
    {
        foreach (var map in maps)
            foreach (var action in map.Actions) action.Reset();
    }
}
