/*
 * Identifies an item by its record and, optionally, a single instance.
 */
using Tarnwick.Core;

namespace Tarnwick.Economy.Items.Core;

public record ItemId : EntityId
{
    public ItemId(string id) : base(id) { }

    public ItemId(string recordId, string? instanceId) : base(recordId, instanceId) { }
}
