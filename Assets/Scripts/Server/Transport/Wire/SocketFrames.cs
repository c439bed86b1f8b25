using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Transport;

/// <summary>A procedure call over the socket.</summary>
public record struct SocketCall
{
    [JsonPropertyName("seq")] public required long Sequence { get; set; }
    [JsonPropertyName("call")] public required string Procedure { get; set; }
    [JsonPropertyName("body")] public JsonElement Body { get; set; }
}

/// <summary>What the server sends: the answer to a call (its <see cref="Reply"/> or <see cref="Error"/>), or a notification.</summary>
public record struct SocketFrame
{
    [JsonPropertyName("seq"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public long? Sequence { get; set; }
    [JsonPropertyName("reply"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public JsonElement? Reply { get; set; }
    /// <inheritdoc cref="Routes.ReplyNumberHeader"/>
    [JsonPropertyName("number"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public long? Number { get; set; }
    [JsonPropertyName("error"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public ErrorResponse? Error { get; set; }
    [JsonPropertyName("notify"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public ServerNotification? Notification { get; set; }
}
