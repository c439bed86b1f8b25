/*
 * Joins two sources into one module entity: the record in the asset database and the definition in
 * the server's codex. Entities are created on first request, cached and patched at once, so
 * callers share an instance. Later module updates patch the cached ones in place, and a module
 * first requested afterwards picks up the current state when it is created.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Server.Shop;

namespace Tarnwick.Shop;

/// <summary>Holds one entity for each of the server's modules that has a <see cref="ShopModuleRecord"/>.</summary>
public sealed class ShopModuleRepository(ILogger logger, ShopSystem system, ShopTimers timers, AssetManager assetManager) : IInitialize, IDisposable
{
    private readonly Dictionary<ShopModuleId, ShopModuleEntity> _entities = [];

    public void Initialize() => system.OnModulesUpdated += OnSystemUpdated;

    public void Dispose() => system.OnModulesUpdated -= OnSystemUpdated;

    /// <summary>
    /// A record that the codex doesn't define gives null from Get and is dropped, so the array can
    /// be shorter than the record list.
    /// </summary>
    public ShopModuleEntity[] Modules() => assetManager.Database.TryGet<ShopModuleRecord>(out var records)
        ? [.. records.Select(record => Get(new ShopModuleId(record.Id))).OfType<ShopModuleEntity>()]
        : throw new OperationCanceledException("ShopModuleRecord not found");

    public ShopModuleEntity? Get(ShopModuleId id)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        if (!assetManager.Database.TryGet<ShopModuleRecord>(id.Value, out var record))
        {
            logger.Error($"Shop Module record {id.Value} was not found in asset database.");
            return null;
        }
        if (!system.ModuleCodex.TryGetValue(id.Value, out var definition))
        {
            logger.Warning("Shop Module not found");
            return null;
        }
        // An offer without a record leaves null at its place, so the array keeps the order and
        // length of the definition's offers.
        _entities[id] = entity = new ShopModuleEntity(definition, record, [.. definition.Offers.Select(FindOfferRecord)]);
        Patch(entity);
        return entity;
    }

    private ShopOfferRecord? FindOfferRecord(string id) => assetManager.Database.TryGet<ShopOfferRecord>(id, out var record) ? record : null;

    private void OnSystemUpdated()
    {
        foreach (var entity in _entities.Values) Patch(entity);
    }

    private void Patch(ShopModuleEntity entity)
    {
        if (system.Modules.TryGetValue(entity.Id.Value, out var state))
            entity.Patch(new ShopModulePatchRequest(state, timers.Follow(state.TimerId, entity.Timer)));
    }
}
