using System.Collections.Generic;
using System.Collections.Specialized;
using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Corvane.Utility;

public static class CollectionExt
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? collection) =>
        collection is not { Count: > 0 };

    public static T First<T>(this IReadOnlyList<T> list) => list[0];

    public static T Last<T>(this IReadOnlyList<T> list) => list[^1];

    /// <summary>Returns a random element, or the default value if the list is empty.</summary>
    public static T? Random<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : list[Rng.Range(0, list.Count)];

    /// <summary>Files a value under a key that may hold several.</summary>
    public static void Add<TKey, TValue>(this Dictionary<TKey, List<TValue>> dictionary, TKey key, TValue value)
        where TKey : notnull
    {
        if (dictionary.TryGetValue(key, out var values)) values.Add(value);
        else dictionary.Add(key, [value]);
    }

    /// <summary>The key stays, even when its last value goes.</summary>
    public static void Remove<TKey, TValue>(this Dictionary<TKey, List<TValue>> dictionary, TKey key, TValue value)
        where TKey : notnull
    {
        if (dictionary.TryGetValue(key, out var values)) values.Remove(value);
    }

    public static bool AddIfNotContains<T>(this List<T> list, T item)
    {
        if (list.Contains(item)) return false;
        list.Add(item);
        return true;
    }

    public static T AddReturn<T>(this List<T> list, T item)
    {
        list.Add(item);
        return item;
    }

    public static void Enqueue<T>(this Queue<T> queue, T[] items)
    {
        foreach (var item in items) queue.Enqueue(item);
    }

    /// <summary>In place.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var i = 0; i < list.Count - 1; i++)
        {
            var other = Rng.Range(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>The key's place in the order of insertion; -1 when it is absent.</summary>
    public static int IndexOf(this OrderedDictionary dictionary, object key)
    {
        var index = 0;
        foreach (var present in dictionary.Keys)
        {
            if (key.Equals(present)) return index;
            index++;
        }
        return -1;
    }
}
