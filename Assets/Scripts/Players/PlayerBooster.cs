using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>Whether the player's tool is boosted. Nothing grants the boost yet.</summary>
public sealed class PlayerBooster : Component
{
    public event Action? OnTimerEnd;
    public event Action? OnActivatePermanent;
    public event Action? OnActivationToolEffect;

    public bool Active { get; private set; }

    /// <summary>It was bought.</summary>
    public bool Permanent { get; private set; }

    internal void Activate(bool permanent)
    {
        (Active, Permanent) = (true, Permanent || permanent);
        (permanent ? OnActivatePermanent : OnActivationToolEffect).TryInvoke();
    }

    internal void EndTimer()
    {
        Active = Permanent;
        if (!Active) OnTimerEnd.TryInvoke();
    }
}
