using System.Text.Json.Serialization;

namespace Tarnwick.Server.Payloads;

/// <summary>Body of the list calls; <see cref="IncludeConfig"/> asks for the feature's configuration too.</summary>
public record struct ListRequest
{
    [JsonPropertyName("include_config")] public bool IncludeConfig { get; set; }
}
