using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Tarnwick.InputService;

/// <summary>
/// The game's actions by property, for code that listens without a player. It has a set of its own, switched off at first.
/// </summary>
public sealed partial class InputActions : IEnumerable<InputAction>, IDisposable
{
    public InputActions()
    {
        asset = Content.Get<InputActionSet>("Input/InputActions").Copy();
        Player = new PlayerActions(asset["Player"]);
        UI = new UIActions(asset["UI"]);
        World = new WorldActions(asset["World"]);
    }

    public InputActionSet asset { get; }

    public PlayerActions Player { get; }

    public UIActions UI { get; }

    public WorldActions World { get; }

    public InputBinding? bindingMask
    {
        get => asset.BindingMask;
        set => asset.BindingMask = value;
    }

    public IReadOnlyList<string>? devices
    {
        get => asset.Devices;
        set => asset.Devices = value;
    }

    /// <summary>There are none: all devices work side by side.</summary>
    public IReadOnlyList<string> controlSchemes => [];

    public IEnumerable<InputBinding> bindings => this.SelectMany(action => action.Bindings);

    public bool Contains(InputAction action) => asset.Actions.Contains(action);

    public void Enable() => asset.Enable();

    public void Disable() => asset.Disable();

    /// <summary>By its name, or by its id, which is that of its map before it: "World/Click".</summary>
    public InputAction? FindAction(string nameOrId, bool throwIfNotFound = false) =>
        asset.FindAction(nameOrId) ?? (throwIfNotFound ? throw new KeyNotFoundException($"there is no input action \"{nameOrId}\"") : null);

    /// <summary>The first action with a binding that matches, and where that binding stands in it; else -1.</summary>
    public int FindBinding(InputBinding mask, out InputAction? action)
    {
        foreach (var candidate in this)
        {
            action = candidate;
            for (var i = 0; i < candidate.Bindings.Count; i++)
                if (candidate.Bindings[i].Matches(mask)) return i;
        }
        action = null;
        return -1;
    }

    public IEnumerator<InputAction> GetEnumerator() => asset.Actions.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Dispose() => asset.Disable();
}
