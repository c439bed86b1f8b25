using System;
using System.Collections.Generic;
using Engine;

namespace Tarnwick.InputService;

/// <summary>The base class for wrappers of one action map. Listeners receive all its actions through a callback interface.</summary>
public abstract class InputMapView<TCallbacks>(InputActionMap map) where TCallbacks : class
{
    private readonly HashSet<TCallbacks> _registered = [];

    public bool enabled => map.Enabled;

    public InputActionMap Get() => map;

    public void Enable() => map.Enable();

    public void Disable() => map.Disable();

    /// <summary>Adds a listener, unless it is already there. Each method is called when its action starts, is performed and is cancelled.</summary>
    public void AddCallbacks(TCallbacks? instance)
    {
        if (instance is null || !_registered.Add(instance)) return;
        foreach (var (action, handler) in Handlers(instance))
        {
            action.OnStarted += handler;
            action.OnPerformed += handler;
            action.OnCanceled += handler;
        }
    }

    public void RemoveCallbacks(TCallbacks? instance)
    {
        if (instance is null || !_registered.Remove(instance)) return;
        foreach (var (action, handler) in Handlers(instance))
        {
            action.OnStarted -= handler;
            action.OnPerformed -= handler;
            action.OnCanceled -= handler;
        }
    }

    /// <summary>Replaces all listeners with this one.</summary>
    public void SetCallbacks(TCallbacks? instance)
    {
        foreach (var other in new List<TCallbacks>(_registered)) RemoveCallbacks(other);
        AddCallbacks(instance);
    }

    protected abstract IEnumerable<(InputAction, Action<InputContext>)> Handlers(TCallbacks instance);
}
