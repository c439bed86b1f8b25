using System.Text.Json.Serialization;

namespace Tarnwick.Server.Core;

/// <summary>Content of the notification that announces a restart.</summary>
public record struct RestartPayload
{
    [JsonPropertyName("duration_sec")] public int Duration { get; set; }
    [JsonPropertyName("message")] public string? Message { get; set; }
}
