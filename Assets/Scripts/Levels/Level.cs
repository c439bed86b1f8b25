using System.Collections.Generic;
using Engine;

namespace Tarnwick.Levels;

/// <summary>The scene side of a level: where the player comes in, and whether its people move.</summary>
public sealed class Level : Component
{
    private readonly HashSet<string> _npcDisableRequests = [];

    /// <summary>The first one is where a new player comes in.</summary>
    [Authored(Required = true)] private IReadOnlyList<Transform> playerSpawnPoints = [];

    public ILevelEntity Entity { get; private set; } = null!;

    public string Id => Object.Scene!.Name;

    /// <summary>Off while something else has the player's whole attention.</summary>
    public bool NpcsEnabled => _npcDisableRequests.Count == 0;

    public void Construct(ILevelEntity entity) => Entity = entity;

    public void DisableNpcs(string requestId) => _npcDisableRequests.Add(requestId);

    public void EnableNpcs(string requestId) => _npcDisableRequests.Remove(requestId);

    public Transform GetPlayerSpawnPoint() => playerSpawnPoints[0];
}
