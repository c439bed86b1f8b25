using System;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Energies;

public sealed class EnergyRecord : ItemRecord;

/// <summary>Something that refills by itself, such as fuel. It is an item like others in costs, rewards and counters.</summary>
public sealed class EnergyEntity(ItemDescription about) : ItemEntity(about)
{
    public event Action<EnergyEntity>? OnStartedGenerating;

    /// <summary>The timer is still there.</summary>
    public event Action<EnergyEntity>? OnStopGenerating;

    public event Action? OnConsumed;

    /// <summary>Until the next unit is there; none while it is full.</summary>
    public Timer? Timer { get; private set; }

    /// <summary>Takes the amount immediately. The server's own value follows.</summary>
    public void Consume(long amount)
    {
        Count = Math.Max(0, Count - amount);
        OnConsumed.TryInvoke();
    }

    public void StartGenerating(Timer timer)
    {
        Timer = timer;
        OnStartedGenerating.TryInvoke(this);
    }

    public void StopGenerating()
    {
        OnStopGenerating.TryInvoke(this);
        Timer = null;
    }
}
