using System.Collections.Generic;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Server.Payloads;

/// <summary>A reply that changed items ("inventory", by instance id) or currencies ("wallet"), both as new totals.</summary>
public interface IInventoryResponse
{
    IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
