using System;
using System.Diagnostics.CodeAnalysis;
using Engine;
using Tarnwick.Core.Loading;
using Tarnwick.InputService;
using Tarnwick.Levels;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>Brings the player into the game, and into each level where its entrance is.</summary>
public sealed class PlayerSpawner(Container container, InputManager inputManager, LevelManager levelManager) : IGameGate, IInitialize, IDisposable
{
    private const string RequestId = "PlayerSpawner";

    /// <summary>Whoever may come late asks <see cref="Spawned"/> first.</summary>
    public event Action<Player>? OnSpawned;

    /// <summary>Nobody can die yet.</summary>
    public event Action<Player>? OnDied { add { } remove { } }

    public Player? Player { get; private set; }

    [MemberNotNullWhen(true, nameof(Player))]
    public bool Spawned => Player is not null;

    bool IGameGate.Open => Spawned;

    public void Initialize()
    {
        Player = inputManager.AddPlayer("Player1");
        container.Inject(Player.Object);
        Player.Pawn.DeactivateSceneObject(RequestId);
        levelManager.OnLoad += OnLevelLoad;
        levelManager.OnLoaded += OnLevelLoaded;
        OnSpawned.TryInvoke(Player);
    }

    public void Dispose()
    {
        levelManager.OnLoad -= OnLevelLoad;
        levelManager.OnLoaded -= OnLevelLoaded;
        if (Player.IsAlive()) inputManager.RemovePlayer(Player);
    }

    private void OnLevelLoad(LoadLevelEventArgs args) => Player!.Pawn.DeactivateSceneObject(RequestId);

    private void OnLevelLoaded(Level level)
    {
        var pawn = Player!.Pawn;
        var spawnPoint = level.GetPlayerSpawnPoint();
        (pawn.SpawnPosition, pawn.SpawnRotation) = (spawnPoint.Position, spawnPoint.Rotation);
        pawn.TeleportToSpawn();
        pawn.ActivateSceneObject(RequestId);
    }
}
