/*
 * Gives a test its own temporary content folder: Write puts a file there and reopens the folder,
 * and Dispose deletes it before the engine shuts down.
 */
using System;
using System.IO;

namespace Engine.Tests;

/// <summary>A content folder of its own for each test, written by the test.</summary>
public abstract class ContentTest : EngineTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    /// <summary>
    /// Static, so the test assembly's types are registered once however many tests run.
    /// </summary>
    static ContentTest() => ContentTypes.Add(typeof(ContentTest).Assembly);

    protected void Write(string path, string text)
    {
        var file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        Content.Open(_folder);
    }

    public override void Dispose()
    {
        Directory.Delete(_folder, true);
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
