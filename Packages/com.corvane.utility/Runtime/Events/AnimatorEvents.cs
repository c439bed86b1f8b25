using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine;

namespace Corvane.Utility;

public enum AnimatorStateEventCacheMode
{
    OnWake = 0,

    /// <summary>The owner calls <see cref="AnimatorEvents.CacheStateEvents"/>.</summary>
    Manual = 1,
}

/// <summary>Passes the events of clips on to code, by name; with an animator, those of its states too.</summary>
public sealed class AnimatorEvents : Component
{
    private readonly Dictionary<string, Action> _events = [];
    private readonly Dictionary<string, AnimatorStateEvents> _stateEvents = [];

    [Authored] private Animator? animator;

    [Authored]
    public AnimatorStateEventCacheMode StateEventCacheMode { get; set; }

    /// <summary>Callbacks of one name are called in the order in which they came; one added during a call, from the next call on.</summary>
    public void Add(string name, Action callback) => _events[name] = _events.GetValueOrDefault(name) + callback;

    /// <summary>Removes all callbacks of the name, whoever added them.</summary>
    public void Remove(string name) => _events.Remove(name);

    /// <summary>Removes one callback and leaves the others of that name.</summary>
    public void Remove(string name, Action callback)
    {
        if (_events.GetValueOrDefault(name) - callback is { } others) _events[name] = others;
        else _events.Remove(name);
    }

    public void Clear() => _events.Clear();

    [CalledByAnimation]
    public void Call(string name) => _events.GetValueOrDefault(name)?.Invoke();

    /// <summary>Takes "Name" or "Name;layer": does nothing while that layer blends between states.</summary>
    [CalledByAnimation]
    public void CallNoTransition(string name)
    {
        var parts = name.Split(';');
        var layer = 0;
        if (parts.Length > 1) int.TryParse(parts[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out layer);
        if (animator?.IsInTransition(layer) != true) Call(parts[0]);
    }

    public void CacheStateEvents()
    {
        if (animator is null) return;
        foreach (var events in animator.GetBehaviours<AnimatorStateEvents>())
            if (!_stateEvents.TryAdd(events.Key, events))
                throw new InvalidOperationException($"Duplicate AnimatorStateEvents with key: {events.Key}");
    }

    public bool TryGetStateEvents(string key, [NotNullWhen(true)] out AnimatorStateEvents? stateEvents) =>
        _stateEvents.TryGetValue(key, out stateEvents);

    public void ClearStateEvents() => _stateEvents.Clear();

    protected override void Waking()
    {
        if (StateEventCacheMode == AnimatorStateEventCacheMode.OnWake) CacheStateEvents();
    }
}
