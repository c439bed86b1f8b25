using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;

namespace GameServer.Core;

/// <summary>Names the JSON file, without its extension, that the class is read from. The file lies beside the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class GameDataAttribute(string file) : Attribute
{
    public string File => file;
}

/// <summary>One file of game data. Its "config" section is sent to clients; its "server" section never is.</summary>
internal interface IGameData
{
    /// <summary>Reports the mistakes that parsing alone doesn't find.</summary>
    void Check(DataCheck check);
}

/// <summary>All game data, read and checked when the server starts.</summary>
internal sealed class GameData
{
    private readonly Dictionary<Type, IGameData> _byType = [];

    /// <summary>Every class that is read from a file.</summary>
    public static IEnumerable<Type> Types => typeof(GameData).Assembly.GetTypes().Where(type => type.IsDefined(typeof(GameDataAttribute)));

    public IGameData Get(Type type) => _byType[type];
    public T Get<T>() where T : IGameData => (T)Get(typeof(T));

    /// <summary>Reads the files of all data classes, and reports all their mistakes together.</summary>
    public static GameData Load(string folder)
    {
        var data = new GameData();
        var shorthand = new DataShorthand(Path.Combine(folder, "inventory.json"));
        var parts = Types.Select(type => new Part(type)).ToArray();
        // Most of the time goes into the serializer's reflection on each record type. More than two threads only wait for each other.
        Parallel.ForEach(parts, new ParallelOptions { MaxDegreeOfParallelism = 2 }, part => part.Read(folder, shorthand));
        // A missing or unreadable file would only cause follow-up errors in the other files' checks.
        if (parts.All(part => part.Value != null))
        {
            foreach (var part in parts) data._byType.Add(part.Type, part.Value!);
            Parallel.ForEach(parts, part => part.Check(data));
        }
        var mistakes = parts.SelectMany(part => part.Mistakes).ToList();
        if (mistakes.Count > 0) throw new InvalidDataException("The game data have mistakes:\n" + string.Join("\n", mistakes));
        return data;
    }

    private sealed class Part(Type type)
    {
        private DataFile? _file;

        public Type Type => type;
        public IGameData? Value { get; private set; }
        public List<string> Mistakes { get; } = [];

        public void Read(string folder, DataShorthand shorthand)
        {
            var name = type.GetCustomAttribute<GameDataAttribute>()!.File + ".json";
            var path = Path.Combine(folder, name);
            if (File.Exists(path)) Value = (IGameData?)DataReader.Read(type, _file = new DataFile(path), shorthand, Mistakes);
            else Mistakes.Add($"{name} is missing in {folder}.");
        }

        public void Check(GameData data) => Value!.Check(new DataCheck(_file!, data, Mistakes));
    }
}

/// <summary>Collects what is wrong in one file.</summary>
internal sealed class DataCheck(DataFile file, GameData data, List<string> mistakes)
{
    public T Data<T>() where T : IGameData => data.Get<T>();

    /// <param name="where">The place in the file, such as config.items.eq-watch; its line is told too.</param>
    public void That(bool holds, string where, string otherwise)
    {
        if (!holds) mistakes.Add(file.Mistake(where, otherwise));
    }

    /// <summary>Reports each of the names that isn't among the existing ones.</summary>
    public void Known(string where, string kind, IEnumerable<string> names, IEnumerable<string> existing)
    {
        foreach (var name in names.Except(existing)) That(false, $"{where}.{name}", $"there is no {kind} of this name.");
    }
}
