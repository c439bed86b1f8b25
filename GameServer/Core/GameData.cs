using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;

namespace GameServer.Core;

/// <summary>Names the file in Data/ that a class is read from, without ".json".</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class GameDataAttribute(string file) : Attribute
{
    public string File => file;
}

/// <summary>One file of game data. Its part "config" goes to the clients, its part "server" never leaves.</summary>
interface IGameData
{
    /// <summary>Tells every mistake that reading alone does not show.</summary>
    void Check(DataCheck check);
}

/// <summary>All game data, read and checked when the server starts.</summary>
sealed class GameData
{
    readonly Dictionary<Type, IGameData> _files = [];

    public IEnumerable<IGameData> Files => _files.Values;

    public T Get<T>() where T : IGameData => (T)_files[typeof(T)];

    /// <summary>Reads every file that a class asks for. All mistakes are told at once.</summary>
    public static GameData Load(string folder)
    {
        var data = new GameData();
        var mistakes = new List<string>();
        foreach (var type in typeof(GameData).Assembly.GetTypes())
        {
            if (type.GetCustomAttribute<GameDataAttribute>() is not { } attribute) continue;
            var path = Path.Combine(folder, attribute.File + ".json");
            if (!File.Exists(path)) mistakes.Add($"{attribute.File}.json is missing in {folder}.");
            else if (DataReader.Read(type, path, mistakes) is { } file) data._files.Add(type, (IGameData)file);
        }
        // A file that cannot be read at all would only drag the others' checks down.
        if (data._files.Count == typeof(GameData).Assembly.GetTypes().Count(t => t.IsDefined(typeof(GameDataAttribute))))
            foreach (var (type, file) in data._files) file.Check(new DataCheck(type.GetCustomAttribute<GameDataAttribute>()!.File, data, mistakes));
        if (mistakes.Count > 0) throw new InvalidDataException("The game data have mistakes:\n" + string.Join("\n", mistakes));
        return data;
    }
}

/// <summary>Collects what is wrong in one file.</summary>
sealed class DataCheck(string file, GameData data, List<string> mistakes)
{
    public T Data<T>() where T : IGameData => data.Get<T>();

    public void That(bool holds, string otherwise)
    {
        if (!holds) mistakes.Add($"{file}.json: {otherwise}");
    }
}
