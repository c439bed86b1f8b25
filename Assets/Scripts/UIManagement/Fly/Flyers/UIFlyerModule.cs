/*
 * Gives an item cell the events and flags of a flyer, implementing the interface directly because
 * its base class is already the module. The cell's own RectTransform is what moves, and disabling
 * the module drops the listeners of the flight.
 */
using System;
using Engine;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Fly;

/// <summary>Lets a whole item cell fly.</summary>
public sealed class UIFlyerModule : ItemElementModule, IUIFlyer
{
    public event Action? OnStart;
    public event Action? OnComplete;
    public event Action? OnDiscarded;

    public bool Confirmed { get; set; }

    public bool Dropped { get; set; }

    RectTransform IUIFlyer.RectTransform => ItemElement.RectTransform;

    public override void Disable() => ClearListeners();

    public void Start() => OnStart.TryInvoke();

    public void Complete() => OnComplete.TryInvoke();

    public void Discard() => OnDiscarded.TryInvoke();

    public void ClearListeners() => OnStart = OnComplete = OnDiscarded = null;
}
