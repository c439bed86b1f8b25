using System;
using System.Collections;
using System.Collections.Generic;
using System.Reflection;
using System.Text.Json;
using Engine;

namespace PlexoraSpace;

/// <summary>Names the key of a field whose own name is a different one.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class JsonKeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>
/// Fills the public fields of an existing object from JSON. Keys match regardless of case and underscores. A value that is
/// missing, null or of the wrong type leaves its field as it was, so one mistake doesn't cost the whole document.
/// </summary>
internal static class LenientJson
{
    /// <summary>Returns false, and changes nothing, if the text isn't a JSON object.</summary>
    public static bool TryFill(object target, string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            if (json.RootElement.ValueKind != JsonValueKind.Object) return false;
            Fill(target, json.RootElement);
            return true;
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException)
        {
            return false;
        }
    }

    private static object Fill(object target, JsonElement json)
    {
        var fields = target.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance);
        foreach (var member in json.EnumerateObject())
        {
            var field = Array.Find(fields, field => Same(field.GetCustomAttribute<JsonKeyAttribute>()?.Key ?? field.Name, member.Name));
            if (field is not null && Read(member.Name, member.Value, field.FieldType, field.GetValue(target)) is { } value) field.SetValue(target, value);
        }
        return target;
    }

    private static bool Same(string name, string key) => string.Equals(name.Replace("_", ""), key.Replace("_", ""), StringComparison.OrdinalIgnoreCase);

    private static object? Read(string key, JsonElement json, Type type, object? current)
    {
        if (json.ValueKind == JsonValueKind.Null) return null;
        try
        {
            return Convert(key, json, Nullable.GetUnderlyingType(type) ?? type, current);
        }
        catch (Exception failure) when (failure is InvalidOperationException or FormatException)
        {
            Log.Error($"[REMOTECONFIG] \"{key}\" can't be read: {failure.Message}");
            return null;
        }
    }

    private static object? Convert(string key, JsonElement json, Type type, object? current)
    {
        if (type == typeof(bool)) return json.GetBoolean();
        if (type == typeof(int)) return json.GetInt32();
        if (type == typeof(float)) return json.GetSingle();
        if (type == typeof(string))
            return json.ValueKind is JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False ? json.GetRawText() : json.GetString();
        if (!type.IsGenericType || type.GetGenericTypeDefinition() != typeof(List<>)) return Fill(current ?? Activator.CreateInstance(type)!, json);

        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var entry in json.EnumerateArray())
            if (Read(key, entry, type.GenericTypeArguments[0], null) is { } item) list.Add(item);
        return list;
    }
}
