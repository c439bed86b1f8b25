/*
 * Opens the socket when the session starts, and tries again whenever it closes or the satellite
 * connects. The flag _connecting keeps two attempts from running side by side. A ban, or the
 * account being opened elsewhere, ends the session through the login service; _over is set before
 * that, so the close that follows doesn't lead to a reconnect. For the same reason Dispose
 * unsubscribes before it closes the socket.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Server.Core;

/// <summary>
/// Keeps the socket open for as long as the session lasts, and ends the session when the server says so.
/// </summary>
public sealed class SocketService(
    ILogger logger, GameServerSocket socket, ISatellite satellite, BackendCoreSystem backendSystem, LoginService loginService,
    ServerNotificationService notificationService, CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    /// <summary>
    /// In seconds, waited before each attempt of ReconnectAsync, the first included.
    /// </summary>
    private const float RetryCooldown = 0.5f;
    private const string Language = "en";
    private bool _connecting;
    private bool _over;

    public void Initialize()
    {
        socket.OnClosed += OnClosed;
        satellite.OnConnected += Reconnect;
        notificationService.OnReceived += OnNotificationReceived;
        ConnectFirst().Forget();
    }

    public void Dispose()
    {
        socket.OnClosed -= OnClosed;
        satellite.OnConnected -= Reconnect;
        notificationService.OnReceived -= OnNotificationReceived;
        socket.CloseAsync().Forget();
    }

    private void OnNotificationReceived(ServerNotification notification)
    {
        // Without a successful login both notices are passed over, and _over stays as it is.
        if (loginService.State is not LoginState.Successful) return;
        if (notification.Code == ServerNotificationConstants.Codes.USER_BANNED)
        {
            _over = true;
            loginService.TerminateSessionAsync(App.Exit).Forget();
        }
        else if (notification.Subject == ServerNotificationConstants.Keys.SINGLE_SOCKET)
        {
            _over = true;
            loginService.LogOutAsync(App.Exit).Forget();
        }
    }

    private void OnClosed()
    {
        if (_over) return;
        logger.Info("[SocketService] Disconnected");
        Reconnect();
    }

    private void Reconnect()
    {
        // OnClosed and the satellite may both call this for one lost connection; the second call
        // finds _connecting set and does nothing.
        if (!socket.IsConnected && !_connecting) ReconnectAsync().Forget();
    }

    private async Task ConnectFirst()
    {
        _connecting = true;
        await TryConnect();
        // Has to be cleared before Reconnect, which would otherwise return at once. TryConnect
        // doesn't report a failure, so Reconnect looks at the socket itself and starts the loop if
        // it isn't open.
        _connecting = false;
        Reconnect();
    }

    /// <summary>Tries until the socket is open or the session over.</summary>
    private async Task ReconnectAsync()
    {
        _connecting = true;
        while (!socket.IsConnected)
        {
            await Tasks.Delay(RetryCooldown, sessionCanceller, scaled: false);
            logger.Info("[SocketService] Reconnecting...");
            await TryConnect();
        }
        _connecting = false;
        _over = false;
        logger.Info("[SocketService] Reconnected");
    }

    private async Task TryConnect()
    {
        // A failed attempt is only logged, and the callers go by IsConnected. Cancellation isn't
        // caught here, so the end of the session also ends the loop in ReconnectAsync.
        try
        {
            await socket.ConnectAsync(
                backendSystem.Session, ServerSystemConstants.APPEAR_ONLINE, ServerSystemConstants.CONNECTION_TIMEOUT, Language, sessionCanceller);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            logger.Warning($"[SocketService] Connecting failed:\n{failure}");
        }
    }
}
