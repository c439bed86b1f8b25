/*
 * Describes one published data set as JSON metadata. As a record struct it is copied on assignment
 * and compared by value, author included. Both timestamps stay plain text: nothing here parses
 * them or checks their format.
 */
using System.Text.Json.Serialization;

namespace Corvane.Quillbox.Snapshoter;

/// <summary>Published game data; its content lies at <see cref="Location"/>.</summary>
public record struct Snapshot
{
    [JsonPropertyName("id")] public string? Id { get; set; }
    /// <summary>
    /// A struct, so without an author in the JSON this is a default value with a null name.
    /// </summary>
    [JsonPropertyName("author")] public Author Author { get; set; }
    [JsonPropertyName("name")] public string? Name { get; set; }
    [JsonPropertyName("version")] public string? Version { get; set; }
    [JsonPropertyName("location")] public string? Location { get; set; }
    [JsonPropertyName("description")] public string? Description { get; set; }
    [JsonPropertyName("created_at")] public string? CreatedAt { get; set; }
    [JsonPropertyName("updated_at")] public string? UpdatedAt { get; set; }
}
