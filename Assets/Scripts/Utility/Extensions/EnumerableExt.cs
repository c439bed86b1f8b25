using System;
using System.Collections.Generic;

namespace Tarnwick.Utility.Extensions;

public static class EnumerableExt
{
    /// <summary>Any element, each as likely as the others, in one pass.</summary>
    public static T Random<T>(this IEnumerable<T> source)
    {
        var count = 0;
        T? choice = default;
        foreach (var element in source)
            if (System.Random.Shared.Next(++count) == 0) choice = element;
        return count > 0 ? choice! : throw new InvalidOperationException("Collection is empty.");
    }
}
