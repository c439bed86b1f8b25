using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Timers.Payloads;

/// <summary>Prices and limits of skipping a timer. Everything but the cost is in seconds.</summary>
public sealed class TimerSystemConfig
{
    /// <summary>Per started minute that remains.</summary>
    [JsonPropertyName("complete_cost")] public Dictionary<string, long> CompleteCost { get; set; } = [];
    [JsonPropertyName("skip_seconds")] public long SkipSeconds { get; set; }
    [JsonPropertyName("skip_ad_available_min")] public long SkipAdAvailableMin { get; set; }
    [JsonPropertyName("skip_ad_available_max")] public long SkipAdAvailableMax { get; set; }
    [JsonPropertyName("auto_complete")] public long AutoComplete { get; set; }
}
