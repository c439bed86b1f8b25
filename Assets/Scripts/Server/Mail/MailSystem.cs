/*
 * Caches the player's letters by notification id and sends the calls that read, claim and delete
 * them. Letters come in two ways: a refresh lists the stored notifications page by page, and
 * ServerNotificationService pushes new ones once Initialize has subscribed. Replies to read and
 * claim calls overwrite the cached payloads. Events follow the change to the cache, except
 * OnDeleted, which is raised while the deleted letters can still be looked up. MailRepository
 * builds its entities from these events and from CachedLetterPayloads.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Mail.Payloads;
using Tarnwick.Server.Transport;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Mail;

namespace Tarnwick.Server.Mail;

/// <summary>Holds the player's letters. A letter is a stored notification whose code is its status.</summary>
public sealed class MailSystem(
    ILogger logger, RpcService rpcService, ServerNotificationService notifications, BackendCoreSystem backend, BelongingsRefresher belongings)
    : IBackendSystem, IRefreshableSystem, ISystemRefreshOnSocketReconnect, IInitialize, IDisposable
{
    /// <summary>
    /// The size of one page, not of the mailbox, as the refresh goes on from cursor to cursor.
    /// </summary>
    private const int NOTIFICATIONS_LIMIT = 100;

    private readonly OrderedDictionary<string, LetterMessagePayload> _letters = [];

    public event Action<LetterMessagePayload>? OnReceived;
    public event Action<LetterMessagesPayload>? OnRead;
    public event Action<LetterMessagesPayload>? OnClaimed;
    public event Action<LetterMessagesPayload>? OnDeleted;
    public event Action? OnRefreshed;

    public string Name => "MailSystem";

    /// <summary>
    /// A live view, not a snapshot: later changes show through it, and adding or removing a letter
    /// while it is being enumerated makes the enumerator throw.
    /// </summary>
    public IReadOnlyCollection<LetterMessagePayload> CachedLetterPayloads => _letters.Values;

    public void Initialize() => notifications.OnReceived += OnNotificationReceived;

    public void Dispose() => notifications.OnReceived -= OnNotificationReceived;

    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => RefreshAsync(canceller);

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, "Refresh failed", async () =>
    {
        // A letter that arrives during the listing may be missing from it, so only those known before can be gone.
        string[] known = [.. _letters.Keys];
        // The cache is changed only after the whole listing has arrived, so a failed one leaves
        // the old letters in place.
        var stored = await Paging.ReadAllAsync<ServerNotification>(async cursor =>
        {
            var page = await backend.Client.ListNotifications(backend.Session, NOTIFICATIONS_LIMIT, cursor, canceller);
            return (page.Notifications, page.Cursor);
        });
        // With A and B known, C arriving meanwhile and a listing of just A, B goes, A is created
        // anew and C stays. If the listing has C too, TryAdd keeps the pushed one.
        foreach (var id in known) _letters.Remove(id);
        foreach (var notification in stored.Where(IsLetter)) TryAdd(notification);
        OnRefreshed.TryInvoke();
    });

    public Task<LetterMessagesPayload> ReadAsync(LetterPayload request, CancellationToken canceller) => this.Guard(logger, Rpc.READ, async () =>
    {
        var reply = await SendAsync(Rpc.READ, request, canceller);
        OnRead.TryInvoke(reply);
        return reply;
    });

    public Task<LetterMessagesPayload> ClaimAsync(LetterPayload request, CancellationToken canceller) => this.Guard(logger, Rpc.CLAIM, async () =>
    {
        // The request is handed over as a delegate, so belongings decides when it is sent.
        // OnClaimed waits until the whole claim has returned.
        var reply = await belongings.ClaimAsync(() => SendAsync(Rpc.CLAIM, request, canceller), canceller);
        OnClaimed.TryInvoke(reply);
        return reply;
    });

    public Task DeleteAsync(LetterPayload request, CancellationToken canceller) => this.Guard(logger, "Delete failed", async () =>
    {
        await ActAsync(backend.Client.DeleteNotifications(backend.Session, request.Ids, canceller), canceller);
        // Must come before the removal below, because the event takes its payloads from the cache.
        // Ids that are not cached are left out of the event.
        OnDeleted.TryInvoke(new LetterMessagesPayload { Messages = [.. request.Ids.Where(_letters.ContainsKey).Select(id => _letters[id])] });
        foreach (var id in request.Ids) _letters.Remove(id);
    });

    /// <summary>
    /// The code is the only sign of a letter; notifications outside this range are ignored by both
    /// the refresh and the push.
    /// </summary>
    private static bool IsLetter(ServerNotification notification) => notification.Code is >= 1000 and <= 1999;

    /// <summary>
    /// Throws JsonException when the content is not valid JSON for a letter, and FormatException
    /// when the creation time can't be parsed.
    /// </summary>
    private static LetterMessagePayload Create(ServerNotification notification) => new()
    {
        Id = notification.Id,
        UserID = "",
        Subject = notification.Subject,
        Content = JsonSerializer.Deserialize<LetterContentPayload>(notification.Content, WireJson.Options),
        Code = notification.Code,
        Sender = notification.SenderId,
        CreateTime = DateTimeOffset.TryParse(notification.CreateTime, CultureInfo.InvariantCulture, out var time)
            ? new() { Seconds = time.ToUnixTimeSeconds() }
            : throw new FormatException("Unable to parse CreateTime from notification."),
        Persistent = notification.Persistent,
    };

    /// <summary>The server may have acted although its reply was lost, so the letters are read again after a failure.</summary>
    private async Task ActAsync(Task call, CancellationToken canceller)
    {
        try
        {
            await call;
        }
        catch (Exception) when (!canceller.IsCancellationRequested)
        {
            // The caller gets the first exception, but only after this step has been awaited. When
            // the caller has cancelled, the filter lets the exception pass and nothing is read
            // again.
            await Retry.OnceThenInBackground(RefreshAsync, canceller);
            throw;
        }
    }

    private async Task<LetterMessagesPayload> SendAsync(string procedure, LetterPayload request, CancellationToken canceller)
    {
        // One request, awaited twice: ActAsync watches it for failure, and the second await only
        // takes the result from the finished task.
        var call = rpcService.SendRequest<LetterMessagesPayload>(procedure, request, canceller);
        await ActAsync(call, canceller);
        var reply = await call;
        // Runs before the callers raise their events, so subscribers find the new codes in the
        // cache. Letters that the reply doesn't mention stay as they are.
        foreach (var letter in reply.Messages) _letters[letter.Id] = letter;
        return reply;
    }

    private void TryAdd(ServerNotification notification)
    {
        // One unreadable notification is logged and skipped, so the rest of the listing still gets
        // in.
        try
        {
            _letters.TryAdd(notification.Id, Create(notification));
        }
        catch (Exception failure) when (failure is JsonException or FormatException)
        {
            logger.Error($"[MailSystem] Refresh failed during creation:\n{failure}");
        }
    }

    private void OnNotificationReceived(ServerNotification notification)
    {
        // TryAdd fails for an id that is already cached, so a notification that is pushed again
        // raises no second event.
        if (IsLetter(notification) && _letters.TryAdd(notification.Id, Create(notification))) OnReceived.TryInvoke(_letters[notification.Id]);
    }
}
