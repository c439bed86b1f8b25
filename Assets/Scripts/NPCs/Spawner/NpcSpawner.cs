/*
 * Creates NPCs through the factory, gives their brains expressions and patrols, and finishes each
 * one when its pawn has its skin. SetUp then equips the pawn, scales its stats, listens for its
 * death and has BringToLife switch the brain on. Starting launches the initial spawn; TrySpawn and
 * completed despawn schedules can add more. After a death the Respawn option decides whether the
 * same NPC revives or is destroyed. Npcs holds them until Despawn, and a kill saved under Id makes
 * a savable spawner without that option unavailable.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Corvane.Traits.Modifiers;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Levels;
using Tarnwick.Npcs.Patrols;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Pawns.Health;
using Tarnwick.Players;
using Tarnwick.Server.ObjectStates;
using Tarnwick.Tags;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.ExpressionPopups;
using Tarnwick.Utility.Animations;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Zones;
using static Tarnwick.Utility.Constants.AnimatorConstants.Pawn;

namespace Tarnwick.Npcs.Spawner;

/// <summary>Brings NPCs into a level, equips them, and decides what happens when they fall. Each list is picked from at random.</summary>
public sealed partial class NpcSpawner : Component, ILevelObject
{
    /// <summary>
    /// Keeps the spawner's trait modifiers under a key of their own, apart from those that the NPC
    /// adds under its entity id.
    /// </summary>
    private const string ModifierKey = "NpcSpawner";

    private ILogger _logger = null!;
    private PlayerSpawner _playerSpawner = null!;
    private NpcFactory _npcFactory = null!;
    private ItemRepository _itemRepository = null!;
    private ObjectStateSystem _objectStates = null!;
    private ILevelEntity? _levelEntity;
    private LevelPenaltyService? _levelPenalty;

    [Authored] private NpcStateType state;
    [Authored] private NpcSpawnerOptions options;
    [Authored] private ProgressBarColorPreset healthBarColorPreset = ProgressBarColorPreset.Red;
    [Authored] private bool randomPatrol;
    [Authored] private float radius = 5;
    [Authored] private IntRange initialCount;
    [Authored] private FloatRange spawnDelay, respawnDelay;
    [Authored] private NpcRecord[] records = [];

    /// <summary>An NPC without a tool doesn't fight.</summary>
    [Authored] private ToolItemRecord[] toolRecords = [];

    [Authored] private StatModifier[] modifiers = [];
    [Authored] private Tag[] pawnTags = [];
    [Authored] private Transform[] spawnPoints = [];
    [Authored] private NpcPatrolSchedule[] patrolSchedules = [];
    [Authored] private PawnExpressionClip[] spawnExpressions = [], idleExpressions = [], aggroExpressions = [];
    [Authored] private ExpressionPopupSettings[] aggroExpressionPopups = [];
    [Authored] private AnimationClip[] idleAnimations = [], walkAnimations = [], runAnimations = [], runEmptyHandsAnimations = [];
    [Authored] private PawnHealthEvent[] healthEvents = [];
    [Authored] private AuthoredEvent onSpawn = new();

    /// <summary>Raised when an NPC has been created. Its pawn follows later.</summary>
    public event Action<Npc>? OnSpawned;

    [Authored] public string Id { get; private set; } = "";

    /// <summary>The server remembers the first kill under the spawner's id, and nobody spawns here again.</summary>
    [Authored] public bool Savable { get; set; }

    public LevelZone? Zone => Object.GetInParents<LevelZone>();
    public MeshRenderer[] Stages => [];
    /// <summary>
    /// Also contains NPCs whose pawn isn't ready and fallen ones that wait to respawn; LivingNpcs
    /// leaves both out.
    /// </summary>
    public HashSet<Npc> Npcs { get; } = [];

    /// <summary>False once the NPC of a savable spawner has been beaten for good.</summary>
    public bool Available => !Killed || Respawns;

    /// <summary>
    /// The saved state is only looked up for a savable spawner; for others this is false.
    /// </summary>
    private bool Killed => Savable && _objectStates.TryGet(Id, out var saved) && saved > 0;
    private bool Respawns => options.HasFlag(NpcSpawnerOptions.Respawn);
    /// <summary>
    /// The result is a new array, so a caller can go through it while deaths or despawns change the
    /// set.
    /// </summary>
    private Npc[] LivingNpcs => [.. Npcs.Where(npc => npc is { PawnSpawned: true, Pawn.Alive: true })];

    public void Construct(
        ILogger logger, PlayerSpawner playerSpawner, NpcFactory npcFactory, ItemRepository itemRepository, ObjectStateSystem objectStates,
        ILevelEntity? levelEntity = null, LevelPenaltyService? levelPenalty = null)
    {
        (_logger, _playerSpawner, _npcFactory, _itemRepository) = (logger, playerSpawner, npcFactory, itemRepository);
        (_objectStates, _levelEntity, _levelPenalty) = (objectStates, levelEntity, levelPenalty);
    }

    public Npc[] Spawn(int count) => [.. Enumerable.Range(0, count).Select(_ => Spawn())];

    /// <summary>Spawns one NPC with the spawner's own settings.</summary>
    public Npc Spawn()
    {
        // The point is picked once and passed on, because the choice of schedules can depend on
        // it.
        var point = PickSpawnPoint();
        // The penalty scales damage and health alike. A level scale of 2 and 1.5 with a penalty of
        // -0.25 gives the factor 0.75, and so 1.5 and 1.125. Without a level entity the scale is
        // 1, and without a penalty service the factor is 1.
        var (scale, factor) = (_levelEntity?.NpcStatScale ?? NpcStatScale.Default, 1 + (_levelPenalty?.Penalty ?? 0));
        return Spawn(new NpcSpawnerSpawnRequest
        {
            Record = records.Random()!, State = state, StatsStatScale = new NpcStatScale(scale.Damage * factor, scale.Health * factor),
            SpawnPoint = point, Radius = radius, RandomPatrol = randomPatrol, PatrolSchedules = SchedulesFrom(point),
            SpawnExpressions = spawnExpressions, IdleExpressions = idleExpressions,
            AggroExpressions = aggroExpressions, AggroExpressionPopups = aggroExpressionPopups,
        });
    }

    /// <summary>
    /// The record, state, scale, place, patrols and expressions come from the request, but SetUp
    /// still applies the spawner's own tools, modifiers, tags, animations and health events.
    /// </summary>
    public Npc Spawn(NpcSpawnerSpawnRequest request)
    {
        var offset = Rng.InsideCircle * request.Radius;
        // The random offset only shifts X and Z, and only the yaw of the spawn point is used, so a
        // tilted point still gives an upright NPC.
        var npc = _npcFactory.Create(new CreateNpcRequest(request.Record, request.State, request.StatsStatScale, Transform,
            request.SpawnPoint.Position + new Vector3(offset.X, 0, offset.Y), Rotations.FromEuler(0, request.SpawnPoint.Euler.Y, 0)));
        var brain = npc.Brain;
        (brain.SpawnExpressions, brain.IdleExpressions) = (request.SpawnExpressions, request.IdleExpressions);
        (brain.AggroExpressions, brain.AggroExpressionPopups) = (request.AggroExpressions, request.AggroExpressionPopups);
        // Idle expressions take precedence over a patrol. An empty list is held back here because
        // the patrol handler would log it as a mistake.
        if (request.IdleExpressions.Count == 0 && request.PatrolSchedules.Count > 0)
        {
            // This has to precede the schedules, whose setter picks the starting index at once.
            brain.Patrol.RandomizeSchedule = request.RandomPatrol;
            brain.Patrol.Schedules = request.PatrolSchedules;
        }
        brain.Patrol.OnScheduleCompleted += schedule => OnScheduleCompleted(npc, schedule);
        // The event is raised once and then cleared, so the handler has to be attached before the
        // pawn gets its skin.
        npc.OnPawnSpawned += _ => SetUp(npc, request.State).Forget();
        Npcs.Add(npc);
        OnSpawned.TryInvoke(npc);
        return npc;
    }

    /// <summary>
    /// Respects Available, which the Spawn methods themselves don't check.
    /// </summary>
    [Callable]
    public void TrySpawn()
    {
        if (Available) Spawn();
    }

    public void Despawn(Npc npc)
    {
        Npcs.Remove(npc);
        npc.Object.Destroy();
    }

    /// <summary>
    /// Turns all living NPCs of this spawner on the player, and does nothing while the player isn't
    /// spawned.
    /// </summary>
    [Callable]
    public void AggroPlayer()
    {
        if (!_playerSpawner.Spawned) return;
        foreach (var npc in LivingNpcs) npc.Brain.Aggro.SetTarget(_playerSpawner.Player.Pawn.Transform, mustReach: true);
    }

    /// <summary>Its NPCs fall, as if they had been beaten.</summary>
    [Callable]
    public void GiveUp()
    {
        foreach (var npc in LivingNpcs) npc.Pawn.Kill();
    }

    /// <summary>
    /// Reaches the NPCs that live now. Those spawned later with the spawner's own settings start in
    /// the authored state.
    /// </summary>
    public void SetState(NpcStateType newState)
    {
        foreach (var npc in LivingNpcs) npc.State = newState;
    }

    [Callable]
    public void SetStateStatic() => SetState(NpcStateType.Static);

    [Callable]
    public void SetStateDynamic() => SetState(NpcStateType.Dynamic);

    /// <summary>
    /// A missing id is only logged and doesn't prevent spawning, whereas without records the
    /// initial spawn is skipped. It is also skipped for a count of zero, which leaves spawning to
    /// other callers.
    /// </summary>
    protected override void Starting()
    {
        if (Savable && Id.Length == 0) _logger.Error($"[NpcSpawner] {Name} is savable but has no id", Object);
        if (records.Length == 0) _logger.Warning("NPC spawner has no records, ignoring", Object);
        else if (initialCount != IntRange.Zero) SpawnInitial().Forget();
    }

    private async Task SpawnInitial()
    {
        // Without a delay the NPCs exist as soon as the level has loaded, so that objectives can count them.
        if (spawnDelay.Random is > 0 and var delay) await Tasks.Delay(delay, Lifetime);
        // Tested after the delay, so that a kill saved in the meantime counts.
        if (Available) Spawn(initialCount.Random);
    }

    /// <summary>
    /// Without spawn points the spawner's own transform serves as the place.
    /// </summary>
    private Transform PickSpawnPoint() => spawnPoints.Random() ?? Transform;

    private NpcPatrolSchedule[] SchedulesFrom(Transform point)
    {
        // Without the option every schedule is eligible. With it, only those whose first point is
        // the chosen transform remain: of A-C, B-D and A-D, the point A keeps two. If none match,
        // a new NPC gets no patrol.
        if (!options.HasFlag(NpcSpawnerOptions.PatrolsIncludeSpawnPoint)) return patrolSchedules;
        var matching = Array.FindAll(patrolSchedules, schedule => schedule.StartsWith(point));
        if (matching.Length == 0) _logger.Warning($"Failed to find any patrol schedule with spawn point {point.Name}", Object);
        return matching;
    }

    /// <summary>
    /// Runs once per NPC, since a respawn goes straight to BringToLife; the death handlers
    /// therefore stay attached and aren't added again.
    /// </summary>
    private async Task SetUp(Npc npc, NpcStateType initialState)
    {
        var pawn = npc.Pawn;
        Equip(pawn);
        // Has to follow Equip, because the scale multiplies the present stats: a max-hp of 150
        // after equipping becomes 300 at a scale of 2. Modifiers added afterwards would escape the
        // scale.
        npc.ScaleStats();
        // Attached before the spawn expression plays, as the NPC can already fall during it.
        // OnDeath stops the NPC and saves the kill; the completed death then leads to revival or
        // removal.
        pawn.OnDeath += _ => OnDeath(npc);
        pawn.OnDeathCompleted += () =>
        {
            if (Respawns) Respawn(npc).Forget();
            else Despawn(npc);
        };
        // An NPC that fell during its spawn expression raises no onSpawn event; its death handlers
        // take care of it.
        if (!await BringToLife(npc, initialState)) return;
        if (options.HasFlag(NpcSpawnerOptions.AggroPlayer)) AggroPlayer();
        onSpawn.Invoke();
    }

    private void Equip(Pawn pawn)
    {
        pawn.HealthBar.SetColorPreset(healthBarColorPreset);
        pawn.Entity.Tags.Add(pawnTags);
        pawn.Entity.Traits.ModifySilently(ModifierKey, modifiers);
        // The item id carries only the record id, without an instance. An empty list or an unknown
        // item leaves the pawn without a tool.
        if (toolRecords.Random() is { } record && _itemRepository.Get<ToolItemEntity>(new ItemId(record.Id)) is { } tool) pawn.Entity.Equipment.Add(tool);
        // The skin is present here because SetUp waits for OnPawnSpawned, which the NPC raises
        // only after the skin is set.
        pawn.SkinHandler.Skin!.AnimatorHandler.SetOverrides([
            new AnimatorOverride(Overrides.IDLE, idleAnimations.Random()), new AnimatorOverride(Overrides.WALK, walkAnimations.Random()),
            new AnimatorOverride(Overrides.RUN, runAnimations.Random()), new AnimatorOverride(Overrides.RUN_EMPTY_HANDS, runEmptyHandsAnimations.Random()),
        ]);
        pawn.Combat.GatherResources = options.HasFlag(NpcSpawnerOptions.GatherResources);
    }

    /// <summary>Plays a spawn expression and then starts the brain. Returns false when the NPC fell in the meantime.</summary>
    private async Task<bool> BringToLife(Npc npc, NpcStateType newState)
    {
        npc.Pawn.HealthEvents.HealthEvents.AddRange(healthEvents);
        if (npc.Brain.SpawnExpressions.Random() is { } clip)
        {
            npc.Pawn.Expressions.Play(clip);
            // An expression that is cut short has no callback.
            await Tasks.WaitUntil(() => !npc.Pawn.Expressions.Playing(clip), npc.Lifetime);
        }
        // Has to be tested after the wait, or an NPC that fell during the clip would get its brain
        // switched on while dead.
        if (!npc.Pawn.Alive) return false;
        // Sets movement and combat before the brain begins to act. A revived NPC needs this too,
        // since OnDeath made it static.
        npc.State = newState;
        npc.Brain.Enabled = true;
        return true;
    }

    private void OnDeath(Npc npc)
    {
        npc.State = NpcStateType.Static;
        npc.Brain.Enabled = false;
        // Only the first death is written; later ones, which occur when the spawner also respawns,
        // find the kill already saved.
        if (Savable && !Killed) _objectStates.Update(Id, 1);
    }

    private async Task Respawn(Npc npc)
    {
        // The wait is bound to the NPC's lifetime, not to the spawner's, as the NPC may be
        // destroyed before it ends.
        await Tasks.Delay(respawnDelay.Random, npc.Lifetime);
        var point = PickSpawnPoint();
        (npc.Pawn.SpawnPosition, npc.Pawn.SpawnRotation) = (point.Position, point.Rotation);
        // An empty result leaves the NPC on its earlier schedules.
        if (SchedulesFrom(point) is { Length: > 0 } schedules) npc.Brain.Patrol.Schedules = schedules;
        npc.Pawn.Respawn();
        // Uses the authored state, whatever state the NPC had before it fell.
        await BringToLife(npc, state);
    }

    private void OnScheduleCompleted(Npc npc, NpcPatrolSchedule schedule)
    {
        // Loop and ping-pong schedules need nothing here, as the patrol handler moves on to the
        // next schedule by itself.
        if (schedule.Type != NpcPatrolType.DespawnOnDestination) return;
        Despawn(npc);
        // A different NPC replaces the one that left, at once and without the respawn delay.
        // Leaving isn't a death, so no kill is saved.
        if (Respawns) Spawn();
    }
}
