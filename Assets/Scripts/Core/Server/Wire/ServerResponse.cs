/*
 * Maps a server entry of the status document from its JSON names to properties, with nested
 * structs for the host and the support service. StatusDocument reads the entries, and
 * ServerStatusService keeps and publishes them. Being structs, they are copied on assignment, so
 * changing a copy leaves the list as it was.
 */
using System.Text.Json.Serialization;

namespace Tarnwick.Core.Server.Responses;

/// <summary>One game server in the status document.</summary>
public record struct ServerResponse
{
    /// <summary>
    /// Null if the entry has none. ServerStatusService compares it to tell a newer state from
    /// another server.
    /// </summary>
    [JsonPropertyName("id")] public string? Id { get; set; }
    [JsonPropertyName("name")] public string? Name { get; set; }
    [JsonPropertyName("status")] public int Status { get; set; }
    [JsonPropertyName("time")] public long Time { get; set; }
    [JsonPropertyName("maintenance")] public bool Maintenance { get; set; }
    [JsonPropertyName("maintenance_message")] public string? MaintenanceMessage { get; set; }
    [JsonPropertyName("soft_version")] public string? SoftVersion { get; set; }
    [JsonPropertyName("hard_version")] public string? HardVersion { get; set; }
    [JsonPropertyName("host")] public ServerHostResponse Host { get; set; }
    [JsonPropertyName("quillbox")] public ServerQuillboxResponse Quillbox { get; set; }

    /// <summary>
    /// Computed, and kept out of the JSON. A status of 1 is online; 0, which a missing member also
    /// gives, is not.
    /// </summary>
    [JsonIgnore] public readonly bool Online => Status > 0;
}

public record struct ServerHostResponse
{
    [JsonPropertyName("host")] public string? Host { get; set; }
    /// <summary>Decimal digits.</summary>
    [JsonPropertyName("port")] public string? Port { get; set; }
    [JsonPropertyName("schema")] public string? Schema { get; set; }
    [JsonPropertyName("key")] public string? Key { get; set; }
}

/// <summary>Where the support service is.</summary>
public record struct ServerQuillboxResponse
{
    [JsonPropertyName("host")] public string? Host { get; set; }
    [JsonPropertyName("key")] public string? Key { get; set; }
}
