using System.Text.Json.Serialization;

namespace Tarnwick.Server.Breadcrumbs;

/// <summary>Changes to the list of dismissed badge paths; without changes it only asks for the list.</summary>
public record struct BreadcrumbUpdateRequest
{
    [JsonPropertyName("insert")] public string[]? Insert { get; set; }
    [JsonPropertyName("delete")] public string[]? Delete { get; set; }
}

public record struct BreadcrumbUpdateResponse
{
    [JsonPropertyName("breadcrumbs")] public string[]? Breadcrumbs { get; set; }
}
