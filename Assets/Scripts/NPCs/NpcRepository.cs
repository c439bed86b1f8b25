using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Levels;

namespace Tarnwick.Npcs;

public sealed record NpcEntity(NpcId Id, NpcRecord Record, NpcStatScale StatsModifier);

/// <summary>Creates the entities of NPCs and keeps them until the next level starts to load.</summary>
public sealed class NpcRepository(ILogger logger, AssetManager assetManager, LevelManager levelManager) : IInitialize, IDisposable
{
    private readonly Dictionary<string, NpcEntity> _entities = [];

    public void Initialize() => levelManager.OnLoad += OnLevelLoad;

    public void Dispose() => levelManager.OnLoad -= OnLevelLoad;

    /// <summary>Returns null for an unknown record, which is logged. The scale only counts for a new entity.</summary>
    public NpcEntity? Get(NpcId id, NpcStatScale scale)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        if (assetManager.Database.TryGet<NpcRecord>(id.RecordId, out var record)) return _entities[id] = new NpcEntity(id, record, scale);
        logger.Error($"Npc record {id.RecordId} was not found in asset database.");
        return null;
    }

    private void OnLevelLoad(LoadLevelEventArgs args) => _entities.Clear();
}
