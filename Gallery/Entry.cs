using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Gallery;

/// <summary>
/// One thing to look at. Derive from it in a file of its own; the class's name is the name to ask for, and the
/// gallery finds it by itself.
/// </summary>
public abstract class Entry
{
    public virtual string Name => GetType().Name.ToLowerInvariant();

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
        while (!handle.IsDone) Frames(1, seconds: 0);
        return handle.Result ?? [];
    }

    /// <summary>A page class takes the place of the plain page of its template.</summary>
    public static List<Entry> All()
    {
        var written = Instances<Entry>().ToList();
        var pages = Page.Find().Where(page => !written.Exists(entry => entry is Page own && own.Template == page.Template && own.Name == page.Name));
        return [.. written.Concat(pages).OrderBy(entry => entry.Name), .. LiveView.FindAll().OrderBy(view => view.Name)];
    }

    /// <summary>The entry of that name in any case of letters, or the page of a template's id. Null if there is none.</summary>
    public static Entry? Named(string name) => All().FindAll(entry => entry.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) switch
    {
        [] => name.Contains('/') ? new Page(name) : null,
        [var entry] => entry,
        var same => throw new InvalidDataException($"Several entries are called {name}: {string.Join("; ", same.Select(entry => entry.About))}"),
    };

    /// <summary>One object of each class of the gallery that is a T and has a constructor without parameters.</summary>
    protected static IEnumerable<T> Instances<T>() => typeof(Entry).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract && type.GetConstructor([]) is not null)
        .Select(type => (T)Activator.CreateInstance(type)!);
}
