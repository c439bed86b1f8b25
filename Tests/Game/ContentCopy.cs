using System;
using System.IO;
using Engine;

namespace Tarnwick.Tests;

/// <summary>The shipped content in a folder of its own, which the game reads from now on and a test may change.</summary>
public sealed class ContentCopy : IDisposable
{
    public ContentCopy()
    {
        var shipped = Content.Folder;
        foreach (var file in Directory.EnumerateFiles(shipped, "*", SearchOption.AllDirectories)) File.Copy(file, Place(Path.GetRelativePath(shipped, file)));
        Content.Open(Folder);
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("content").FullName;

    /// <summary>Before the game starts: all that was read is forgotten.</summary>
    public void Write(string path, string text)
    {
        File.WriteAllText(Place(path), text);
        Content.Open(Folder);
    }

    public void Dispose() => Directory.Delete(Folder, true);

    private string Place(string path)
    {
        var file = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }
}
