using System;
using System.Collections.Generic;

namespace Gallery;

/// <summary>
/// One thing to look at. Derive from it in a file of its own; the class's name is the name to ask for, and the
/// gallery finds it by itself.
/// </summary>
public abstract class Entry
{
    /// <summary>Shown in the list.</summary>
    public abstract string About { get; }

    /// <summary>Words from the command line behind the name, the file and the seconds.</summary>
    public static string[] Arguments { get; set; } = [];

    /// <summary>Builds what is to be seen out of ordinary scene objects; the engine is running already.</summary>
    public abstract void Show();

    public static SortedDictionary<string, Type> All()
    {
        var all = new SortedDictionary<string, Type>(StringComparer.OrdinalIgnoreCase);
        foreach (var type in typeof(Entry).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Entry)) && !type.IsAbstract) all.Add(type.Name.ToLowerInvariant(), type);
        return all;
    }
}
