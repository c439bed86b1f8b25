using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Transport;

public record struct AccountResponse
{
    [JsonPropertyName("user")] public AccountUser User { get; set; }
    [JsonPropertyName("devices")] public IReadOnlyList<AccountDevice> Devices { get; set; }
}

/// <summary>The platform ids are empty while not linked.</summary>
public record struct AccountUser
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("display_name")] public string DisplayName { get; set; }
    [JsonPropertyName("google_id")] public string GoogleId { get; set; }
    [JsonPropertyName("game_center_id")] public string GameCenterId { get; set; }
}

public record struct AccountDevice
{
    [JsonPropertyName("id")] public string Id { get; set; }
}

/// <summary>Links or unlinks a device id or a platform account; one of the two is set.</summary>
public record struct LinkRequest
{
    [JsonPropertyName("device_id"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? DeviceId { get; set; }
    [JsonPropertyName("code"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? Code { get; set; }
}
