/*
 * Carries object states as numbers by id, both ways; ObjectStateSystem takes null states in a
 * response as none.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.ObjectStates;

public record struct ObjectStateUpdateRequest
{
    [JsonPropertyName("object_states")] public required Dictionary<string, int> ObjectStates { get; set; }
}

public record struct ObjectStateResponsePayload
{
    [JsonPropertyName("object_states")] public Dictionary<string, int>? ObjectStates { get; set; }
}
