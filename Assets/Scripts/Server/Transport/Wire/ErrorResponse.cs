using System.Text.Json.Serialization;

namespace Tarnwick.Server.Transport;

/// <summary>Body of every answer outside 200 to 299.</summary>
public record struct ErrorResponse
{
    public const int InvalidArgument = 3;
    public const int NotFound = 5;
    public const int AlreadyExists = 6;
    public const int PermissionDenied = 7;
    public const int Refused = 9;
    public const int Internal = 13;

    /// <summary>The saved game can't be read or written. The message is meant for the player.</summary>
    public const int StorageFailed = 15;
    public const int Unauthenticated = 16;

    [JsonPropertyName("code")] public int Code { get; set; }
    [JsonPropertyName("message")] public string Message { get; set; }
}
