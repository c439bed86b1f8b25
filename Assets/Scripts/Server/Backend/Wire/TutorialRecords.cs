/*
 * Carries tutorials as JSON: the list with the progress of each, the request to accept one and the
 * request to report a step. Both requests name the tutorial by its id.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Backend;

public record struct TutorialsResponse
{
    [JsonPropertyName("tutorials")] public IReadOnlyList<TutorialPayload> Tutorials { get; set; }
}

public record struct TutorialPayload
{
    /// <summary>
    /// A constant isn't a property, so it never appears in the JSON.
    /// </summary>
    public const int Accepted = 1;

    [JsonPropertyName("id")] public string Id { get; set; }
    /// <summary>
    /// The list calls the step "current", while UpdateTutorialRequest sends it as "step".
    /// </summary>
    [JsonPropertyName("current")] public int CurrentStep { get; set; }
    [JsonPropertyName("state")] public int State { get; set; }
    /// <summary>Unix seconds; 0 while it is open.</summary>
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
}

public record struct AcceptTutorialRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
}

public record struct UpdateTutorialRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
    [JsonPropertyName("step")] public required int Step { get; set; }
}
