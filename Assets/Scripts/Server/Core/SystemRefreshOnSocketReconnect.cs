using System;
using System.Threading;
using Engine;
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Core;

/// <summary>Each time the socket opens, reads again what may have changed while it was closed.</summary>
public sealed class SystemRefreshOnSocketReconnect(
    GameServerSocket socket, ISystemRefreshOnSocketReconnect[] systems, CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    public void Initialize() => socket.OnConnected += OnConnected;

    public void Dispose() => socket.OnConnected -= OnConnected;

    private void OnConnected()
    {
        foreach (var system in systems) system.RefreshAsync(false, sessionCanceller).Forget();
    }
}
