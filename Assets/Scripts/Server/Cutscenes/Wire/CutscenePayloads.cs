/*
 * Defines the JSON of the cutscene calls: the records that a refresh returns, and the requests to
 * start or complete one. The property names in the attributes are agreed with the server; the C#
 * names can change without it.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Cutscenes;

/// <summary>Times are Unix seconds, 0 while it has not happened.</summary>
public record struct CutscenePayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("started_at")] public long StartedAt { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
}

public record struct CutsceneRefreshResponse
{
    /// <summary>
    /// May be null, in which case CutsceneSystem keeps the records it has.
    /// </summary>
    [JsonPropertyName("cutscenes")] public IReadOnlyDictionary<string, CutscenePayload>? Cutscenes { get; set; }
}

public record struct CutsceneStartRequest
{
    [JsonPropertyName("cutscene_id")] public required string Id { get; set; }
}

public record struct CutsceneCompleteRequest
{
    [JsonPropertyName("cutscene_id")] public required string Id { get; set; }
}
