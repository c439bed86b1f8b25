using System;
using System.Collections.Generic;
using System.Threading;
using Engine;

namespace Gallery;

/// <summary>
/// One thing to look at. Derive from it in a file of its own; the class's name is the name to ask for, and the
/// gallery finds it by itself.
/// </summary>
public abstract class Entry
{
    /// <summary>Shown in the list.</summary>
    public abstract string About { get; }

    /// <summary>Of the window or picture, in pixels.</summary>
    public virtual (int Width, int Height) Size => (720, 1280);

    /// <summary>Words from the command line behind the name, the file and the seconds.</summary>
    public static string[] Arguments { get; set; } = [];

    /// <summary>Builds what is to be seen out of ordinary scene objects; the engine is running already.</summary>
    public abstract void Show();

    /// <summary>One of the arguments, if it is given.</summary>
    protected static float Number(int place, float usual) => place < Arguments.Length && float.TryParse(Arguments[place], out var number) ? number : usual;

    /// <summary>All content of a kind that lies in folders of that name.</summary>
    protected static IReadOnlyList<T> LoadAll<T>(string folder) where T : class
    {
        var handle = Content.LoadAll<T>([folder]);
        for (; !handle.IsDone; Thread.Sleep(1)) FrameLoop.Step(0);
        return handle.Result ?? [];
    }

    public static SortedDictionary<string, Entry> All()
    {
        var all = new SortedDictionary<string, Entry>(StringComparer.OrdinalIgnoreCase);
        foreach (var type in typeof(Entry).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Entry)) && !type.IsAbstract && type != typeof(Page))
                all.Add(type.Name.ToLowerInvariant(), (Entry)Activator.CreateInstance(type)!);
        foreach (var (name, template) in Page.Find()) all.TryAdd(name, new Page(template));
        return all;
    }
}
