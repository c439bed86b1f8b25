using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Quotas;

public readonly record struct QuotaEntityPatchRequest(int? UsageCount);

/// <summary>An allowance of uses that refills on the server's schedule, with a cooldown after each use.</summary>
public sealed class QuotaEntity(string id, int limit, Timer usageCooldownTimer, Timer resetTimer)
{
    /// <summary>Raised after every patch. A patch can restart the timers, so subscribe to them again here.</summary>
    public event Action? OnUpdated;

    public string Id => id;

    public int Limit => limit;

    /// <summary>It starts over when the reset timer ends, whether or not the server has been asked since.</summary>
    public int UsageCount { get => resetTimer.Completed ? 0 : field; private set; }

    public Timer UsageCooldownTimer => usageCooldownTimer;

    /// <summary>Runs until the server sets the count back to 0.</summary>
    public Timer ResetTimer => resetTimer;

    public bool Available => UsageCount < Limit && UsageCooldownTimer.Completed;

    public int AvailableUsages => Limit - UsageCount;

    public void Patch(QuotaEntityPatchRequest request)
    {
        UsageCount = request.UsageCount ?? UsageCount;
        OnUpdated.TryInvoke();
    }
}
