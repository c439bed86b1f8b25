/*
 * Forwards the item events of all the given systems through one event, so that InventorySystem
 * needs a single subscription and doesn't have to know the sources.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Inventory;

/// <summary>Gathers the items that any server system hears of.</summary>
public sealed class InventoryUpdateWatcher(IItemsUpdateSystem[] systems) : IInitialize, IDisposable
{
    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnUpdateRequired;

    public void Initialize()
    {
        foreach (var system in systems) system.OnItemsUpdated += Update;
    }

    /// <summary>
    /// Walks the same array as Initialize, so every subscription made there is taken back.
    /// </summary>
    public void Dispose()
    {
        foreach (var system in systems) system.OnItemsUpdated -= Update;
    }

    public void Update(IReadOnlyDictionary<string, InventoryItemPayload> items) => OnUpdateRequired.TryInvoke(items);
}
