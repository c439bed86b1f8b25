using System;

namespace Tarnwick.Drone;

#pragma warning disable CS0067 // Nothing raises the event yet.

// TODO: Taps don't look for buildings yet.
public sealed class DroneClickHandler
{
    /// <summary>The argument is null for a tap that hit nothing.</summary>
    public event Action<IDroneClickable?>? OnClick;
}

public interface IDroneClickable
{
    void Click();
}
