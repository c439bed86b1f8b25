using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Server.ObjectStates;

namespace Tarnwick.Levels;

/// <summary>The scene side of a level: where the player comes in, and whether its people move.</summary>
public sealed class Level : Component
{
    private readonly HashSet<string> _npcDisableRequests = [];
    private ObjectStateSystem _objectStates = null!;

    /// <summary>The first one is where a new player comes in.</summary>
    [Authored(Required = true)] private IReadOnlyList<Transform> playerSpawnPoints = [];

    [Authored] private Transform? defaultVehicleSpawnPoint;

    public ILevelEntity Entity { get; private set; } = null!;

    public string Id => Object.Scene!.Name;

    /// <summary>Off while something else has the player's whole attention.</summary>
    public bool NpcsEnabled => _npcDisableRequests.Count == 0;

    private string SpawnPointKey => Id + "_SpawnPoint";

    public void Construct(ILevelEntity entity, ObjectStateSystem objectStates)
    {
        Entity = entity;
        _objectStates = objectStates;
    }

    public void DisableNpcs(string requestId) => _npcDisableRequests.Add(requestId);

    public void EnableNpcs(string requestId) => _npcDisableRequests.Remove(requestId);

    /// <summary>Where the player comes in from now on, in later sessions too.</summary>
    [Callable]
    public void SetPlayerSpawnPoint(int index) => _objectStates.Update(SpawnPointKey, index);

    public Transform? GetVehicleSpawnPoint(string recordId) => defaultVehicleSpawnPoint;

    public Transform GetPlayerSpawnPoint()
    {
        if (playerSpawnPoints.Count == 0) return Transform;
        _objectStates.TryGet(SpawnPointKey, out var index);
        return playerSpawnPoints[Math.Clamp(index, 0, playerSpawnPoints.Count - 1)];
    }
}
