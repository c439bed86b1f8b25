using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Utility.Extensions;

/// <summary>Typed reads from the loose property maps that the server attaches to items and locations.</summary>
public static class ServerPropertyExt
{
    /// <summary>A missing key or a value of another type is an error.</summary>
    public static T? Get<T>(this IReadOnlyDictionary<string, object?> properties, string key) => (T?)properties[key];

    /// <summary>True only for exactly this type: a 3.0 is no whole number.</summary>
    public static bool TryGet<T>(this IReadOnlyDictionary<string, object?> properties, string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        if (!properties.TryGetValue(key, out var found) || found is not T typed) return false;
        value = typed;
        return true;
    }

    /// <summary>The value, or 0 when there is none.</summary>
    public static T? TryGet<T>(this IReadOnlyDictionary<string, T> properties, string key) => properties.GetValueOrDefault(key);

    /// <summary>Reads a numeric property of an item or of its definition.</summary>
    public static double Number(this InventoryItemPayload item, string key, double otherwise = 0) =>
        item.NumericProperties?.GetValueOrDefault(key, otherwise) ?? otherwise;
}
