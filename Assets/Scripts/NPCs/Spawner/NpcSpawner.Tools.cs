/*
 * Fills the spawner's patrol schedules with generated walks and drops their points onto the
 * ground. GenerateSchedules overwrites patrolSchedules with the paths that RandomWalk yields, and
 * PlacePointsOnGround moves the transforms that those schedules refer to, so it has to run after
 * the schedules exist. Both do nothing but log an error when no settings record is assigned.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Npcs.Patrols;

namespace Tarnwick.Npcs.Spawner;

/// <summary>The settings of a spawner's authoring tools.</summary>
[Authored]
public sealed class NpcSpawnerDebugRecord : Asset
{
    public LayerMask RaycastLayers { get; set; }
    public float RaycastHeight { get; set; } = 1;
    public float WarnPointHeight { get; set; } = 0.2f;
    public float FindPointRadius { get; set; } = 20;
    public int SchedulesPerSpawnPoint { get; set; } = 5;
    public bool NpcRandomSpeed { get; set; }
    public float NpcSpeed { get; set; }
}

// These tools help an author to lay out the walks of passers-by.
public sealed partial class NpcSpawner
{
    /// <summary>
    /// Together with the start, a walk has at most 16 points.
    /// </summary>
    private const int MaxWalkSteps = 15;

    [Authored] private NpcSpawnerDebugRecord? debugSettings;

    /// <summary>Its children are the points that generated schedules may lead through.</summary>
    [Authored] private Transform? navigationPointsContainer;

    [Callable]
    public void ClearSchedules() => patrolSchedules = [];

    /// <summary>Replaces the schedules by random walks from each spawn point to another one, where the NPC leaves.</summary>
    [Callable]
    public void GenerateSchedules()
    {
        if (DebugSettings() is not { } settings) return;
        // With fewer than two spawn points there is no other goal, so the list ends up empty.
        // Otherwise each start is repeated and gets a separate random walk every time: 3 spawn
        // points with 5 schedules each give 15 schedules.
        patrolSchedules = spawnPoints.Length < 2 ? [] : [.. spawnPoints.SelectMany(start => Enumerable.Repeat(start, settings.SchedulesPerSpawnPoint))
            .Select(start => new NpcPatrolSchedule
            {
                Type = NpcPatrolType.DespawnOnDestination,
                Points = [.. RandomWalk(start, settings).Select(point => new NpcPatrolPoint(point, settings.NpcRandomSpeed ? Rng.Value : settings.NpcSpeed))],
            })];
    }

    [Callable]
    public void PlacePointsOnGround()
    {
        if (DebugSettings() is not { } settings) return;
        var placed = 0;
        foreach (var point in patrolSchedules.SelectMany(schedule => schedule.Points).Select(point => point.Destination))
        {
            // X and Z stay, while the ray starts at the world height RaycastHeight and ends one
            // unit below zero: a height of 1 covers Y from 1 to -1. A point whose ray hits nothing
            // keeps its position and isn't counted.
            var down = new Ray(point.Position with { Y = settings.RaycastHeight }, -Vector3.UnitY);
            if (!Physics.Raycast(down, out var hit, settings.RaycastHeight + 1, settings.RaycastLayers)) continue;
            point.Position = hit.Point;
            placed++;
            if (hit.Point.Y > settings.WarnPointHeight) Log.Warning($"{point.Name} is too high! Y = {hit.Point.Y}");
        }
        Log.Information($"{placed} points placed on the ground");
    }

    private NpcSpawnerDebugRecord? DebugSettings()
    {
        if (debugSettings is null) Log.Error("NpcDebugSettings is not assigned!");
        return debugSettings;
    }

    /// <summary>Each step leads to a nearby point that is closer to the goal.</summary>
    private IEnumerable<Transform> RandomWalk(Transform start, NpcSpawnerDebugRecord settings)
    {
        // If no other spawn point is found, the goal is the start itself and the walk consists of
        // that single point.
        var goal = Array.FindAll(spawnPoints, point => point != start).Random() ?? start;
        var at = start;
        yield return at;
        for (var step = 0; step < MaxWalkSteps && at != goal; step++)
        {
            // The strict comparison brings each step nearer to the goal, so no point comes twice.
            // With a radius of 20, a point 15 away from here and 18 from the goal qualifies if the
            // goal is 30 away; one 31 from the goal doesn't. Without candidates or a container the
            // walk goes straight to the goal, however far it is.
            var candidates = navigationPointsContainer?.Children
                .Where(point => Distance(point, at) <= settings.FindPointRadius && Distance(point, goal) < Distance(at, goal)).ToArray();
            yield return at = candidates?.Random() ?? goal;
        }

        static float Distance(Transform a, Transform b) => Vector3.Distance(a.Position, b.Position);
    }
}
