/*
 * Bodies of the timer calls that TimerSystem sends: a start needs id, system and duration, while
 * skip, dispose and complete name only the timer.
 */
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Timers.Payloads.Requests;

public record struct StartTimerRequest
{
    [JsonPropertyName("ref_id")] public required string Id { get; set; }
    [JsonPropertyName("ref_system")] public required string System { get; set; }
    [JsonPropertyName("duration")] public required int Duration { get; set; }
}

public record struct UpdateTimerRequest
{
    [JsonPropertyName("ref_id")] public required string Id { get; set; }
}
