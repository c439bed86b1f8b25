/*
 * Stores a player's notifications, pushes them and lists them page by page. Send stores each one
 * and pushes it unless it is dated ahead; OnPlaying later pushes those that were held back. List
 * and OnPlaying read through Current, which also removes expired letters from the state. Current
 * returns the stored objects themselves, so a change that a caller such as MailFeature makes to
 * one is a change to the player's state.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Serialization;
using GameServer.Core;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer.Features.Mail;

/// <summary>Messages of the server to one player: pushed at once, and kept until the client deletes them.</summary>
internal sealed class Notifications : IPlayTimeHandler
{
    private const int LargestPage = 100;
    /// <summary>
    /// Counted from CreatedAt, so a letter sent with an age of 10 days is kept for 20 more.
    /// </summary>
    private static readonly long LetterLife = (long)TimeSpan.FromDays(30).TotalMilliseconds;

    /// <param name="content">JSON text.</param>
    /// <param name="age">With a negative age the notification is pushed and listed only once its time has come.</param>
    public void Send(Call call, int code, string subject, string content, TimeSpan age = default)
    {
        var state = call.State<NotificationState>();
        var notification = new StoredNotification
        {
            Order = state.NextOrder++,
            Id = Guid.NewGuid().ToString("N"),
            Code = code,
            Subject = subject,
            Content = content,
            CreatedAt = (call.Time - age).ToUnixTimeMilliseconds(),
            Postponed = age < TimeSpan.Zero,
        };
        state.Notifications.Add(notification);
        // A postponed notification is only stored here and is pushed by OnPlaying.
        if (!notification.Postponed) call.Push(Record(notification));
    }

    public void OnPlaying(Call call)
    {
        foreach (var due in Current(call).Where(n => n.Postponed))
        {
            // Clearing the mark keeps the next run from pushing the same notification again.
            due.Postponed = false;
            call.Push(Record(due));
        }
    }

    /// <summary>Newest first, so that a first page is the one that matters. The cursor is the place of the last one told.</summary>
    public NotificationListResponse List(Call call, int limit, string? cursor)
    {
        // A missing or unreadable cursor starts at the newest. NumberStyles.None accepts digits
        // only, without signs or spaces.
        var before = long.TryParse(cursor, NumberStyles.None, CultureInfo.InvariantCulture, out var order) ? order : long.MaxValue;
        // With orders 1 to 5 and a limit of 2, the pages are 5 and 4 with cursor "4", then 3 and 2
        // with cursor "2", then 1 with an empty cursor, which marks the end.
        var rest = Current(call).Where(n => n.Order < before).OrderByDescending(n => n.Order).ToList();
        // The limit is forced into 1 to 100, so a page has an entry whenever any are left and
        // page[^1] exists when the cursor is made.
        var page = rest.Take(Math.Clamp(limit, 1, LargestPage)).ToList();
        return new NotificationListResponse
        {
            Notifications = page.Select(Record).ToList(),
            Cursor = page.Count < rest.Count ? page[^1].Order.ToString(CultureInfo.InvariantCulture) : "",
        };
    }

    public void Delete(Call call, IReadOnlyCollection<string> ids) => call.State<NotificationState>().Notifications.RemoveAll(n => ids.Contains(n.Id));

    /// <summary>Returns the notifications that haven't expired.</summary>
    public IReadOnlyList<StoredNotification> Current(Call call)
    {
        var stored = call.State<NotificationState>().Notifications;
        var oldestLetter = call.Time.ToUnixTimeMilliseconds() - LetterLife;
        // Expiry applies to letters alone; other notifications stay until they are deleted.
        stored.RemoveAll(n => n.IsLetter && n.CreatedAt <= oldestLetter);
        // A letter dated ahead stays stored but hidden until its time. FindAll makes a new list,
        // so callers can go through it without touching the stored one.
        return stored.FindAll(n => !n.IsLetter || n.CreatedAt <= call.Time.ToUnixTimeMilliseconds());
    }

    private static ServerNotification Record(StoredNotification notification) => new()
    {
        Id = notification.Id,
        Code = notification.Code,
        Subject = notification.Subject,
        Content = notification.Content,
        CreateTime = DateTimeOffset.FromUnixTimeMilliseconds(notification.CreatedAt).ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture),
        SenderId = "",
        Persistent = true,
    };
}

internal sealed class NotificationState : IPlayerState
{
    public static string Name => "notifications";

    public List<StoredNotification> Notifications { get; set; } = [];
    /// <summary>
    /// Grows with each notification and is never reused. A cursor thus stays valid even after the
    /// notification it points to is deleted.
    /// </summary>
    public long NextOrder { get; set; } = 1;
}

internal sealed class StoredNotification
{
    public long Order { get; set; }
    public string Id { get; set; } = "";
    public int Code { get; set; }
    public string Subject { get; set; } = "";
    public string Content { get; set; } = "";

    /// <summary>Unix milliseconds.</summary>
    public long CreatedAt { get; set; }

    /// <summary>It was dated ahead, and hasn't been pushed yet.</summary>
    public bool Postponed { get; set; }

    /// <summary>
    /// Follows from Code, so it isn't saved. Letters are the 1000 codes from LETTER_UNREAD on, and
    /// a letter given a code outside that range would no longer expire.
    /// </summary>
    [JsonIgnore]
    public bool IsLetter => Code is >= ServerNotificationConstants.Codes.LETTER_UNREAD and < ServerNotificationConstants.Codes.LETTER_UNREAD + 1000;
}
