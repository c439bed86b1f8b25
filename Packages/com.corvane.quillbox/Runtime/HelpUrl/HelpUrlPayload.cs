/*
 * Carries player and device details as JSON. Each attribute fixes the key that is written, so a
 * property can be renamed without changing the format. Every value may be null, and nothing here
 * checks them.
 */
using System.Text.Json.Serialization;

namespace Corvane.Quillbox.HelpUrl;

/// <summary>What the help page should know about the player and the device.</summary>
public class HelpUrlPayload
{
    [JsonPropertyName("game_version")] public string? GameVersion { get; set; }
    [JsonPropertyName("session")] public string? Session { get; set; }
    [JsonPropertyName("idfa")] public string? Idfa { get; set; }
    [JsonPropertyName("external_id")] public string? ExternalId { get; set; }
    [JsonPropertyName("device_id")] public string? DeviceId { get; set; }
    [JsonPropertyName("device_name")] public string? DeviceName { get; set; }
    [JsonPropertyName("device_os")] public string? DeviceOs { get; set; }
}
