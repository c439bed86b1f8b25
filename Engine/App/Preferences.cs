using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values that are kept between runs, by key. They are in one file of the data folder, which is written on request,
/// when the window is minimised, and at the end.
/// </summary>
public static class Preferences
{
    private const string FileName = "preferences.json";

    private static Dictionary<string, object> _values = [];
    private static string? _file;
    private static bool _changed;

    internal static IEnumerable<string> Texts => _values.Values.OfType<string>();

    public static bool Has(string key) => _values.ContainsKey(key);

    /// <summary>Returns 0 if the key is missing or isn't a number.</summary>
    public static int GetInt(string key) => _values.GetValueOrDefault(key) is double number && number == (int)number ? (int)number : 0;

    public static float GetFloat(string key) => _values.GetValueOrDefault(key) is double number ? (float)number : 0;

    /// <summary>Returns an empty text if the key is missing or isn't a text.</summary>
    public static string GetText(string key) => _values.GetValueOrDefault(key) as string ?? "";

    public static void Set(string key, int value) => Store(key, (double)value);

    public static void Set(string key, float value) => Store(key, (double)value);

    public static void Set(string key, string value) => Store(key, value);

    public static void Delete(string key) => _changed |= _values.Remove(key);

    public static void DeleteAll()
    {
        _changed |= _values.Count > 0;
        _values.Clear();
    }

    /// <summary>Writes the file. It is never half written, because a complete new file replaces the old one.</summary>
    public static void Save()
    {
        if (!_changed || _file is null) return;
        try
        {
            var written = _file + ".new";
            File.WriteAllBytes(written, JsonSerializer.SerializeToUtf8Bytes(_values));
            File.Move(written, _file, true);
            _changed = false;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{_file} can't be written: {failure.Message}");
        }
    }

    /// <summary>Reads the file. Without a folder, values last only until the end of the program.</summary>
    internal static void Open(string? folder)
    {
        _values = [];
        _changed = false;
        _file = folder is null ? null : Path.Combine(folder, FileName);
        if (!File.Exists(_file)) return;
        try
        {
            foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(_file)) ?? [])
                _values[key] = value.ValueKind == JsonValueKind.Number ? value.GetDouble() : value.ToString();
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{_file} can't be read, all preferences start anew: {failure.Message}");
        }
    }

    private static void Store(string key, object value)
    {
        _values[key] = value;
        _changed = true;
    }
}
