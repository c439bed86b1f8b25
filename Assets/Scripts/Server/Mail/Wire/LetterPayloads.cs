/*
 * Defines the JSON shapes of the mail calls: a letter with its content, a list of letters as a
 * reply, and a list of ids as a request. MailSystem also fills the letter shape itself from stored
 * notifications.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Mail.Payloads;

/// <summary>A letter. Its code is its status: 1000 unread, 1001 read, 1002 claimed.</summary>
public record struct LetterMessagePayload
{
    [JsonPropertyName("Id")] public string Id { get; set; }
    /// <summary>
    /// Empty in letters that MailSystem builds from a notification.
    /// </summary>
    [JsonPropertyName("UserID")] public string UserID { get; set; }
    [JsonPropertyName("Subject")] public string Subject { get; set; }
    [JsonPropertyName("Content")] public LetterContentPayload Content { get; set; }
    [JsonPropertyName("Code")] public int Code { get; set; }
    [JsonPropertyName("Sender")] public string Sender { get; set; }
    [JsonPropertyName("CreateTime")] public CreateTimeInfo CreateTime { get; set; }
    [JsonPropertyName("Persistent")] public bool Persistent { get; set; }

    public record struct CreateTimeInfo
    {
        /// <summary>
        /// Unix time in whole seconds; a fraction in a notification's time is dropped.
        /// </summary>
        [JsonPropertyName("seconds")] public long Seconds { get; set; }
    }
}

/// <summary>
/// Travels inside a notification as a JSON string, which MailSystem parses separately.
/// </summary>
public record struct LetterContentPayload
{
    /// <summary>Names the authored mail type.</summary>
    [JsonPropertyName("type")] public int Type { get; set; }
    [JsonPropertyName("message")] public string Message { get; set; }
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
}

/// <summary>
/// Also the argument of OnDeleted, where MailSystem fills it from its cache instead of from a
/// reply.
/// </summary>
public record struct LetterMessagesPayload
{
    [JsonPropertyName("messages")] public List<LetterMessagePayload> Messages { get; set; }
}

public record struct LetterPayload
{
    [JsonPropertyName("ids")] public required string[] Ids { get; set; }
}
