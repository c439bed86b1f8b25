/*
 * Names one chest by its kind and, where there is one, its instance.
 */
using Tarnwick.Core;

namespace Tarnwick.Chests;

public record ChestId : EntityId
{
    public ChestId(string id) : base(id) { }

    public ChestId(string recordId, string? instanceId) : base(recordId, instanceId) { }
}
