using System.Collections.Generic;
using Corvane.Traits.Modifiers;

namespace Tarnwick.Utility.Extensions;

public static class TraitsExt
{
    /// <summary>What the first modifier of a stat gives, or 0.</summary>
    public static float Value(this IEnumerable<StatModifier> modifiers, string id)
    {
        foreach (var modifier in modifiers)
            if (modifier.Stat.Id == id) return modifier.Value.Value;
        return 0;
    }
}
