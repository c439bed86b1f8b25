using System;
using Tarnwick.Core;

namespace Tarnwick.Server.Mail;

public sealed class LetterEntity
{
    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    /// <summary>The values are the notification codes that carry them.</summary>
    public enum Status
    {
        Unread = 1000,
        Read = 1001,
        Claimed = 1002,
    }

    public required string Id { get; init; }
    public required string Subject { get; init; }
    public required string Message { get; init; }
    public required DateTime CreateTime { get; init; }
    public required MailType TypeRecord { get; init; }
    public required Reward Reward { get; init; }
    public Status CurrentStatus { get; private set; }

    public DateTime ExpiresAt => CreateTime + Life;
    public bool HasRewards => Reward.Items.Length > 0;
    public bool Claimable => HasRewards && CurrentStatus != Status.Claimed;

    /// <summary>True while there is something to read or to claim. Other letters may be deleted.</summary>
    public bool Pending => CurrentStatus == Status.Unread || Claimable;

    /// <summary>The status only moves forward, whatever order the server's replies arrive in.</summary>
    public void Patch(Status status)
    {
        if (status > CurrentStatus) CurrentStatus = status;
    }
}
