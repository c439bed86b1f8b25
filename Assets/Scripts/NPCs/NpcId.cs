/*
 * Identifies an NPC by one string or by a record id with an optional instance id, both handed to
 * EntityId.
 */
using Tarnwick.Core;

namespace Tarnwick.Npcs;

public sealed record NpcId : EntityId
{
    public NpcId(string id) : base(id) { }

    public NpcId(string recordId, string? instanceId) : base(recordId, instanceId) { }
}
