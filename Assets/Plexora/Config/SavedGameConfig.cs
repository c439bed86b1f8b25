using System;
using System.IO;
using Engine;

namespace PlexoraSpace;

/// <summary>The configuration document of the last successful fetch, which the next run of the same version starts from.</summary>
internal static class SavedGameConfig
{
    private const string Prefix = "GameConfig_";

    private static string FileName => $"{Prefix}{PlexoraManager.gameId}_{App.Version}";

    /// <summary>Falls back to a file of the same name in the content folder Settings. Returns an empty text if there is neither.</summary>
    public static string Read()
    {
        var saved = App.KeepsData ? ReadFrom(App.DataFolder) : "";
        return saved.Length > 0 ? saved : ReadFrom(Path.Combine(Content.Folder, "Settings"));
    }

    public static void Write(string document)
    {
        if (App.KeepsData) Try("Save exception", () => File.WriteAllText(Path.Combine(App.DataFolder, FileName), document));
    }

    /// <summary>Deletes the documents of other versions.</summary>
    public static void RemoveUnusedFiles()
    {
        if (!App.KeepsData) return;
        Try("[Plexora] GameConfig problem", () =>
        {
            foreach (var file in Directory.GetFiles(App.DataFolder, Prefix + "*"))
                if (!Path.GetFileName(file).Contains(App.Version, StringComparison.Ordinal)) File.Delete(file);
        });
    }

    private static string ReadFrom(string folder)
    {
        var (path, text) = (Path.Combine(folder, FileName), "");
        if (File.Exists(path)) Try("LoadLocalGameConfig exception", () => text = File.ReadAllText(path));
        return text;
    }

    private static void Try(string problem, Action fileWork)
    {
        try
        {
            fileWork();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{problem}: {failure.Message}");
        }
    }
}
