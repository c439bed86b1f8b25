/*
 * Runs the game without a window and compares garbage before and after a crowd is placed, then
 * times the fight. The baseline must be taken before the crates and guards exist, since it is
 * subtracted from the later figure. The player is sent to the crossroads only after both garbage
 * figures are taken.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.ResourceNodes;
using Workbench;

namespace Bench;

/// <summary>25 enemies among 150 nodes at the crossroads: first on patrol, then all in a fight with the player. Nothing is drawn.</summary>
internal static class FightBench
{
    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("everything open");
        Driver.Seconds(20);
        // The town's own clocks, such as a safe that fills or the server's sign of life, allocate in a few frames.
        var withoutThem = PercentOfFramesWithGarbage();
        // The crates stand on three rings with radii of 6, 7.5 and 9, and each gets an id of its
        // own.
        for (var i = 0; i < 150; i++) Place("Nodes/Crate", OnRing(i, 150, 6 + i % 3 * 1.5f), copy => copy.Get<ResourceNode>()!.Id = $"bench-{i}");
        for (var i = 0; i < 25; i++) Place("Enemies/Guard", OnRing(i, 25, 2 + i % 2), copy => copy.Get<NpcSpawner>()!.Savable = false);
        Driver.Seconds(20);

        Benches.Print("frames in which they make garbage while nothing is hit", Math.Max(0, Math.Round(PercentOfFramesWithGarbage() - withoutThem)), "%", 0);

        // Gives back the damage of every hit, so that the fight doesn't thin out while it is
        // timed. Only pawns that exist by now are covered, hence the wait after placing the
        // spawners.
        foreach (var pawn in Driver.FindAll<Pawn>()) pawn.OnDamageReceived += hit => pawn.Heal(new HealInfo(hit.Damage));
        Driver.Teleport("Places/Crossroads");
        Driver.Seconds(5);
        // Each run is 60 frames, so this is the median of eleven averages, after three runs to
        // warm up.
        Benches.Print("a frame of the fight, on average", Benches.Measure(() => Step(60), 11) / 60, "ms", 2);
    }

    private static Vector3 OnRing(int index, int count, float radius) =>
        Vector3.Transform(Vector3.UnitZ * radius, Rotations.FromEuler(0, 360f * index / count, 0));

    private static void Place(string template, Vector3 position, Action<SceneObject> adjust) =>
        Copies.Instantiate(Content.Get<SceneObject>($"Templates/{template}"), null, copy =>
        {
            copy.Transform.Position = position;
            adjust(copy);
            // Comes last, so the position and the adjusted values are already set when services
            // are injected.
            Driver.ServicesOf("ChapterOne")!.Inject(copy);
        });

    /// <summary>
    /// 1,800 frames are 30 seconds of play, and dividing by 18 gives percent: 45 frames with
    /// garbage are 2.5.
    /// </summary>
    private static double PercentOfFramesWithGarbage() => Enumerable.Range(0, 1800).Count(_ => GarbageOfAFrame() > 0) / 18.0;

    private static long GarbageOfAFrame()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Step(1);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void Step(int frames)
    {
        for (var i = 0; i < frames; i++) FrameLoop.Step(1 / 60f);
    }
}
