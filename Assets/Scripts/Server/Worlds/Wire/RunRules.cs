using System;

namespace Tarnwick.Server.Worlds;

/// <summary>How a run's loot is counted. Game and server both use this, so that what the player sees is what he gets.</summary>
public static class RunRules
{
    /// <summary>The gold coins that it costs to keep the resources of a failed run.</summary>
    public const int KEEP_RESOURCES_COST = 15;

    public const int BONUS_PERCENT = 15;

    /// <summary>How much of a node's yield still fits into the trunk. What weighs nothing always fits.</summary>
    public static int Fitting(int amount, int weight, int capacity, int carriedWeight) =>
        weight > 0 ? Math.Min(amount, Math.Max(0, capacity - carriedWeight) / weight) : amount;

    /// <summary>The total of one resource or currency with the bonus, which is at least 1.</summary>
    public static int WithBonus(int amount) => amount + (int)Math.Max(1, (long)amount * BONUS_PERCENT / 100);
}
