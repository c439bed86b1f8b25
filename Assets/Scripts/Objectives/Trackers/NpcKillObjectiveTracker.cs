/*
 * Counts kills through the death events of the pawns that belong to the marked spawners. Listen
 * runs the NPCs that already exist through the same handler as later spawns, then hooks the
 * spawner's event for the rest. Completed reads _kills, so the count is set before Follow, and a
 * death raises it along with the reported progress.
 */
using System;
using System.Linq;
using Tarnwick.Levels;
using Tarnwick.Npcs;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Pawns;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Counts the deaths of the marked spawners' NPCs. In a chapter's level, NPCs that are already gone count too.</summary>
public sealed class NpcKillObjectiveTracker(ObjectiveReporting reporting, LevelManager levelManager) : ObjectiveTracker(reporting)
{
    private int _kills;

    public override bool Completed => _kills >= Objective.MaxProgress;

    protected override void FindTarget(TrackedObjective objective)
    {
        var spawners = objective.Find<NpcSpawner>();
        // With a target of 10 and 7 still living, 3 count as killed. If more are living than the
        // target asks for, the floor keeps the count at 0.
        if (levelManager.Active is { Entity: not ICityLevelEntity }) _kills = Math.Max(0, Objective.MaxProgress - spawners.Sum(Living));
        Follow(() =>
        {
            RaiseTo(_kills);
            spawners.ForEach(Listen);
        });
    }

    // An NPC whose pawn is still loading is not beaten.
    private static int Living(NpcSpawner spawner) => spawner.Npcs.Count(npc => !npc.PawnSpawned || npc.Pawn.Alive);

    private void Listen(NpcSpawner spawner)
    {
        foreach (var npc in spawner.Npcs) OnSpawned(npc);
        WhileTracking.Add(() => spawner.OnSpawned += OnSpawned, () => spawner.OnSpawned -= OnSpawned);
        // Comes after the loop, because OnSpawned turns the marker on even for a dead NPC.
        HideMarkerIfBeaten();

        void OnSpawned(Npc npc)
        {
            if (npc.PawnSpawned) OnPawnSpawned(npc.Pawn);
            else WhileTracking.Add(() => npc.OnPawnSpawned += OnPawnSpawned, () => npc.OnPawnSpawned -= OnPawnSpawned);
            spawner.Object.Get<Objective>()?.Enable();
        }

        void OnPawnSpawned(Pawn pawn)
        {
            WhileTracking.Add(() => pawn.OnDeath += OnDeath, () => pawn.OnDeath -= OnDeath);
            spawner.Object.Get<Objective>()?.Follow(pawn.Transform);
        }

        void OnDeath(ITarget? killer)
        {
            _kills++;
            Add(1);
            HideMarkerIfBeaten();
        }

        void HideMarkerIfBeaten()
        {
            // Also true for a spawner without NPCs. The next spawn turns its marker on again.
            if (Living(spawner) == 0) HideMarker(spawner);
        }
    }
}
