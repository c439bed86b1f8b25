/*
 * Names a pawn by one string, or by a record id and an optional instance id.
 */
using Tarnwick.Core;

namespace Tarnwick.Pawns;

public record PawnId : EntityId
{
    public PawnId(string id) : base(id) { }

    public PawnId(string recordId, string? instanceId) : base(recordId, instanceId) { }
}
