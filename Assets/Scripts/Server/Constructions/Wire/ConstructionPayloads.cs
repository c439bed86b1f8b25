/*
 * Describes building sites from two sides: ConstructionPayload is the state of one site, and
 * ConstructionDefinition is what the config says about a construction. Each has a nested Part of
 * its own, so the two Part types share a name but no properties beyond Resources. Both sides
 * arrive with the construction replies, and ConstructionSystem keeps them as Constructions and
 * Config.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Constructions;

/// <summary>How far the player has got with one building site.</summary>
public record struct ConstructionPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("instance_id")] public string InstanceId { get; set; }
    [JsonPropertyName("state")] public int State { get; set; }
    /// <summary>
    /// The JSON key differs from the property name, so a rename here doesn't touch the wire, but a
    /// changed key does.
    /// </summary>
    [JsonPropertyName("timer_ref_id")] public string TimerId { get; set; }
    [JsonPropertyName("parts")] public Part[] Parts { get; set; }

    public record struct Part
    {
        [JsonPropertyName("resources")] public ResourcesPayload? Resources { get; set; }
        [JsonPropertyName("constructed_at")] public long ConstructedAt { get; set; }
    }
}

public record struct ConstructionConfig
{
    /// <summary>
    /// Has no initial value, so a default config or JSON without this key leaves it null.
    /// </summary>
    [JsonPropertyName("constructions")] public IReadOnlyDictionary<string, ConstructionDefinition> Constructions { get; set; }
}

public record struct ConstructionDefinition
{
    [JsonPropertyName("state")] public int State { get; set; }
    [JsonPropertyName("title")] public string Title { get; set; }
    [JsonPropertyName("parts")] public Part[] Parts { get; set; }

    public record struct Part
    {
        [JsonPropertyName("title")] public string Title { get; set; }
        [JsonPropertyName("duration")] public long Duration { get; set; }
        /// <summary>
        /// Read from the key requirements, while the progress Part reads its Resources from the key
        /// resources.
        /// </summary>
        [JsonPropertyName("requirements")] public ResourcesPayload Resources { get; set; }
        [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    }
}
