using System;
using System.Collections.Generic;

namespace Tarnwick.Server.Inventory;

/// <summary>A server system whose replies can change the player's items, by instance id.</summary>
public interface IItemsUpdateSystem
{
    event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
}
