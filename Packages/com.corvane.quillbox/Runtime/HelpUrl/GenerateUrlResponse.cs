/*
 * Carries the address that comes under the JSON key url.
 */
using System.Text.Json.Serialization;

namespace Corvane.Quillbox.HelpUrl;

public class GenerateUrlResponse
{
    [JsonPropertyName("url")] public string? Url { get; set; }
}
