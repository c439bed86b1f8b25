using System;
using System.Diagnostics;
using System.IO;
using System.Text;
using Engine;

/// <summary>How fast authored things become live ones.</summary>
internal static class ContentBench
{
    public static void Run()
    {
        App.Begin();
        var folder = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "Fifty.xml"), Template(50));
            Content.Open(folder);
            ContentTypes.Add(typeof(ContentBench).Assembly);
            var template = Content.Get<SceneObject>("Fifty");
            var copy = Time(1000, () => Copies.Instantiate(template));
            Console.WriteLine($"instantiate a template of 50 objects: {copy.Milliseconds:0.000} ms, {copy.Bytes:n0} bytes");
        }
        finally
        {
            Directory.Delete(folder, true);
        }

        Content.Open();
        var clock = Stopwatch.StartNew();
        var mistakes = Content.Check().Count;
        Console.WriteLine($"load all content: {clock.Elapsed.TotalMilliseconds:0} ms{(mistakes > 0 ? $", {mistakes} mistakes" : "")}");
        App.End();
    }

    private static (double Milliseconds, long Bytes) Time(int times, Func<SceneObject> make)
    {
        for (var i = 0; i < times; i++) make().Destroy();
        FrameLoop.Step(0.01f);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var clock = Stopwatch.StartNew();
        for (var i = 0; i < times; i++) make().Destroy();
        clock.Stop();
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        FrameLoop.Step(0.01f);
        return (clock.Elapsed.TotalMilliseconds / times, bytes / times);
    }

    private static string Template(int objects)
    {
        var text = new StringBuilder("<Object name=\"Root\"><BenchPart size=\"2\" next=\"#Part1\" />");
        for (var i = 1; i < objects; i++)
            text.Append($"<Object name=\"Part{i}\" position=\"{i} 0 0\"><BenchPart size=\"{i}\" tint=\"#FF0000\" next=\"#Root\" /></Object>");
        return text.Append("</Object>").ToString();
    }
}

internal sealed class BenchPart : Component
{
    [Authored] private float _size;
    [Authored] private Color _tint;
    [Authored] private BenchPart? _next;
    [Authored] private AuthoredEvent _onHit = new();

    public float Sum => _size + _tint.R + (_next?._size ?? 0) + (_onHit.HasAuthored ? 1 : 0);
}
