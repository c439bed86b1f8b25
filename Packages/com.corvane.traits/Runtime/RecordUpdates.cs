using System;
using System.Collections.Generic;

namespace Corvane.Traits;

/// <summary>
/// Who wants to hear that a record was edited. Records live as long as the game and entities don't, so listeners are held weakly:
/// each keeps its own callback alive.
/// </summary>
internal sealed class RecordUpdates
{
    private readonly List<WeakReference<Action>> _listeners = [];
    private int _tidyAt = 16;

    public void Add(WeakReference<Action> listener)
    {
        if (_listeners.Count >= _tidyAt)
        {
            _listeners.RemoveAll(static known => !known.TryGetTarget(out _));
            _tidyAt = Math.Max(16, _listeners.Count * 2);
        }
        _listeners.Add(listener);
    }

    public void Raise()
    {
        foreach (var listener in _listeners.ToArray())
            if (listener.TryGetTarget(out var callback)) callback();
    }
}
