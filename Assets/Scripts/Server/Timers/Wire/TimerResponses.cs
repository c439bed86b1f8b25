/*
 * Replies to the timer calls. TimerSystem takes the timers of an UpdateTimerResponse as the whole
 * list and replaces its own, but merges those of a CompleteTimerResponse as changes.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Timers.Payloads.Responses;

public record struct UpdateTimerResponse
{
    [JsonPropertyName("timers")] public IReadOnlyDictionary<string, TimerPayload> Timers { get; set; }
    [JsonPropertyName("config")] public TimerSystemConfig? Config { get; set; }
    [JsonPropertyName("current_time")] public long CurrentTime { get; set; }
}

public record struct CompleteTimerResponse
{
    [JsonPropertyName("timers")] public IReadOnlyDictionary<string, TimerPayload> Timers { get; set; }
    [JsonPropertyName("config")] public TimerSystemConfig? Config { get; set; }
    /// <summary>
    /// When null, TimerSystem raises no OnWalletUpdated.
    /// </summary>
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
    [JsonPropertyName("current_time")] public long CurrentTime { get; set; }
}
