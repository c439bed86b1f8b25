using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

/// <summary>Holds one entity for each store item that has a <see cref="ShopOfferRecord"/>, and patches it from the server's state.</summary>
public sealed class ShopOfferRepository(
    ILogger logger, ShopSystem system, BackendEconomySystem economy, ShopOfferEntityFactory factory, ShopTimers timers, AssetManager assetManager)
    : IInitialize, IDisposable
{
    private readonly Dictionary<ShopOfferId, ShopOfferEntity> _entities = [];

    public event Action? OnUpdated;

    public void Initialize() => system.OnOffersUpdated += OnSystemUpdated;

    public void Dispose() => system.OnOffersUpdated -= OnSystemUpdated;

    public ShopOfferEntity[] Offers() => assetManager.Database.TryGet<ShopOfferRecord>(out var records)
        ? [.. records.Select(record => Get(new ShopOfferId(record.Id))).OfType<ShopOfferEntity>()]
        : throw new OperationCanceledException("ShopOfferRecord not found");

    /// <summary>Returns null, with a warning, when the store item or the record is missing.</summary>
    public ShopOfferEntity? Get(ShopOfferId id)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        if (id.Value == assetManager.References.ClaimedShopOfferRecord.Id) return _entities[id] = ShopOfferEntityFactory.CreateClaimedOffer(id);
        if (economy.StoreItems.FirstOrDefault(item => item.Id == id.Value) is not { } storeItem)
        {
            logger.Warning($"Offer with id:{id} not found in economy system");
            return null;
        }
        if (!assetManager.Database.TryGet<ShopOfferRecord>(id.Value, out _))
        {
            logger.Warning($"Record for offer with id:{id.Value} not found");
            return null;
        }

        // The entity is cached before its link is followed, so a cycle of links ends here.
        _entities[id] = entity = factory.Create(storeItem);
        if (entity.PreviousOfferId is { } previous) entity.Previous = Get(previous);
        Patch(entity);
        return entity;
    }

    private void OnSystemUpdated()
    {
        foreach (var entity in _entities.Values) Patch(entity);
        OnUpdated.TryInvoke();
    }

    private void Patch(ShopOfferEntity entity)
    {
        if (system.Offers.TryGetValue(entity.Id.Value, out var state))
            entity.Patch(new ShopOfferPatchRequest(timers.Follow(state.TimerId, entity.Timer), state.ClaimedAt));
    }
}
