/*
 * Mirrors a fixed set of preferences to a JSON file in the data folder and can refill them from
 * it. Save stores the preferences first and then rewrites the whole file, while Restore reads it
 * back. Both walk the same key tables and name the JSON entries through NameOf, so a key added to
 * a table is saved and restored alike.
 */
using System;
using System.IO;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace PlexoraSpace;

/// <summary>A backup file of the services' main preferences. It only ever fills preferences that have no device id.</summary>
internal static class PlexoraSavedSettings
{
    /// <summary>
    /// The tables group the keys by the type of their value. Restore pairs keys and values by
    /// index, so a table's order only has to stay the same during a run.
    /// </summary>
    private static readonly string[] Texts =
    [
        PlexoraKeys.DeviceId, PlexoraKeys.Source, PlexoraKeys.Campaign, PlexoraKeys.Creative, PlexoraKeys.Tracker, PlexoraKeys.ExternalDeviceId,
        PlexoraKeys.SourceAppId,
    ];

    private static readonly string[] Integers = [PlexoraKeys.Level, PlexoraKeys.Stage];
    /// <summary>
    /// Flags are true or false in the file but 1 or 0 in the preferences. A stored integer other
    /// than 1 is saved as false.
    /// </summary>
    private static readonly string[] Flags = [PlexoraKeys.TrackingPopupShown, PlexoraKeys.RegisteredSkad, PlexoraKeys.NoAds];

    private static string FilePath => Path.Combine(App.DataFolder, "PlexoraSettings.json");

    public static void Restore()
    {
        // A device id means that the preferences are already in use, so the file must not
        // overwrite them.
        if (!App.KeepsData || Preferences.Has(PlexoraKeys.DeviceId) || !File.Exists(FilePath)) return;
        try
        {
            if (JsonNode.Parse(File.ReadAllText(FilePath)) is not JsonObject saved) return;
            // Everything is read before anything is stored, so that a damaged file changes nothing.
            var texts = Array.ConvertAll(Texts, key => (string?)saved[NameOf(key)] ?? "");
            // A missing entry reads as null and becomes 0, but an entry of the wrong type throws
            // and ends the restore.
            var integers = Array.ConvertAll(Integers, key => (int?)saved[NameOf(key)] ?? 0);
            var flags = Array.ConvertAll(Flags, key => (bool?)saved[NameOf(key)] == true ? 1 : 0);
            // The cast runs before Set is called, so a bad offline time still throws while nothing
            // is stored. This line must therefore stay ahead of the loops.
            Preferences.Set(PlexoraKeys.OfflineTime, (float?)saved[NameOf(PlexoraKeys.OfflineTime)] ?? 0);
            for (var i = 0; i < Texts.Length; i++) Preferences.Set(Texts[i], texts[i]);
            for (var i = 0; i < Integers.Length; i++) Preferences.Set(Integers[i], integers[i]);
            for (var i = 0; i < Flags.Length; i++) Preferences.Set(Flags[i], flags[i]);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException
            or FormatException or ArgumentException)
        {
            Log.Error($"Error loading settings from JSON: {failure.Message}");
        }
    }

    /// <summary>Saves the preferences too.</summary>
    public static void Save()
    {
        // This runs even where the application keeps no data; only the file is skipped then.
        Preferences.Save();
        if (!App.KeepsData) return;
        var saved = new JsonObject();
        foreach (var key in Texts) saved[NameOf(key)] = Preferences.GetText(key);
        saved[NameOf(PlexoraKeys.OfflineTime)] = Preferences.GetFloat(PlexoraKeys.OfflineTime);
        foreach (var key in Integers) saved[NameOf(key)] = Preferences.GetInt(key);
        foreach (var key in Flags) saved[NameOf(key)] = Preferences.GetInt(key) == 1;
        try
        {
            File.WriteAllText(FilePath, saved.ToJsonString());
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Setting save exception: {failure.Message}");
        }
    }

    /// <summary>
    /// Cuts by length without comparing, so each key in the tables has to begin with the prefix.
    /// </summary>
    private static string NameOf(string key) => key[PlexoraKeys.Prefix.Length..];
}
