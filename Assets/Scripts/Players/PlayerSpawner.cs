using System;
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.Core.Loading;
using Tarnwick.Economy.Items.Core;
using Tarnwick.InputService;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>Brings the player into the game, into each level where its entrance is, and back there after a death.</summary>
public sealed class PlayerSpawner(Container container, InputManager inputManager, LevelManager levelManager, ProcessManager processManager)
    : IGameGate, IInitialize, IDisposable
{
    private const float RESPAWN_DELAY = 2;
    private const string RequestId = "PlayerSpawner";

    private readonly ProcessHandle _respawnProcess = new("Level/RespawnPlayer");
    private Level? _level;

    // Health doesn't tell: a fallen pawn can be healed.
    private bool _dead;

    /// <summary>When the pawn has its skin, and at each new skin. Whoever may come late asks <see cref="Spawned"/> first.</summary>
    public event Action<Player>? OnSpawned;

    /// <summary>The pawn has fallen and is gone.</summary>
    public event Action<Player>? OnDied;

    public Player? Player { get; private set; }

    [MemberNotNullWhen(true, nameof(Player))]
    public bool Spawned => Player?.Pawn is not null;

    bool IGameGate.Open => Spawned;

    private Pawn Pawn => Player!.Pawn;

    /// <summary>Returns what the player has in a slot, or null if it is empty or holds another kind of thing.</summary>
    public T? Equipped<T>(PawnEquipmentSlot slot) where T : class, IEquipmentEntity =>
        Player?.Pawn?.Entity.Equipment.TryGet<T>(slot, out var item) is true ? item : null;

    public void Initialize()
    {
        Player = inputManager.AddPlayer("Player1");
        container.Inject(Player.Object);
        Player.OnPawnSpawned += OnPawnSpawned;
        levelManager.OnLoad += OnLevelLoad;
        levelManager.OnLoaded += OnLevelLoaded;
    }

    public void Dispose()
    {
        if (Player.IsAlive()) inputManager.RemovePlayer(Player);
        levelManager.OnLoad -= OnLevelLoad;
        levelManager.OnLoaded -= OnLevelLoaded;
        processManager.Kill(_respawnProcess);
        _level = null;
    }

    private void OnPawnSpawned(Pawn pawn)
    {
        pawn.DeactivateSceneObject(RequestId);
        pawn.OnRespawn += OnRespawn;
        pawn.OnDeath += OnDeath;
        pawn.OnDeathCompleted += OnDeathCompleted;
        if (pawn.SkinHandler.Set) OnSpawned.TryInvoke(Player!);
        pawn.SkinHandler.OnChanged += _ => OnSpawned.TryInvoke(Player!);
    }

    private void OnLevelLoad(LoadLevelEventArgs args)
    {
        if (!Spawned) return;
        Pawn.DeactivateSceneObject(RequestId);
        Pawn.Traits.StatusEffects.RemoveAll();
        // The level to come back to is about to go. The next one brings a dead pawn back.
        processManager.Kill(_respawnProcess);
    }

    private void OnLevelLoaded(Level level)
    {
        _level = level;
        if (!Spawned) return;
        if (_dead)
        {
            Respawn();
        }
        else
        {
            TakeSpawnPoint();
            Pawn.Entity.Traits.ResetAttributes();
            Pawn.TeleportToSpawn();
        }
        Pawn.ActivateSceneObject(RequestId);
    }

    private void OnDeath(ITarget? source)
    {
        _dead = true;
        if (Player!.State == PlayerStateType.Static) return;
        Player.Deactivate(RequestId);
        Pawn.Interactor.Enabled = false;
    }

    private void OnDeathCompleted()
    {
        if (_level is null) return;
        // In a run, death ends the run.
        if (_level.Entity is not ICityLevelEntity && levelManager.Loaded) processManager.Run(_respawnProcess, RespawnLater());
        OnDied.TryInvoke(Player!);
    }

    private IEnumerator RespawnLater()
    {
        yield return new WaitSeconds(RESPAWN_DELAY);
        Respawn();
    }

    private void Respawn()
    {
        TakeSpawnPoint();
        Pawn.Respawn();
    }

    /// <summary>Called whenever the pawn is alive again, whatever the reason.</summary>
    private void OnRespawn()
    {
        _dead = false;
        processManager.Kill(_respawnProcess);
        Player!.Activate(RequestId);
        Pawn.Interactor.Enabled = true;
    }

    private void TakeSpawnPoint()
    {
        var point = _level!.GetPlayerSpawnPoint();
        (Pawn.SpawnPosition, Pawn.SpawnRotation) = (point.Position, point.Rotation);
    }
}
