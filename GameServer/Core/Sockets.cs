using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.Json;
using System.Threading.Tasks;
using GameServer.Accounts;
using GameServer.Http;
using GameServer.Storage;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer.Core;

/// <summary>The open sockets, at most one per player.</summary>
sealed class Sockets(GameThread thread)
{
    readonly Dictionary<string, ClientSocket> _byPlayer = [];

    public Task OpenAsync(ClientSocket socket) => thread.Run(() =>
    {
        if (_byPlayer.TryGetValue(socket.Session.PlayerId, out var earlier))
        {
            // The same device has merely lost its line; telling it would sign the player out.
            if (earlier.Session.Device != socket.Session.Device) earlier.Send(Frame(Notice(0, ServerNotificationConstants.Keys.SINGLE_SOCKET, "{}")));
            earlier.Close();
        }
        return _byPlayer[socket.Session.PlayerId] = socket;
    });

    public Task CloseAsync(ClientSocket socket) => thread.Run(() =>
        _byPlayer.GetValueOrDefault(socket.Session.PlayerId) == socket && _byPlayer.Remove(socket.Session.PlayerId));

    /// <summary>On the game thread only.</summary>
    public void Push(string playerId, ServerNotification notification) => _byPlayer.GetValueOrDefault(playerId)?.Send(Frame(notification));

    /// <summary>Tells a banned player, then hangs up.</summary>
    public Task EndAsync(string playerId) => thread.Run(() =>
    {
        if (!_byPlayer.Remove(playerId, out var socket)) return false;
        socket.Send(Frame(Notice(ServerNotificationConstants.Codes.USER_BANNED, "banned", "{}")));
        socket.Close();
        return true;
    });

    public Task AnnounceRestartAsync(RestartPayload restart) => thread.Run(() =>
    {
        var frame = Frame(Notice(ServerNotificationConstants.Codes.SERVER_RESTART, "restart", JsonSerializer.Serialize(restart, WireJson.Options)));
        foreach (var socket in _byPlayer.Values) socket.Send(frame);
        return true;
    });

    static byte[] Frame(ServerNotification notification) =>
        JsonSerializer.SerializeToUtf8Bytes(new SocketFrame { Notification = notification }, WireJson.Options);

    static ServerNotification Notice(int code, string subject, string content) => new()
    {
        Id = Guid.NewGuid().ToString("N"),
        Code = code,
        Subject = subject,
        Content = content,
        CreateTime = DateTime.UtcNow.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture),
        SenderId = "",
    };
}
