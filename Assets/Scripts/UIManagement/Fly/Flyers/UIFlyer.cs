/*
 * Holds the events and flags of a flyer and raises each event from its matching method. A subclass
 * that overrides Start has to call the base, or OnStart is not raised.
 */
using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The base of flyers that have a pooled template of their own.</summary>
public abstract class UIFlyer : CanvasComponent, IUIFlyer
{
    public event Action? OnStart;
    public event Action? OnComplete;
    public event Action? OnDiscarded;

    public bool Confirmed { get; set; }

    public bool Dropped { get; set; }

    public virtual void Start() => OnStart.TryInvoke();

    public void Complete() => OnComplete.TryInvoke();

    public void Discard() => OnDiscarded.TryInvoke();

    /// <summary>
    /// Drops all listeners together, so that a reused flyer does not report to an earlier flight.
    /// </summary>
    public void ClearListeners() => OnStart = OnComplete = OnDiscarded = null;
}
