using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using GameServer.Core;

namespace GameServer.SavedGames;

/// <summary>Adds kinds of line to saved games. The server finds every class that implements it.</summary>
internal interface ISavedGameLines : IService
{
    void Register(SavedGame game);
}

/// <summary>Turns a new account into the saved game that the settings name. See the README in this folder.</summary>
internal sealed class SavedGame : IService
{
    private readonly SortedDictionary<string, (string Usage, Action<Call, SavedLine> Apply)> _kinds = new(StringComparer.Ordinal);
    private readonly Dictionary<string, string> _files = [];
    private readonly ServerSettings _settings;

    public SavedGame(ServerSettings settings, IEnumerable<ISavedGameLines> features)
    {
        _settings = settings;
        if (settings.SavedGame == "") return;
        if (!settings.Developer) throw new InvalidDataException("Only a server in developer mode starts accounts as a saved game.");
        _files = Directory.GetFiles(Path.Combine(settings.DataFolder, "SavedGames"), "*.txt").ToDictionary(file => Path.GetFileNameWithoutExtension(file));
        foreach (var feature in features) feature.Register(this);
    }

    /// <param name="usage">How the line is written, for error messages: "give ID [AMOUNT]". Its first word names the kind.</param>
    /// <param name="apply">Reads the rest of the line and changes the player's state.</param>
    public void Add(string usage, Action<Call, SavedLine> apply)
    {
        var kind = usage.Split(' ')[0];
        if (!_kinds.TryAdd(kind, (usage, apply))) throw new InvalidOperationException($"Two features add the line \"{kind}\" to saved games.");
    }

    /// <summary>A wrong line throws an <see cref="InvalidDataException"/> that names it.</summary>
    public void Apply(Call call) => Apply(call, _settings.SavedGame, []);

    private void Apply(Call call, string text, string[] openFiles)
    {
        var lines = text.Split('\n').SelectMany(row => row.Split('#')[0].Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
        foreach (var line in lines)
        {
            var where = openFiles is [.., var name] ? $"The line \"{line}\" of the saved game \"{name}\"" : $"The saved game's line \"{line}\"";
            if (openFiles.Contains(line)) throw new InvalidDataException($"{where} makes it build on itself.");
            if (_files.TryGetValue(line, out var file)) Apply(call, File.ReadAllText(file), [.. openFiles, line]);
            else ApplyLine(call, line.Split(' ', StringSplitOptions.RemoveEmptyEntries), where);
        }
    }

    private void ApplyLine(Call call, string[] words, string where)
    {
        if (!_kinds.TryGetValue(words[0], out var kind))
        {
            var usages = string.Concat(_kinds.Values.Select(known => $"\n  {known.Usage}"));
            throw new InvalidDataException($"{where} is not known. The saved games are: {string.Join(", ", _files.Keys.Order())}. The lines are:{usages}");
        }
        try
        {
            var line = new SavedLine(words[1..]);
            kind.Apply(call, line);
            line.RequireAllRead();
        }
        catch (ServerError mistake)
        {
            throw new InvalidDataException($"{where} is wrong. {mistake.Message} Write: {kind.Usage}", mistake);
        }
    }
}
