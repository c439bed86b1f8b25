/*
 * Identifies a business by record id and instance id; BusinessRepository looks it up by instance
 * id.
 */
using Tarnwick.Core;

namespace Tarnwick.Businesses;

public sealed record BusinessId : EntityId
{
    public BusinessId(string id) : base(id) { }

    public BusinessId(string recordId, string? instanceId) : base(recordId, instanceId) { }
}
