/*
 * Names a pickup by its record and its instance, and translates the record's part between client
 * and server.
 */
using System;
using Tarnwick.Core;

namespace Tarnwick.Interactions.PickupNodes;

public record PickupNodeId : EntityId
{
    public const string RECORD_PREFIX = "PickupNode_";

    public PickupNodeId(string id) : base(id) { }

    public PickupNodeId(string recordId, string? instanceId) : base(recordId, instanceId) { }

    /// <summary>The server leaves out the prefix of the client's records.</summary>
    public static PickupNodeId ToClient(string serverId) => new(RECORD_PREFIX + serverId);

    /// <summary>
    /// "PickupNode_Coins" gives "Coins". The instance id is not part of the result.
    /// </summary>
    public static string ToServer(PickupNodeId clientId) => clientId.RecordId.Replace(RECORD_PREFIX, "", StringComparison.Ordinal);
}
