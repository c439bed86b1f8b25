/*
 * Builds chapter entities on demand from the server's config and the level assets, and keeps one
 * per id. Initialize subscribes PatchAll, which carries each server update into the entities that
 * exist by then. Whether a chapter is completed is read from the server's list, not from the
 * entity.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Levels;
using Tarnwick.Server.Chapters;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Chapters;

/// <summary>Mirrors the server's chapters into entities, which it creates at first use.</summary>
public sealed class ChapterRepository(ILogger logger, AssetManager assetManager, ChapterSystem system, RewardMapper rewardMapper) : IInitialize, IDisposable
{
    private readonly Dictionary<string, ChapterEntity> _entities = [];

    public void Initialize() => system.OnUpdated += PatchAll;

    public void Dispose() => system.OnUpdated -= PatchAll;

    /// <summary>Logs an error and returns null if the server lacks the chapter or the content lacks its level.</summary>
    public ChapterEntity? Get(string id)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        var definition = system.Config.Chapters.FirstOrDefault(chapter => chapter.Id == id);
        // Without a match FirstOrDefault gives a default definition, whose Id is null. Failures
        // aren't cached, so the next call searches again.
        if (definition.Id is null)
        {
            logger.Error($"Chapter definition {id} was not found in server codex. It belongs in chapters.json.");
            return null;
        }
        if (!assetManager.Database.TryGet<LevelRecord>(definition.LevelId, out var level))
        {
            logger.Error($"Chapter level {definition.LevelId} was not found in asset database.");
            return null;
        }
        entity = _entities[id] = new ChapterEntity(id, level, definition.Title, definition.Description, rewardMapper.Map(definition.Reward));
        // PatchAll skips ids without an entity, so a new one has to fetch its completion date
        // here.
        if (system.Chapters.TryGetValue(id, out var payload)) Patch(entity, payload);
        return entity;
    }

    /// <summary>The first chapter that isn't completed, or the last one when the story is over.</summary>
    public ChapterEntity? GetActive()
    {
        var ids = system.Config.Chapters.Select(chapter => chapter.Id).ToList();
        // The config's order decides. Of a, b and c with only a completed, b is active; with all
        // completed it is c; an empty config gives null.
        return (ids.Find(id => !system.Chapters.ContainsKey(id)) ?? ids.LastOrDefault()) is { } active ? Get(active) : null;
    }

    /// <summary>
    /// Being in the list is enough, even if the payload's CompletedAt is 0.
    /// </summary>
    public bool Completed(ChapterEntity entity) => system.Chapters.ContainsKey(entity.Id);

    public async Task<Reward> CompleteAsync(ChapterEntity entity, CancellationToken canceller) =>
        rewardMapper.Map(await system.CompleteAsync(new ChapterCompleteRequest { Id = entity.Id }, canceller));

    /// <summary>
    /// 0 becomes the default date rather than the start of 1970.
    /// </summary>
    public void Patch(ChapterEntity entity, ChapterPayload payload) =>
        entity.Patch(payload.CompletedAt == 0 ? default : payload.CompletedAt.FromUnixTimestamp());

    private void PatchAll()
    {
        foreach (var (id, payload) in system.Chapters)
            if (_entities.TryGetValue(id, out var entity)) Patch(entity, payload);
    }
}
