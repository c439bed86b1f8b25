using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;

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

    /// <summary>Every class that is read from a file.</summary>
    public static IEnumerable<Type> Types => typeof(GameData).Assembly.GetTypes().Where(type => type.IsDefined(typeof(GameDataAttribute)));

    public IGameData Get(Type type) => _byType[type];
    public T Get<T>() where T : IGameData => (T)Get(typeof(T));

    /// <summary>Reads every file that a class asks for. All mistakes are told at once.</summary>
    public static GameData Load(string folder)
    {
        var data = new GameData();
        var parts = Types.Select(type => new Part(type)).ToArray();
        // Nearly all of the time goes into the serializer's first look at each record, which the cores can share.
        Parallel.ForEach(parts, part => part.Read(folder));
        // A file that is missing or cannot be read at all would only drag the others' checks down.
        if (parts.All(part => part.Value != null))
        {
            foreach (var part in parts) data._byType.Add(part.Type, part.Value!);
            Parallel.ForEach(parts, part => part.Check(data));
        }
        var mistakes = parts.SelectMany(part => part.Mistakes).ToList();
        if (mistakes.Count > 0) throw new InvalidDataException("The game data have mistakes:\n" + string.Join("\n", mistakes));
        return data;
    }

    sealed class Part(Type type)
    {
        DataFile? _file;

        public Type Type => type;
        public IGameData? Value { get; private set; }
        public List<string> Mistakes { get; } = [];

        public void Read(string folder)
        {
            var name = type.GetCustomAttribute<GameDataAttribute>()!.File + ".json";
            var path = Path.Combine(folder, name);
            if (File.Exists(path)) Value = (IGameData?)DataReader.Read(type, _file = new DataFile(path), Mistakes);
            else Mistakes.Add($"{name} is missing in {folder}.");
        }

        public void Check(GameData data) => Value!.Check(new DataCheck(_file!, data, Mistakes));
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
