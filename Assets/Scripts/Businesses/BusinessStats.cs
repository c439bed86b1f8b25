using System.Collections.Generic;

namespace Tarnwick.Businesses;

/// <summary>The stats of one business, by stat id.</summary>
public sealed class BusinessStats(IReadOnlyDictionary<string, float> baseStats)
{
    /// <summary>The values of the definition, from which the formulas start.</summary>
    public IReadOnlyDictionary<string, float> Base { get; } = baseStats;

    /// <summary>The values that the server reports. The map is empty while the business is locked.</summary>
    public IReadOnlyDictionary<string, float> Current { get; private set; } = new Dictionary<string, float>();

    /// <summary>The values at the next level, computed by the game.</summary>
    public IReadOnlyDictionary<string, float> Next { get; private set; } = new Dictionary<string, float>();

    public float Power => Current.GetValueOrDefault("power");
    public float Income => Current.GetValueOrDefault("income");
    public float Efficiency => Current.GetValueOrDefault("efficiency");
    public float Comfort => Current.GetValueOrDefault("comfort");
    public float Capacity => Current.GetValueOrDefault("capacity");

    public void Patch(IReadOnlyDictionary<string, float>? current = null, IReadOnlyDictionary<string, float>? next = null) =>
        (Current, Next) = (current ?? Current, next ?? Next);
}
