using System.Collections.Generic;

namespace Tarnwick.Utility.Extensions;

public static class DictionaryExt
{
    /// <summary>Adds what is missing; what is there keeps its value.</summary>
    public static void Combine<TKey, TValue>(this Dictionary<TKey, TValue> target, IReadOnlyDictionary<TKey, TValue> source)
        where TKey : notnull
    {
        foreach (var (key, value) in source) target.TryAdd(key, value);
    }
}
