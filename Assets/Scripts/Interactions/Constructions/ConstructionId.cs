/*
 * Identifies a building site and converts between the client's record id, which carries a prefix,
 * and the server's id, which has none.
 */
using System;
using Tarnwick.Core;

namespace Tarnwick.Interactions.Constructions;

public record ConstructionId : EntityId
{
    public const string RECORD_PREFIX = "Construction_";

    public ConstructionId(string id) : base(id) { }

    public ConstructionId(string recordId, string? instanceId) : base(recordId, instanceId) { }

    /// <summary>The server leaves out the prefix of the client's records.</summary>
    public static ConstructionId ToClient(string serverId) => new(RECORD_PREFIX + serverId);

    /// <summary>
    /// The instance id is left out, so "Construction_Mill" gives "Mill" for each site of that kind.
    /// </summary>
    public static string ToServer(ConstructionId clientId) => clientId.RecordId.Replace(RECORD_PREFIX, "", StringComparison.Ordinal);
}
