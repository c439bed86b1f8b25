using System;
using Engine;

namespace Tarnwick.Drone.UI.BusinessButtons;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: The button can't empty a safe yet.
public sealed class DroneBusinessClaimButton : Component
{
    public event Action? OnCollect;
    public event Action? OnCollectEmpty;
}
