/*
 * Raises OnReceived for server notifications from two sources: those that arrive live over the
 * socket, and those stored on the server, which are fetched when the socket connects. Both go
 * through OnReceivedNotification, whose set of ids drops a repeat. A fetch first collects the
 * stored pages, then raises them in order of creation, then deletes them from the server. A
 * closing socket cancels the fetch and drops what it had collected.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Core;

/// <summary>
/// What the server has to tell, live over the socket or stored until the player was back: each notification once.
/// </summary>
public sealed class ServerNotificationService(
    ILogger logger, GameServerSocket socket, BackendCoreSystem backendSystem, CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    private const int FETCH_LIMIT = 100;
    private readonly HashSet<string> _processedNotificationIds = [];
    private readonly Dictionary<string, ServerNotification> _pendingNotifications = [];
    private string _cursor = "";
    private bool _fetching;
    private CancellationTokenSource? _fetchingCts;

    public event Action<ServerNotification>? OnReceived;

    public void Initialize()
    {
        socket.OnConnected += OnSocketConnected;
        socket.OnClosed += OnSocketClosed;
        socket.OnReceivedNotification += OnReceivedNotification;
    }

    public void Dispose()
    {
        socket.OnConnected -= OnSocketConnected;
        socket.OnClosed -= OnSocketClosed;
        socket.OnReceivedNotification -= OnReceivedNotification;
        CancelFetch();
    }

    /// <summary>Stored letters stay with the mailbox, and a stored ban says nothing new.</summary>
    private static bool Whitelisted(int code) => code is >= 1 and <= 999 or >= 2000 and <= 9999;

    private void OnReceivedNotification(ServerNotification notification)
    {
        // Add returns false for a known id, so a notification that came live and is also found in
        // storage is raised once.
        if (_processedNotificationIds.Add(notification.Id)) OnReceived.TryInvoke(notification);
    }

    private void OnSocketConnected()
    {
        // One fetch at a time, because the cursor, the pending notifications and the token source
        // are shared fields.
        if (!_fetching) FetchAsync().Forget();
    }

    private void OnSocketClosed()
    {
        CancelFetch();
        _cursor = "";
        _pendingNotifications.Clear();
    }

    private void CancelFetch() => _fetchingCts?.Cancel();

    private async Task FetchAsync()
    {
        _fetching = true;
        _fetchingCts = CancellationTokenSource.CreateLinkedTokenSource(sessionCanceller);
        try
        {
            await CollectStored(_fetchingCts.Token);
            if (_pendingNotifications.Count > 0) await Replay(_fetchingCts.Token);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // The pending notifications are kept, and TryAdd passes over them if the next fetch
            // lists them again.
            _cursor = "";
            logger.Error($"[ServerNotificationService] Failed to fetch notifications:\n{failure}");
        }
        finally
        {
            _fetchingCts.Dispose();
            _fetchingCts = null;
            _fetching = false;
        }
    }

    private async Task CollectStored(CancellationToken canceller)
    {
        while (true)
        {
            var previous = _cursor;
            var page = await backendSystem.Client.ListNotifications(backendSystem.Session, FETCH_LIMIT, _cursor, canceller);
            _cursor = page.Cursor;
            // What isn't whitelisted, such as code 1000 or -8, is neither raised from storage nor
            // deleted there.
            foreach (var notification in page.Notifications)
                if (Whitelisted(notification.Code)) _pendingNotifications.TryAdd(notification.Id, notification);
            // A page that isn't full is the last: 250 stored notifications come as 100, 100 and
            // 50. An empty or unchanged cursor ends the loop too, or the same page could be asked
            // for forever.
            if (page.Notifications.Count < FETCH_LIMIT || _cursor.Length == 0 || _cursor == previous) return;
        }
    }

    private async Task Replay(CancellationToken canceller)
    {
        // The times are compared as text, so their format has to sort in the order of time.
        foreach (var notification in _pendingNotifications.Values.OrderBy(found => found.CreateTime, StringComparer.Ordinal).ToArray())
            OnReceivedNotification(notification);
        await backendSystem.Client.DeleteNotifications(backendSystem.Session, _pendingNotifications.Keys.ToArray(), canceller);
        _pendingNotifications.Clear();
        // Forgotten only after the deletion. If that fails, the notifications are still stored,
        // and these ids keep the next fetch from raising them twice.
        _processedNotificationIds.Clear();
    }
}
