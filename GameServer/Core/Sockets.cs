using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json;
using System.Threading.Tasks;
using GameServer.Http;
using GameServer.Storage;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer.Core;

/// <summary>The open sockets. All of one player come from one device.</summary>
internal sealed class Sockets(GameThread thread)
{
    private readonly Dictionary<string, List<ClientSocket>> _byPlayer = [];

    /// <summary>Signs other devices out. Two games on one device keep their lines, or each would push the other out for ever.</summary>
    public Task OpenAsync(ClientSocket socket) => thread.Run(() =>
    {
        var player = socket.Session.PlayerId;
        if (Of(player).Any(earlier => earlier.Session.Device != socket.Session.Device))
            End(player, Notice(0, ServerNotificationConstants.Keys.SINGLE_SOCKET, "{}"));
        return _byPlayer[player] = [.. Of(player), socket];
    });

    public Task CloseAsync(ClientSocket socket) => thread.Run(() =>
    {
        var open = Of(socket.Session.PlayerId);
        return open.Remove(socket) && open.Count == 0 && _byPlayer.Remove(socket.Session.PlayerId);
    });

    /// <summary>The players who are connected. Read it on the game thread only.</summary>
    public IReadOnlyCollection<string> Players => _byPlayer.Keys;

    /// <summary>Call it on the game thread only.</summary>
    public void Push(string playerId, ServerNotification notification)
    {
        foreach (var socket in Of(playerId)) socket.Send(Frame(notification));
    }

    /// <summary>Tells a banned player, and then closes the connection.</summary>
    public Task EndAsync(string playerId) => thread.Run(() => End(playerId, Notice(ServerNotificationConstants.Codes.USER_BANNED, "banned", "{}")));

    public Task AnnounceRestartAsync(RestartPayload restart) => thread.Run(() =>
    {
        var notice = Notice(ServerNotificationConstants.Codes.SERVER_RESTART, "restart", JsonSerializer.Serialize(restart, WireJson.Options));
        foreach (var player in _byPlayer.Keys) Push(player, notice);
        return true;
    });

    private List<ClientSocket> Of(string playerId) => _byPlayer.GetValueOrDefault(playerId) ?? [];

    private bool End(string playerId, ServerNotification reason)
    {
        Push(playerId, reason);
        foreach (var socket in Of(playerId)) socket.Close();
        return _byPlayer.Remove(playerId);
    }

    private static byte[] Frame(ServerNotification notification) =>
        JsonSerializer.SerializeToUtf8Bytes(new SocketFrame { Notification = notification }, WireJson.Options);

    private static ServerNotification Notice(int code, string subject, string content) => new()
    {
        Id = Guid.NewGuid().ToString("N"),
        Code = code,
        Subject = subject,
        Content = content,
        CreateTime = DateTime.UtcNow.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture),
        SenderId = "",
    };
}
