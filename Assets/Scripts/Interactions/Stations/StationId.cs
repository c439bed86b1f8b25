/*
 * Names a station by its record and its instance.
 */
using Tarnwick.Core;

namespace Tarnwick.Interactions.Stations;

public record StationId : EntityId
{
    public StationId(string id) : base(id) { }

    public StationId(string recordId, string? instanceId) : base(recordId, instanceId) { }
}
