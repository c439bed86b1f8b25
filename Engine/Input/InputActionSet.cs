using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>All actions of a game by situation, with the controls that trigger them.</summary>
public sealed class InputActionSet : Asset
{
    private InputBinding? _bindingMask;
    private IReadOnlyList<string>? _devices;

    [Authored] private List<InputActionMap> maps = [];

    public IReadOnlyList<InputActionMap> Maps => maps;

    public IEnumerable<InputAction> Actions => maps.SelectMany(map => map.Actions);

    /// <summary>With a mask only the bindings that match it are read.</summary>
    public InputBinding? BindingMask
    {
        get => _bindingMask;
        set
        {
            _bindingMask = value;
            Resolve();
        }
    }

    /// <summary>The only devices that are read, such as "Keyboard". Without a list all are.</summary>
    public IReadOnlyList<string>? Devices
    {
        get => _devices;
        set
        {
            _devices = value;
            Resolve();
        }
    }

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

    /// <summary>The same actions with a state and listeners of their own, all switched off.</summary>
    public InputActionSet Copy()
    {
        var copy = new InputActionSet { Name = Name, maps = maps.ConvertAll(map => map.Copy()) };
        copy.Resolve();
        return copy;
    }

    public void Enable() => maps.ForEach(map => map.Enable());

    public void Disable() => maps.ForEach(map => map.Disable());

    /// <summary>Ends every running action of every map.</summary>
    public void Reset()
    {
        foreach (var action in Actions) action.Reset();
    }

    protected internal override void Built() => Resolve();

    private void Resolve()
    {
        foreach (var action in Actions)
        {
            try
            {
                action.Resolve(Counts);
            }
            catch (FormatException failure)
            {
                Mistake(failure.Message, action);
            }
        }
    }

    private bool Counts(InputBinding binding, string path) =>
        (_bindingMask is null || binding.Matches(_bindingMask))
        && (_devices is null || path.StartsWith('*') || _devices.Any(device => path.StartsWith($"<{device}>", StringComparison.Ordinal)));
}
