using System;
using System.Diagnostics;
using Engine;
using Workbench;

namespace Bench;

/// <summary>Runs the benches asked for, each in a process of its own, and prints each figure beside its aim.</summary>
internal static class Benches
{
    public static int Run(string[] asked, params (string Name, Action Run)[] all)
    {
        foreach (var name in asked)
            if (!Array.Exists(all, bench => Same(bench.Name, name)))
            {
                Console.Error.WriteLine($"there is no bench \"{name}\", only {string.Join(", ", Array.ConvertAll(all, bench => bench.Name))}");
                return 1;
            }
        foreach (var (name, run) in all)
        {
            if (asked.Length > 0 && !Array.Exists(asked, one => Same(one, name))) continue;
            if (asked.Length == 1)
            {
                Console.WriteLine(name);
                run();
            }
            else if (StartProcess(name) is not 0 and var code) return code;
        }
        return 0;

        static bool Same(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Starts this program again and returns its exit code. What ran before would warm up the figures, and take memory.</summary>
    public static int StartProcess(params string[] arguments)
    {
        using var process = Process.Start("dotnet", [typeof(Benches).Assembly.Location, .. arguments]);
        process.WaitForExit();
        return process.ExitCode;
    }

    /// <summary>Shows the running game until its first frames are built. From then on the graphics card's work is left out.</summary>
    public static void OpenSilentWindow()
    {
        Window.Open("Bench", 1280, 720, visible: false);
        Window.FrameRate = 0;
        Window.Draws = true;
        Driver.Seconds(0.5f);
        Gl.Silence();
    }

    /// <summary>The middle one of many runs, after some to warm up.</summary>
    public static void Time(string what, double aim, Action work, int runs = 101) => Print(what, Measure(work, runs), "ms", aim);

    /// <summary>For what is too short to time alone: the work does it a thousand times, the aim is in microseconds.</summary>
    public static void TimeOneOfThousand(string what, double aim, Action work) => Print(what, Measure(work), "µs", aim);

    /// <summary>Milliseconds of the middle one of many runs.</summary>
    public static double Measure(Action work, int runs = 101)
    {
        for (var i = 0; i < runs / 4 + 1; i++) work();
        var times = new double[runs];
        for (var i = 0; i < runs; i++) times[i] = Once(work);
        Array.Sort(times);
        return times[runs / 2];
    }

    /// <summary>The middle milliseconds of each. They take turns, so that whatever else keeps the machine busy slows both alike.</summary>
    public static (double First, double Second) InTurns(Action first, Action second)
    {
        var (firsts, seconds) = (new double[61], new double[61]);
        for (var i = 0; i < firsts.Length; i++) (firsts[i], seconds[i]) = (Once(first), Once(second));
        Array.Sort(firsts);
        Array.Sort(seconds);
        return (firsts[firsts.Length / 2], seconds[seconds.Length / 2]);
    }

    /// <summary>One run as it comes, compiling included.</summary>
    public static void TimeFirst(string what, double aim, Action work) => Print(what, Once(work), "ms", aim);

    /// <summary>What one run allocates once everything is warm.</summary>
    public static void Bytes(string what, long aim, Action work, int runs = 100)
    {
        for (var i = 0; i < runs; i++) work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < runs; i++) work();
        Print(what, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)runs, "bytes", aim);
    }

    public static double Once(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public static void Print(string what, double value, string unit, double aim) =>
        Console.WriteLine($"  {what,-52} {value,10:0.###} {unit,-5}   aim {aim:0.###}{(value > aim ? "   MISSED" : "")}");

    /// <summary>A figure that should be high.</summary>
    public static void Rate(string what, double value, double aim = 0) =>
        Console.WriteLine($"  {what,-52} {value,10:0.##}{(aim > 0 ? $"         aim {aim:0.##}" : "")}{(value < aim ? "   MISSED" : "")}");
}
