/*
 * Keeps one entity per instance id and writes server payloads into it. The first access through
 * Entities runs CreateAll, which creates each authored instance and then links the parents. Most
 * requests go to BusinessSystem and pass the answer to Patch, so an entity changes only after the
 * server has answered. Patch raises no upgrade events; those come from the methods of
 * BusinessEntity. The supervisor holds the safes' timers until Dispose.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Corvane.Tickwell.Timers;
using Corvane.Utility;
using Tarnwick.AssetManagement;
using Tarnwick.Businesses.Components;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Server.Businesses;
using Tarnwick.Server.Businesses.Payloads;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Businesses;

/// <summary>Holds every business of the game, also those that are locked or stand in another level, and mirrors the server's state into them.</summary>
public sealed class BusinessRepository(
    BusinessEntityFactory factory, BusinessComponentRepository components, BusinessSystem system, TimerRepository timers, Supervisor supervisor,
    ISatellite satellite, ModifierMapper modifierMapper, AssetManager assetManager, ILogger logger) : IDisposable
{
    /// <summary>
    /// Null until the first access. The keys are instance ids.
    /// </summary>
    private Dictionary<string, BusinessEntity>? _entities;

    /// <summary>
    /// Raised when the entity can be found here and has the server's state. During CreateAll its
    /// ParentBusinesses are still empty.
    /// </summary>
    public event Action<BusinessEntity>? OnEntityCreated;

    /// <summary>The businesses are created at first use, because their costs need the item repositories.</summary>
    private Dictionary<string, BusinessEntity> Entities => _entities ?? CreateAll();

    public BusinessEntity[] Get() => [.. Entities.Values];

    /// <summary>Returns the first business of that kind, or null.</summary>
    public BusinessEntity? Get(string recordId) => Entities.Values.FirstOrDefault(entity => entity.Id.RecordId == recordId);

    /// <summary>Returns null when the business's definition or record is missing.</summary>
    public BusinessEntity? Get(BusinessId id)
    {
        // Only the instance id counts here; the record id matters when the entity has to be
        // created.
        if (Entities.TryGetValue(id.InstanceId!, out var known)) return known;
        // A failure is not remembered, so each later call tries again and logs again.
        if (factory.Create(id, system.Config) is not { } entity) return null;
        supervisor.Add(entity.Safe.Timer);
        // A business that the server doesn't list stays locked at level 0.
        if (system.TryGet(id.InstanceId!, out var payload))
        {
            // The upgrade timer has the business's instance id as its own id. An upgrade that was
            // running at the last exit is taken up again here.
            if (timers.Get(new TimerId(payload.InstanceId)) is { } timer) entity.Upgrade(timer);
            Patch(entity, payload);
            if (payload.ClaimedYieldAt != 0) entity.Safe.Claim(satellite.Time);
        }
        // Added only after the patch, so that whoever finds the entity sees its server state.
        Entities.Add(id.InstanceId!, entity);
        OnEntityCreated.TryInvoke(entity);
        return entity;
    }

    public async Task UnlockAsync(BusinessEntity business, CancellationToken canceller) =>
        Patch(business, await system.UnlockAsync(new() { Id = business.Id.RecordId, InstanceId = business.Id.InstanceId! }, canceller));

    /// <summary>
    /// The entity doesn't learn of the timer here; BusinessEntity.Upgrade stores it and tells the
    /// listeners. The result is null when the server answers without a timer.
    /// </summary>
    public async Task<Timer?> UpgradeAsync(BusinessEntity business, CancellationToken canceller)
    {
        var timer = await system.UpgradeAsync(new() { Id = business.Id.RecordId, InstanceId = business.Id.InstanceId! }, canceller);
        return timer == default ? null : timers.Get(new TimerId(timer.Id));
    }

    /// <summary>
    /// Sets the new level and stats, but OnUpgraded is raised only by
    /// BusinessEntity.UpgradeInstant.
    /// </summary>
    public async Task UpgradeInstantAsync(BusinessEntity business, CancellationToken canceller) =>
        Patch(business, await system.InstantUpgradeAsync(new() { Id = business.Id.RecordId, InstanceId = business.Id.InstanceId! }, canceller));

    public async Task CompleteAsync(BusinessEntity business, CancellationToken canceller)
    {
        var payload = await system.CompleteAsync(new() { Id = business.Id.RecordId, InstanceId = business.Id.InstanceId! }, canceller);
        // Without this, CatchUp would still return the finished timer as a running upgrade. It
        // comes after the server's answer, so a failed call leaves timer and entity as they were
        // and can be repeated.
        timers.Remove(new TimerId(payload.InstanceId));
        Patch(business, payload);
    }

    public async Task ComponentUpgradeAsync(BusinessEntity business, BusinessComponentEntity component, CancellationToken canceller)
    {
        var request = new BusinessComponentUpgradeRequest
        {
            BusinessId = business.Id.RecordId,
            BusinessInstanceId = business.Id.InstanceId!,
            ComponentId = component.Id.Value,
            ComponentInstanceId = component.Id.InstanceId!,
        };
        // The answer describes the whole business, so its stats follow the component's new level
        // in the same step.
        Patch(business, await system.ComponentUpgradeAsync(request, canceller));
    }

    public async Task ClaimAsync(BusinessEntity business, CancellationToken canceller)
    {
        await system.ClaimAsync(new() { Id = business.Id.RecordId, InstanceId = business.Id.InstanceId! }, canceller);
        // The claim time is taken from the satellite's clock, not from an answer. The other
        // members are null, so level, stats and components stay.
        business.Patch(new BusinessPatchRequest { ClaimedYieldAt = satellite.Time });
    }

    /// <summary>Reads the businesses and their timers again. The entities stay as they are until <see cref="CatchUp"/>.</summary>
    public async Task RefreshAsync(CancellationToken canceller)
    {
        await timers.RefreshAsync(canceller);
        await system.RefreshAsync(canceller);
    }

    /// <summary>Gives a business the state of the last list, and returns the timer of its running upgrade, or null.</summary>
    public Timer? CatchUp(BusinessEntity business)
    {
        // A business that is absent from the list keeps its state.
        if (system.TryGet(business.Id.InstanceId!, out var payload)) Patch(business, payload);
        return timers.Get(new TimerId(business.Id.InstanceId!));
    }

    public void Dispose()
    {
        // Reads the field, not the property, so that closing a game that never used the businesses
        // doesn't create them all.
        foreach (var (_, entity) in _entities ?? [])
        {
            supervisor.Dispose(entity.Safe.Timer);
            entity.Dispose();
        }
    }

    private Dictionary<string, BusinessEntity> CreateAll()
    {
        // Must be set before the loop: Get reads Entities, which would otherwise call CreateAll
        // again without end.
        _entities = [];
        foreach (var instance in assetManager.Data.BusinessInstances) Get(new BusinessId(instance.Record.Id, instance.InstanceId));
        // Compares the server's kinds with the entities that were made. A kind whose record was
        // not found is therefore reported here too, even if its instance is listed.
        foreach (var id in system.Config.Businesses.Keys.Except(_entities.Values.Select(entity => entity.Id.RecordId)))
            logger.Error($"[BusinessRepository] {id} is missing among the businessInstances of AssetData.");
        // Parents need a second pass, because a parent may be created after its child. They are
        // matched by record id, so every instance of a parent kind is linked. The config lookup
        // cannot miss, as the factory makes no entity without a definition.
        foreach (var entity in _entities.Values)
        {
            var parents = system.Config.Businesses[entity.Id.RecordId].ParentBusinesses ?? [];
            entity.Patch(new BusinessPatchRequest { ParentBusinesses = [.. _entities.Values.Where(other => parents.Contains(other.Id.RecordId))] });
        }
        return _entities;
    }

    /// <summary>
    /// Known components are updated in place. New ones are only collected, because
    /// BusinessEntity.Patch adds them after the stats and then recalculates the progress. A
    /// component that cannot be created is left out.
    /// </summary>
    private void Patch(BusinessEntity business, BusinessPayload payload)
    {
        var added = new List<BusinessComponentEntity>();
        foreach (var (instanceId, component) in payload.Components)
        {
            if (business.Components.TryGetValue(instanceId, out var known)) components.Patch(known, component);
            else if (components.Get(new BusinessComponentId(component.Id, instanceId), business) is { } created) added.Add(created);
        }
        // The server lists a business only once it is unlocked, so a payload is enough to set
        // Unlocked.
        business.Patch(new BusinessPatchRequest
        {
            Unlocked = true,
            Components = added,
            Level = payload.Level,
            Stats = modifierMapper.Map(payload.Stats),
            ClaimedYieldAt = payload.ClaimedYieldAt.FromUnixTimestamp(),
        });
    }
}
