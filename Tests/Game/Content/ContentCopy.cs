using System;
using System.IO;
using System.Xml.Linq;
using Engine;

namespace Tarnwick.Tests;

/// <summary>The shipped content in a folder of its own, for tests that add to it or break it.</summary>
public sealed class ContentCopy : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    public ContentCopy()
    {
        foreach (var file in Directory.EnumerateFiles(Content.Folder, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(_folder, Path.GetRelativePath(Content.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    /// <summary>The text of an asset's file.</summary>
    public string this[string id]
    {
        get => File.ReadAllText(Path.Combine(_folder, $"{id}.xml"));
        set
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder, $"{id}.xml"))!);
            File.WriteAllText(Path.Combine(_folder, $"{id}.xml"), value);
        }
    }

    public void Edit(string id, Action<XElement> change)
    {
        var root = XElement.Parse(this[id]);
        change(root);
        this[id] = root.ToString();
    }

    /// <summary>The game reads from here. Files must be added before.</summary>
    public void Open() => Content.Open(_folder);

    public void Dispose() => Directory.Delete(_folder, true);
}
