using System;
using Engine;

namespace Tarnwick.Businesses;

/// <summary>What happens in the scene when a business or a component reaches a level.</summary>
[Authored]
public sealed class BusinessUpgradeEvent
{
    public int Level { get; set; }

    public AuthoredEvent OnCompleted { get; set; } = new();

    internal static void RunAt(BusinessUpgradeEvent[] events, int level) => Array.Find(events, entry => entry.Level == level)?.OnCompleted.Invoke();

    internal static void RunUpTo(BusinessUpgradeEvent[] events, int level)
    {
        foreach (var entry in events)
            if (entry.Level <= level) entry.OnCompleted.Invoke();
    }
}
