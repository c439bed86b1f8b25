using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Desktop;
using Engine;
using Workbench;

namespace Bench;

/// <summary>From starting the program to walking in the street. It takes a process of its own, in which nothing is warm yet.</summary>
internal static class StartBench
{
    public const string Argument = "--play";

    public static void Run()
    {
        Console.WriteLine("  the first start on a machine, which draws and keeps pictures, models and sounds");
        var cache = Directory.CreateTempSubdirectory("bench-cache");
        Start(cache.FullName);
        Console.WriteLine("  every later one");
        Start(cache.FullName);
        cache.Delete(true);
    }

    /// <summary>What the other process does.</summary>
    public static int Play(string home, string cache, string startedAt)
    {
        BuildCache.Folder = cache;
        // What the first start draws takes the machine's cores for a while.
        var (toLogin, toStreet) = Directory.GetFileSystemEntries(cache).Length == 0 ? (1.4, 4) : (1.2, 3);
        Driver.RealTime = true;
        using var game = new DesktopGame(home, 720);
        Driver.RunUntil(() => Driver.Texts("Login/Play").Length > 0, "the login panel");
        // Each start compiles thousands of methods: .NET can't prepare its own collections and JSON reader for the server's records.
        var sinceStart = Stopwatch.GetElapsedTime(long.Parse(startedAt, CultureInfo.InvariantCulture));
        Benches.Print("from the start to the login panel", sinceStart.TotalSeconds, "s", toLogin);

        Driver.Press("Login/Play");
        var pressed = Stopwatch.StartNew();
        Driver.WaitForStreet();
        Benches.Print("from the press to the street", pressed.Elapsed.TotalSeconds, "s", toStreet);

        // A new player watches the opening before he can walk.
        var start = Driver.PlayerPosition;
        Input.Press(Key.S);
        Driver.RunUntil(() => Vector3.Distance(start, Driver.PlayerPosition) > 0.1f, "the first step");
        Input.Release(Key.S);

        MeasureStreet();
        // A wide window shows more of the town at once, which takes some 20 MB more than a tall one of as many pixels.
        Benches.Print("memory", Environment.WorkingSet / 1e6, "MB", 530);
        return 0;
    }

    private static void Start(string cache)
    {
        var home = Directory.CreateTempSubdirectory("bench-home");
        var now = Stopwatch.GetTimestamp().ToString(CultureInfo.InvariantCulture);
        var code = Benches.StartProcess(Argument, home.FullName, cache, now);
        home.Delete(true);
        if (code != 0) throw new InvalidOperationException($"the game ended with {code}");
    }

    /// <summary>The graphics card is left out: where software stands in for it, its work would count as the game's.</summary>
    private static void MeasureStreet()
    {
        Key[] round = [Key.W, Key.D, Key.S, Key.A];
        var frame = 0;
        Window.FrameRate = 0;
        Gl.Silence();
        Benches.Time("a frame's own work while walking", 4, () =>
        {
            var leg = frame++ / 40;
            Input.Release(round[(leg + 3) % 4]);
            Input.Press(round[leg % 4]);
            Step();
        }, 401);
        foreach (var key in round) Input.Release(key);
        MeasureGarbage();
        Gl.Load();
    }

    /// <summary>Not every frame is quiet while the player stands: every five seconds the server is asked for a sign of life.</summary>
    private static void MeasureGarbage()
    {
        const int seconds = 10;
        var bytes = new long[seconds * 60];
        for (var frame = 0; frame < 120; frame++) Step();
        for (var frame = 0; frame < bytes.Length; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Step();
            bytes[frame] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Benches.Print("garbage of a quiet frame", bytes.Order().ElementAt(bytes.Length / 2), "bytes", 0);
        Benches.Print("garbage of a second, with the server's sign of life", bytes.Sum() / seconds, "bytes", 2000);
    }

    private static void Step() => FrameLoop.Step(1 / 60f);
}
