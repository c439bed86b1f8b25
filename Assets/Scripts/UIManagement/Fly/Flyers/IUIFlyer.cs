using System;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>One moving piece of a flight. Its sequence moves it and calls the methods; the flight listens to the events.</summary>
public interface IUIFlyer
{
    event Action? OnStart;

    /// <summary>The flyer has arrived, or its travel was cut short.</summary>
    event Action? OnComplete;

    /// <summary>The flyer was thrown away without arriving.</summary>
    event Action? OnDiscarded;

    /// <summary>The caller allows the flyer to travel.</summary>
    bool Confirmed { get; set; }

    /// <summary>The flyer has finished bursting out and lies near the start.</summary>
    bool Dropped { get; set; }

    RectTransform RectTransform { get; }

    void Start();

    void Complete();

    void Discard();

    void ClearListeners();
}
