/*
 * Plays whole NPC lives through their spawners: entrance, patrol, chase, death and respawn.
 * NpcTests puts single enemies on the yard and drives them by moving the player or changing their
 * spawner and patrol, then waits with RunUntil for the state that should follow. TownEnemyTests
 * instead loads the town and checks its NPCs together, including what a frame of patrolling
 * allocates and what a restart remembers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Npcs;
using Tarnwick.Npcs.Patrols;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Pawns.Expressions;

namespace Tarnwick.Tests.Pawns;

public sealed class NpcTests : PawnTest
{
    [Fact]
    public void AnEnemyChasesRoundAWallGivesUpAndResumesItsPatrol()
    {
        Block(new(0, 1, 2), new(6, 2, 0.5f)).Layer = Layers.Find("Obstacles");
        BuildPaths();
        Pawn.Combat.Disable("Test");
        var guard = Enemy("Guard", new(0, 0, 4));
        // An interrupted taunt must still lead to the chase.
        Assert.Equal(Pawn.Transform, guard.Brain.Aggro.Target);
        guard.Pawn.Expressions.Stop();
        RunUntil(() => guard.Pawn.Combat.Focus is not null, "the attack");
        // The wall reaches from z = 1.75 to 2.25 and the guard started at z = 4, so a smaller z
        // proves that it came round to the player's side.
        Assert.True(PlaceOf(guard.Pawn).Z < 1.75f);

        Put(new(0, 0, -30));
        RunUntil(() => guard.Brain.Aggro.Target is null, "the end of the chase");
        // The guard was placed at z = 4, so this end of its patrol lies 2.5 further on; reaching
        // it shows that the patrol goes on after the chase.
        RunUntil(() => Vector3.Distance(PlaceOf(guard.Pawn), new(0, 0, 6.5f)) < 0.2f, "the far end of the patrol");
        Assert.False(guard.Pawn.Combat.InCombat);
    }

    [Fact]
    public void GangMatesAndFrozenEnemiesKeepThePeaceUntilTheyAreSetOnThePlayer()
    {
        BuildPaths();
        var (first, second) = (Enemy("Bruiser", new(0, 0, 25)), Enemy("Bruiser", new(1, 0, 25)));
        // The state is authored in the callback, which Spawner runs before it injects the copy, so
        // this NPC is static from the start.
        var frozen = Enemy("Bruiser", new(-3, 0, 0), spawner => Author(spawner, "state", NpcStateType.Static));
        Seconds(1);
        Assert.All([first, second, frozen], npc => Assert.Equal((null, null), (npc.Brain.Aggro.Target, npc.Pawn.Combat.Focus)));
        first.Object.GetInParents<NpcSpawner>()!.AggroPlayer();
        RunUntil(() => first.Pawn.Combat.Focus is not null, "the attack from afar");
    }

    [Fact]
    public void AnInterruptedEntranceStillStartsTheBrainAndABeatenNpcRespawns()
    {
        BuildPaths();
        // With a spawn expression the pawn exists before its brain is enabled, which is why this
        // waits for PawnSpawned and not through Enemy, whose wait ends with the brain.
        var spawner = Spawner("Bruiser", new(0, 0, 20), spawner =>
        {
            Author(spawner, "options", NpcSpawnerOptions.Respawn);
            Author(spawner, "spawnExpressions", (PawnExpressionClip[])[Content.Get<PawnExpressionClip>("Records/Pawns/Expressions/Spawn")]);
        });
        RunUntil(() => spawner.Npcs.Any(npc => npc.PawnSpawned), "the pawn");
        var npc = Assert.Single(spawner.Npcs);
        Assert.False(npc.Brain.Enabled);
        npc.Pawn.Expressions.Stop();
        Frames(2);
        Assert.True(npc.Brain.Enabled);

        npc.Pawn.Kill();
        Assert.False(npc.Brain.Enabled);
        RunUntil(() => npc.Brain.Enabled, "the respawn");
        Assert.Equal((NpcStateType.Dynamic, 300, true), (npc.State, npc.Pawn.Entity.Traits.Hp.Value, npc.Pawn.Object.ActiveInHierarchy));
    }

    [Fact]
    public void SchedulesWithoutRepetitionsDoNotHangAndAPasserByLeavesAtItsDestination()
    {
        BuildPaths();
        var npc = Enemy("Runner", new(0, 0, 20));
        var (spawner, patrol) = (npc.Object.GetInParents<NpcSpawner>()!, npc.Brain.Patrol);
        var walk = patrol.Schedules[0];
        // One point is too few. No frame runs before the check, so the assignment itself has to
        // report the error.
        patrol.Schedules = [walk with { Points = [walk.Points[0]] }];
        Assert.StartsWith("Patrol schedule must have at least 2 point/s", Assert.Single(TakeErrors()).Message);

        var completed = new List<NpcPatrolSchedule>();
        patrol.OnScheduleCompleted += completed.Add;
        patrol.Schedules = [walk with { Repetitions = IntRange.Zero }];
        patrol.Start();
        Frames(5);
        // Zero completions would mean that a schedule without repetitions never ends, and more
        // than five that it completes several times within a frame.
        Assert.InRange(completed.Count, 1, 5);

        patrol.Schedules = [walk with { Type = NpcPatrolType.DespawnOnDestination }];
        RunUntil(() => spawner.Npcs.Count == 0, "the end of the walk");
    }
}

public sealed class TownEnemyTests : GameTest
{
    [Fact]
    public void AllPatrolsCanBeWalkedAndABeatenMagpieStaysAwayAfterARestart()
    {
        Play("everything open");
        var waiting = FindAll<Npc>().ToHashSet();
        Assert.Equal(6, waiting.Count);
        // Each NPC strikes itself off the set after a round; later rounds remove nothing more and
        // do no harm.
        foreach (var npc in waiting) npc.Brain.Patrol.OnScheduleCompleted += _ => waiting.Remove(npc);
        RunUntil(() => waiting.Count == 0, "a round of each patrol");

        // The town's own clocks allocate in a few frames, but the patrols must not add to that.
        var patrolling = FramesWithGarbage();
        // Freezing the NPCs gives the second measurement its baseline. The two stretches differ by
        // chance, hence the tolerance of 8 frames either way.
        foreach (var npc in FindAll<Npc>()) npc.State = NpcStateType.Static;
        Assert.InRange(patrolling - FramesWithGarbage(), -8, 8);

        var beaten = FindAll<NpcSpawner>().Single(spawner => spawner.Name == "Lawn1");
        beaten.Npcs.Single().Pawn.Kill();
        RunUntil(() => beaten.Npcs.Count == 0, "the end of the fall");
        Seconds(3);
        RestartGame();
        // Spawners with an empty Id are left out. Among the rest, the one whose NPC was killed
        // must be the sole empty one after the restart.
        Assert.Equal(["Lawn1"], FindAll<NpcSpawner>().Where(spawner => spawner.Id.Length > 0 && spawner.Npcs.Count == 0).Select(spawner => spawner.Name));
    }

    /// <summary>
    /// Steps 1200 frames of 1/60 second, 20 seconds of play, and counts those that allocated at
    /// least one byte.
    /// </summary>
    private static int FramesWithGarbage() => Enumerable.Range(0, 1200).Count(_ => GarbageOfAFrame() > 0);

    private static long GarbageOfAFrame()
    {
        // The counter covers the calling thread, so allocations on other threads during the step
        // don't show.
        var before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Step(1 / 60f);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
