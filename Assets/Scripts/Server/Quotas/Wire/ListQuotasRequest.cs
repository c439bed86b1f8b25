/*
 * Asks for the quota list, with the configuration only on demand.
 */
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Quotas.Requests;

public record struct ListQuotasRequest
{
    [JsonPropertyName("include_config")] public bool IncludeConfig { get; set; }
}
