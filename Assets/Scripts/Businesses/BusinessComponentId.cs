/*
 * Identifies a component by record id and instance id, as a type distinct from BusinessId.
 */
using Tarnwick.Core;

namespace Tarnwick.Businesses;

public sealed record BusinessComponentId : EntityId
{
    public BusinessComponentId(string id) : base(id) { }

    public BusinessComponentId(string recordId, string? instanceId) : base(recordId, instanceId) { }
}
