/*
 * Keeps one worker for each workspace with a craft, in a dictionary keyed by the workspace. Spawn
 * places him at a station that knows the recipe, Rest switches him to an idle expression when the
 * craft completes, and SendAway removes him once the slot is empty. Starting handles the crafts
 * that are already there and then leaves the rest to the workshop's events.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Interactions.Stations;
using Tarnwick.Npcs;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Pawns.Expressions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Workshops;

/// <summary>Where the worker of a station stands, and how he works there.</summary>
[Authored]
public sealed class WorkshopWorkerSpawnDefinition
{
    public Station Station { get; set; } = null!;

    public Transform SpawnPoint { get; set; } = null!;

    public PawnExpressionClip Clip { get; set; } = null!;
}

/// <summary>Puts a worker at the station of each craft until it is claimed.</summary>
public sealed class WorkshopWorkerSpawner : Component
{
    private readonly Dictionary<WorkshopWorkspaceEntity, Npc> _workers = [];
    private WorkshopEntity _workshop = null!;
    private ILogger _logger = null!;

    [Authored(Required = true)] private NpcRecord workerRecord = null!;
    [Authored(Required = true)] private NpcSpawner npcSpawner = null!;
    [Authored(Required = true)] private PawnExpressionClip[] workerIdleExpressions = [];
    [Authored] private WorkshopWorkerSpawnDefinition[] spawnDefinitions = [];

    /// <summary>
    /// Each read draws again, so a caller that needs the same clip twice must store it.
    /// </summary>
    private PawnExpressionClip IdleExpression => workerIdleExpressions[Rng.Range(0, workerIdleExpressions.Length)];

    public void Construct(WorkshopService workshops, ILogger logger) => (_workshop, _logger) = (workshops.Get(), logger);

    protected override void Starting()
    {
        // These crafts started before this component listened, so no OnStarted will come for them.
        foreach (var workspace in _workshop.ActiveWorkspaces) Spawn(workspace);

        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _workshop.OnStarted += Spawn, () => _workshop.OnStarted -= Spawn);
        subscriptions.Add(() => _workshop.OnCompleted += Rest, () => _workshop.OnCompleted -= Rest);
        subscriptions.Add(() => _workshop.OnClaimed += SendAway, () => _workshop.OnClaimed -= SendAway);
    }

    private void Spawn(WorkshopWorkspaceEntity workspace)
    {
        // The first definition whose station knows the recipe wins. Without one, the craft goes on
        // with no worker.
        if (Array.Find(spawnDefinitions, place => place.Station.Entity.Recipes.Contains(workspace.Recipe)) is not { } definition)
        {
            _logger.Warning($"Workshop worker can't be spawned for station with Id: {workspace.Id}, because spawn definition hasn't been defined");
            return;
        }

        // A craft that had already completed gets an idle clip at once, because its OnCompleted
        // may have passed; a running one gets the station's clip.
        _workers[workspace] = npcSpawner.Spawn(new NpcSpawnerSpawnRequest
        {
            Record = workerRecord,
            State = NpcStateType.Static,
            SpawnPoint = definition.SpawnPoint,
            IdleExpressions = [workspace.Completed ? IdleExpression : definition.Clip],
        });
    }

    private void Rest(WorkshopWorkspaceEntity workspace)
    {
        // There is no worker if Spawn found no definition.
        if (!_workers.TryGetValue(workspace, out var worker)) return;

        var idle = IdleExpression;
        worker.Brain.IdleExpressions = [idle];
        // A pawn that is already there is switched directly; otherwise only the brain's list is
        // set.
        if (worker.PawnSpawned) worker.Pawn.Expressions.PlayLoop(idle);
    }

    private void SendAway()
    {
        // OnClaimed doesn't say which slot was emptied, so all are checked. The slot is inactive
        // by then, and Remove takes the worker out of the dictionary, so he is despawned once.
        foreach (var workspace in _workshop.Workspaces)
            if (!workspace.Active && _workers.Remove(workspace, out var worker)) npcSpawner.Despawn(worker);
    }
}
