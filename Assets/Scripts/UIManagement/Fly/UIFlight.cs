using System;
using System.Collections.Generic;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Fly;

/// <summary>One running flight. It counts its flyers down and raises the caller's callbacks, the last one exactly once.</summary>
internal sealed class UIFlight(UIFlySettings settings, Action<UIFlight> onEnded)
{
    private readonly List<IUIFlyer> _flyers = [];
    private readonly UIFlyEvents _events = settings.UIFlyEvents;
    private readonly Action? _onDiscarded = settings.OnDiscarded;
    private bool _anyDiscarded;

    /// <summary>A copy, because flyers leave the list as soon as they arrive or are discarded.</summary>
    public IUIFlyer[] Flyers => [.. _flyers];

    public void Add(IUIFlyer flyer)
    {
        _flyers.Add(flyer);
        flyer.OnComplete += () => Remove(flyer, arrived: true);
        flyer.OnDiscarded += () => Remove(flyer, arrived: false);
    }

    /// <summary>Lets all remaining flyers arrive now.</summary>
    public void Finish()
    {
        foreach (var flyer in Flyers)
            if (_flyers.Contains(flyer)) flyer.Complete();
    }

    /// <summary>Ends the flight without any callback, for when the game scene is gone.</summary>
    public void Abandon()
    {
        foreach (var flyer in _flyers) flyer.ClearListeners();
        _flyers.Clear();
    }

    private void Remove(IUIFlyer flyer, bool arrived)
    {
        if (!_flyers.Remove(flyer)) return;
        _anyDiscarded |= !arrived;
        if (_flyers.Count == 0)
        {
            onEnded(this);
            (_anyDiscarded ? _onDiscarded : _events.OnComplete).TryInvoke();
        }
        else if (arrived)
        {
            _events.OnUpdate.TryInvoke();
        }
    }
}
