using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Transport;

public record struct ServerNotification
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("code")] public int Code { get; set; }
    [JsonPropertyName("subject")] public string Subject { get; set; }
    /// <summary>JSON text; its form depends on the code.</summary>
    [JsonPropertyName("content")] public string Content { get; set; }
    /// <summary>UTC in a fixed width, so that text order is time order.</summary>
    [JsonPropertyName("create_time")] public string CreateTime { get; set; }
    [JsonPropertyName("sender_id")] public string SenderId { get; set; }
    [JsonPropertyName("persistent")] public bool Persistent { get; set; }
}

public record struct NotificationListResponse
{
    [JsonPropertyName("notifications")] public IReadOnlyList<ServerNotification> Notifications { get; set; }
    /// <summary>Asks for the next page; empty after the last.</summary>
    [JsonPropertyName("cursor")] public string Cursor { get; set; }
}

public record struct DeleteNotificationsRequest
{
    [JsonPropertyName("ids")] public required IReadOnlyList<string> Ids { get; set; }
}
