/*
 * Holds the progress in one cutscene as two times, which stay at their default until something is
 * stored. CutsceneEntityFactory creates an entity only if the asset database has a record for the
 * id, and otherwise logs an error and returns null. Start and Complete each store one time, while
 * Patch overwrites both with the server's.
 */
using System;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Server.Cutscenes;

namespace Tarnwick.Cutscenes;

/// <summary>Names a cutscene. The server knows it by the asset's name.</summary>
public sealed class CutsceneRecord : Asset, IIdentifiable
{
    public string Id => Name;
}

/// <summary>Whether the player has begun and finished watching a cutscene.</summary>
public sealed class CutsceneEntity(string id)
{
    public string Id => id;
    public DateTime StartedAt { get; private set; }
    public DateTime CompletedAt { get; private set; }

    /// <summary>
    /// The epoch itself reads as not started, so a Unix time of 0 means the same as the default
    /// value.
    /// </summary>
    public bool Started => StartedAt > DateTime.UnixEpoch;
    public bool Completed => CompletedAt > DateTime.UnixEpoch;

    public void Start(DateTime at) => StartedAt = at;

    public void Complete(DateTime at) => CompletedAt = at;

    public void Patch(CutscenePayload payload) => (StartedAt, CompletedAt) = (payload.StartedAt.FromUnixTimestamp(), payload.CompletedAt.FromUnixTimestamp());
}

public sealed class CutsceneEntityFactory(AssetManager assetManager, ILogger logger)
{
    public CutsceneEntity? Create(string id)
    {
        if (assetManager.Database.TryGet<CutsceneRecord>(id, out var record)) return new CutsceneEntity(record.Id);
        logger.Error($"Cutscene record {id} was not found in asset database.");
        return null;
    }
}
