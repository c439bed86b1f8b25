using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;

namespace GameServer.Core;

/// <summary>Names the file beside a class that it is read from, without ".json".</summary>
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
    readonly Dictionary<Type, IGameData> _byType = [];

    public IEnumerable<IGameData> All => _byType.Values;

    public T Get<T>() where T : IGameData => (T)_byType[typeof(T)];

    /// <summary>Reads every file that a class asks for. All mistakes are told at once.</summary>
    public static GameData Load(string folder)
    {
        var data = new GameData();
        var mistakes = new List<string>();
        var files = new Dictionary<Type, DataFile>();
        var complete = true;
        foreach (var type in typeof(GameData).Assembly.GetTypes())
        {
            if (type.GetCustomAttribute<GameDataAttribute>() is not { } attribute) continue;
            var path = Path.Combine(folder, attribute.File + ".json");
            if (!File.Exists(path))
            {
                mistakes.Add($"{attribute.File}.json is missing in {folder}.");
                complete = false;
                continue;
            }
            files.Add(type, new DataFile(path));
            if (DataReader.Read(type, files[type], mistakes) is { } read) data._byType.Add(type, (IGameData)read);
            else complete = false;
        }
        // A file that is missing or cannot be read at all would only drag the others' checks down.
        if (complete)
            foreach (var (type, file) in files) data._byType[type].Check(new DataCheck(file, data, mistakes));
        if (mistakes.Count > 0) throw new InvalidDataException("The game data have mistakes:\n" + string.Join("\n", mistakes));
        return data;
    }
}

/// <summary>Collects what is wrong in one file.</summary>
sealed class DataCheck(DataFile file, GameData data, List<string> mistakes)
{
    public T Data<T>() where T : IGameData => data.Get<T>();

    /// <param name="where">The place in the file, such as config.items.eq-watch; its line is told too.</param>
    public void That(bool holds, string where, string otherwise)
    {
        if (!holds) mistakes.Add(file.Mistake(where, otherwise));
    }

    /// <summary>Everything named at a place must exist.</summary>
    public void Known(string where, string kind, IEnumerable<string> names, IEnumerable<string> existing)
    {
        foreach (var name in names.Except(existing)) That(false, $"{where}.{name}", $"there is no {kind} of this name.");
    }
}
