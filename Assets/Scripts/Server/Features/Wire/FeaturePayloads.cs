/*
 * Carries the feature calls as JSON: a refresh reply with the unlock flags, whose map
 * FeatureSystem replaces with an empty one when it is missing, and an unlock request for one
 * feature.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Features;

public record struct FeatureRefreshResponse
{
    /// <summary>Every feature, and whether it is unlocked.</summary>
    [JsonPropertyName("features")] public IReadOnlyDictionary<string, bool> Features { get; set; }
}

public record struct FeatureUnlockRequest
{
    [JsonPropertyName("feature_id")] public required string Feature { get; set; }
}
