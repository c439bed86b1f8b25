using System.Text.Json.Serialization;

namespace Tarnwick.Server.Timers.Payloads;

/// <summary>A timed job. Times are Unix seconds; <see cref="CompletedAt"/> is 0 while it runs.</summary>
public record struct TimerPayload
{
    [JsonPropertyName("ref_system")] public string System { get; set; }
    [JsonPropertyName("ref_id")] public string Id { get; set; }
    [JsonPropertyName("started_at")] public long StartedAt { get; set; }
    [JsonPropertyName("complete_at")] public long CompleteAt { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
}
