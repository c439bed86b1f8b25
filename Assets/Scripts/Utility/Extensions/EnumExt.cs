/*
 * Draws a random enum value that is not on a list.
 */
using System;
using System.Collections.Generic;

namespace Tarnwick.Utility.Extensions;

public static class EnumExt
{
    /// <summary>Any other value of the enumeration.</summary>
    public static T GetRandom<T>(this T _, List<T> exclude) where T : struct, Enum
    {
        // The receiver only supplies T and can be drawn itself unless the list holds it.
        var candidates = Array.FindAll(Enum.GetValues<T>(), value => !exclude.Contains(value));
        if (candidates.Length == 0) throw new ArgumentException("No valid enums left to choose from after exclusion.");
        return candidates[Random.Shared.Next(candidates.Length)];
    }
}
