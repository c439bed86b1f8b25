/*
 * Creates site entities on request, caches them by instance id and updates them from the server
 * system's data. Get joins the server's definition, which gives the title and the parts, with the
 * client's asset record, which gives the sprite, and then applies any state that the server
 * already holds. From then on each OnUpdated patches the cached entities. SetState, Fill and
 * Complete only send requests and leave the entity as it is.
 */
using System;
using System.Collections.Generic;
using Corvane.Tickwell.Timers;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Server.Constructions;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Interactions.Constructions;

/// <summary>Keeps one entity for each building site in step with the server.</summary>
public sealed class ConstructionRepository(ConstructionSystem system, ILogger logger, AssetManager assetManager, ItemMapper itemMapper, TimerRepository timers)
    : IInitialize, IDisposable
{
    /// <summary>
    /// Keyed by instance id, so two sites of the same kind have separate entities.
    /// </summary>
    private readonly Dictionary<string, ConstructionEntity> _entities = [];

    public void Initialize() => system.OnUpdated += OnSystemUpdated;

    public void Dispose() => system.OnUpdated -= OnSystemUpdated;

    /// <summary>
    /// On a missing definition or record it returns null and caches nothing, so the next call looks
    /// again. The id must have an instance id.
    /// </summary>
    public ConstructionEntity? Get(ConstructionId id)
    {
        if (_entities.TryGetValue(id.InstanceId!, out var entity)) return entity;

        if (!system.Config.Constructions.TryGetValue(ConstructionId.ToServer(id), out var definition))
        {
            logger.Error($"Construction definition {id.RecordId} was not found in server codex. It belongs in constructions.json.");
            return null;
        }

        if (!assetManager.Database.TryGet<ConstructionRecord>(id.RecordId, out var record))
        {
            logger.Error($"Construction record {id.RecordId} was not found in asset database.");
            return null;
        }

        var parts = Array.ConvertAll(definition.Parts, part => new ConstructionPart(part.Title, part.Duration, itemMapper.Map(part.Resources)));
        entity = _entities[id.InstanceId!] = new ConstructionEntity(id, definition.Title, record.Sprite, parts);
        // A site without server state is still valid: it keeps the default state and has nothing
        // delivered.
        if (!system.Constructions.TryGetValue(id.InstanceId!, out var state)) return entity;

        Patch(entity, state);
        // Attaching a timer that already exists makes a site count as started when its entity is
        // created in the middle of a stage.
        if (!string.IsNullOrEmpty(state.TimerId) && timers.Get(new TimerId(state.TimerId)) is { } timer) entity.ConstructStage(timer);
        return entity;
    }

    /// <summary>
    /// Sends the state that the entity holds now, so the caller must patch the entity first.
    /// </summary>
    public void SetState(ConstructionEntity entity, Action<bool>? onResponse) => system.SetState(
        new ConstructionUpdateRequest { Id = ConstructionId.ToServer(entity.Id), InstanceId = entity.Id.InstanceId!, State = (int)entity.State },
        onResponse);

    public void Fill(ConstructionEntity entity, ItemContainer goods, Action<bool>? onResponse)
    {
        var amounts = new Dictionary<string, long> { [goods.ItemId!] = goods.Amount };
        // The payload keeps resource items and currencies apart, so the one amount goes into the
        // dictionary that fits the item's type.
        var resources = goods.Item is ResourceItemEntity ? new ResourcesPayload { Items = amounts } : new ResourcesPayload { Currencies = amounts };
        system.FillAsync(
            new ConstructionFillRequest { Id = ConstructionId.ToServer(entity.Id), InstanceId = entity.Id.InstanceId!, Resources = resources },
            onResponse);
    }

    /// <summary>
    /// Sends the state without its lock: Locked | Disabled (6) goes out as Unlocked | Disabled (5).
    /// </summary>
    public void Complete(ConstructionEntity entity, Action<bool>? onResponse) => system.Complete(
        new ConstructionCompleteRequest { Id = ConstructionId.ToServer(entity.Id), InstanceId = entity.Id.InstanceId!, State = (int)entity.UnlockedState },
        onResponse);

    /// <summary>
    /// A server state of 0 becomes null, so the entity keeps its state and raises no
    /// OnStateChanged, while its parts are still patched.
    /// </summary>
    private static void Patch(ConstructionEntity entity, ConstructionPayload state) =>
        entity.Patch(new ConstructionPatch(state.State == 0 ? null : (ConstructionState)state.State, state.Parts));

    private void OnSystemUpdated()
    {
        // Sites without an entity are skipped, because Get applies their state when it creates
        // them.
        foreach (var (instanceId, state) in system.Constructions)
            if (_entities.TryGetValue(instanceId, out var entity)) Patch(entity, state);
    }
}
