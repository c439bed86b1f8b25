/*
 * Gives the JSON shapes for watchers: a list reply holds watchers by string key, each with its
 * named flags per objective, and an update names one watcher, one objective and the flags to send
 * for it.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.ObjectiveWatchers;

public record struct ObjectiveWatcherPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    /// <summary>Fired flags ("completed", "claimed") by objective.</summary>
    [JsonPropertyName("objectives")] public IReadOnlyDictionary<string, IReadOnlyDictionary<string, bool>> Objectives { get; set; }
}

public record struct ObjectiveWatcherListResponse
{
    /// <summary>
    /// Null when the reply lacks the key, so readers must check before using it.
    /// </summary>
    [JsonPropertyName("objective_watchers")] public IReadOnlyDictionary<string, ObjectiveWatcherPayload>? Watchers { get; set; }
}

public record struct ObjectiveWatcherUpdateRequest
{
    [JsonPropertyName("watcher_id")] public string? WatcherId { get; set; }
    [JsonPropertyName("objective_id")] public string? ObjectiveId { get; set; }
    [JsonPropertyName("states")] public IReadOnlyDictionary<string, bool>? States { get; set; }
}

public record struct ObjectiveWatcherBulkUpdateRequest
{
    [JsonPropertyName("updates")] public required ObjectiveWatcherUpdateRequest[] Updates { get; set; }
}
