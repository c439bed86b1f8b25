/*
 * Mirrors the server's items and wallet into one InventoryEntity and raises its events as they
 * change. Get creates the entity on its first call and fills it from what is already loaded; until
 * then both update handlers return at once. Later updates change that same entity, so its
 * listeners can stay subscribed. Resync asks the server for fresh counts after a payment has
 * failed.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Economy;

/// <summary>Keeps the <see cref="InventoryEntity"/> equal to the server's items and wallet.</summary>
public sealed class InventoryRepository(
    InventorySystem inventorySystem, EconomySystem economySystem, BackendEnergiesSystem energiesSystem, ItemRepository itemRepository,
    CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    private const string RecipeCategory = "recipe";

    private InventoryEntity? _entity;

    public void Initialize()
    {
        inventorySystem.OnUpdated += OnInventoryUpdated;
        economySystem.OnUpdated += OnWalletUpdated;
    }

    public void Dispose()
    {
        inventorySystem.OnUpdated -= OnInventoryUpdated;
        economySystem.OnUpdated -= OnWalletUpdated;
    }

    public InventoryEntity Get()
    {
        if (_entity is not null) return _entity;
        // The field is set before the handlers are called, since they do nothing while it is null.
        // Nobody can listen to the new entity yet, so this first fill raises its events unheard.
        _entity = new InventoryEntity();
        if (inventorySystem.Items is { } items) OnInventoryUpdated(items);
        if (economySystem.Wallet is { } wallet) OnWalletUpdated(wallet);
        return _entity;
    }

    /// <summary>Reads all counts again in the background. If the server is out of reach, the next reconnect reads them.</summary>
    public void Resync()
    {
        if (sessionCanceller.IsCancellationRequested) return;
        // The three reads run side by side and none is awaited.
        inventorySystem.RefreshAsync(includeConfig: false, sessionCanceller).Forget();
        economySystem.RefreshWalletAsync(sessionCanceller).Forget();
        energiesSystem.RefreshAsync(sessionCanceller).Forget();
    }

    private void OnInventoryUpdated(IReadOnlyDictionary<string, InventoryItemPayload> items)
    {
        if (_entity is null) return;
        RemoveLostInstances(_entity);
        foreach (var item in items.Values)
        {
            // A single piece with no count left is passed over, while a stack at 0 goes on and has
            // its count patched.
            var gone = item.Count <= 0 && !string.IsNullOrEmpty(item.InstanceId);
            if (gone || item.Category == RecipeCategory || itemRepository.Get<IItemEntity>(item) is not { } entity) continue;
            // The entity may have been cached earlier for a cost or a reward, so even a new one is patched.
            var owned = _entity.TryGetItem(entity.Id, out _);
            // Taken before Patch overwrites the count. An owned stack going from 5 to 8 gains 3, a
            // new one with 8 gains 8 whatever its cached count was, and a fall from 8 to 5 raises
            // no gain.
            var before = owned ? entity.Count : 0;
            itemRepository.Patch(entity, item);
            if (owned) _entity.Update(entity);
            else _entity.Add(entity);
            if (entity.Count > before) _entity.Gain(entity, entity.Count - before);
        }
    }

    private void RemoveLostInstances(InventoryEntity inventory)
    {
        // Goes backwards, because a removal moves the later items down by one. Stacks have no
        // instance id and are kept.
        for (var i = inventory.Items.Count - 1; i >= 0; i--)
            if (inventory.Items[i].Id.InstanceId is { Length: > 0 } id && !inventorySystem.Items!.ContainsKey(id)) inventory.Remove(inventory.Items[i]);
    }

    private void OnWalletUpdated(IReadOnlyDictionary<string, long> wallet)
    {
        if (_entity is null) return;
        foreach (var (id, amount) in wallet)
        {
            if (itemRepository.Get<CurrencyItemEntity>(new ItemId(id)) is not { } currency) continue;
            // Set before Add, so that listeners of OnAdded already see the new amount. A currency
            // raises OnUpdated even when it is new, and never OnGained.
            currency.Count = amount;
            if (!_entity.Contains(currency)) _entity.Add(currency);
            _entity.Update(currency);
        }
    }
}
