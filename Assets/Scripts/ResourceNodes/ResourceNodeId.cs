/*
 * Identifies one node by its kind and its instance, and converts the kind's id between the
 * client's form with the prefix and the server's form without it.
 */
using System;
using Tarnwick.Core;

namespace Tarnwick.ResourceNodes;

public record ResourceNodeId : EntityId
{
    public const string RECORD_PREFIX = "ResourceNode_";

    public ResourceNodeId(string id) : base(id) { }

    public ResourceNodeId(string recordId, string? instanceId) : base(recordId, instanceId) { }

    /// <summary>The server leaves out the prefix of the client's records.</summary>
    public static ResourceNodeId ToClient(string serverId) => new(RECORD_PREFIX + serverId);

    /// <summary>
    /// The instance id is left out: a record id of "ResourceNode_Oak" becomes "Oak".
    /// </summary>
    public static string ToServer(ResourceNodeId clientId) => clientId.RecordId.Replace(RECORD_PREFIX, "", StringComparison.Ordinal);

    public static string ToServer(string clientId) => clientId.Replace(RECORD_PREFIX, "", StringComparison.Ordinal);
}
