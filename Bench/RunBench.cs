/*
 * Enters and leaves the same heist ten times, timing the first way in and comparing what is in
 * memory after the second and the tenth. Enter needs the map open, and LootAndLeave brings the
 * game back to an opened world for the next round. Gl stays silenced throughout the runs.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using Tarnwick.Worlds;
using Workbench;

namespace Bench;

/// <summary>The way into a heist, and what ten of them in a row leave behind. The GPU's work is left out.</summary>
internal static class RunBench
{
    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("everything open");
        Window.Open("Bench", 1280, 720, visible: false);
        Window.FrameRate = 0;
        Driver.OpenMap();
        Gl.Silence();

        var second = (Objects: 0, Megabytes: 0.0);
        for (var run = 1; run <= 10; run++)
        {
            // Only the timed entry draws; the other runs matter just for what they leave behind.
            Window.Draws = run == 1;
            var seconds = Enter();
            if (run == 1) Benches.Print("from \"Start Heist\" until the player walks", seconds, "s", 2.5);
            Window.Draws = false;
            LootAndLeave();
            // The baseline is taken after two runs, so whatever is loaded once and kept doesn't
            // count as left behind by the eight that follow.
            if (run == 2) second = Count();
        }
        var tenth = Count();
        Benches.Print("objects that the runs 3 to 10 leave behind", tenth.Objects - second.Objects, "objects", 0);
        Benches.Print("memory that they leave behind", tenth.Megabytes - second.Megabytes, "MB", 2);
        Gl.Load();
        Window.Close();
    }

    /// <summary>The loading screen's animations last as long on every machine. Slow frames add to them.</summary>
    private static double Enter()
    {
        RunPlayer.OpenCard("heist-depot");
        Driver.Press("StartCityLevel/*/Start");
        var (levels, cover, seconds) = (Driver.Get<LevelManager>(), Driver.Get<LoadingScreen>().Object, 0.0);
        // Goes on until a city level is loaded and active and the loading screen is gone too;
        // either alone isn't enough.
        while (levels is not { Loaded: true, Active.Entity: ICityLevelEntity } || cover.ActiveSelf)
        {
            // Once gives milliseconds. A frame of 5 ms counts as 1/60 s, one of 40 ms as 0.04 s.
            seconds += double.Max(Benches.Once(() => Driver.Frames(1)) / 1000, 1 / 60.0);
            if (seconds > 60) throw new DriverException("The heist didn't start.");
        }
        return seconds;
    }

    private static void LootAndLeave()
    {
        RunPlayer.Break("Scrap1");
        Driver.Press("Run/Leave");
        Driver.Press("Window/Finish");
        Driver.Press("Buttons/Back");
        Driver.RunUntil(() => Driver.Get<WorldManager>() is { Toggling: false, World.State: WorldState.Opened });
        // The tank fills again meanwhile.
        Driver.SkipTime(TimeSpan.FromMinutes(1));
        Driver.Seconds(3);
    }

    /// <summary>
    /// The forced collection comes before the reading, so garbage not yet collected doesn't pass
    /// for memory left behind.
    /// </summary>
    private static (int Objects, double Megabytes) Count() =>
        (Scenes.All.Sum(scene => scene.GetAll<Transform>().Count), GC.GetTotalMemory(forceFullCollection: true) / 1e6);
}
