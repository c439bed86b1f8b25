/*
 * Builds catalogue entities from the codex on first request and caches them, so callers share one
 * instance whose state changes in place. Initialize creates them all and then subscribes. From
 * then on each catalogue update patches the cached ones with experience, stock and a newly started
 * refill countdown.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Shop;

namespace Tarnwick.Shop;

/// <summary>Holds one entity for each of the server's catalogues.</summary>
public sealed class ShopCatalogRepository(ILogger logger, ShopSystem system, ShopTimers timers) : IInitialize, IDisposable
{
    private readonly Dictionary<string, ShopCatalogEntity> _entities = [];

    /// <summary>The server counts a refill's seconds from its reply, so the countdowns start now and not on first use.</summary>
    public void Initialize()
    {
        Get();
        system.OnCatalogUpdated += OnSystemUpdated;
    }

    public void Dispose() => system.OnCatalogUpdated -= OnSystemUpdated;

    /// <summary>
    /// The ids are the codex's own keys, so the lookup can't return null here.
    /// </summary>
    public ShopCatalogEntity[] Get() => [.. system.CatalogCodex.Keys.Select(id => Get(id)!)];

    public ShopCatalogEntity? Get(string id)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        if (!system.CatalogCodex.TryGetValue(id, out var codex))
        {
            logger.Warning("Shop Module not found");
            return null;
        }
        _entities[id] = entity = new ShopCatalogEntity(id, codex);
        Patch(entity);
        return entity;
    }

    private void OnSystemUpdated()
    {
        foreach (var entity in _entities.Values) Patch(entity);
    }

    private void Patch(ShopCatalogEntity entity)
    {
        // A catalogue without server state keeps its former values, or the defaults if it was
        // never patched.
        if (!system.Catalog.TryGetValue(entity.Id, out var state)) return;
        var stock = state.Offers.ToDictionary(offer => new ShopOfferId(offer.Key), offer => offer.Value);
        entity.Patch(new ShopCatalogPatchRequest(state.Experience, stock, state.RefilledAt, timers.Start(entity.Id, state.SecondsTillRefill)));
    }
}
