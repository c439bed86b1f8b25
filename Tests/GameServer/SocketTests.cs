/*
 * Checks the server's WebSocket: calls and their answers, notices to players, and when the server
 * closes a connection. The tests sign in over HTTP through TestClient, then open a TestSocket with
 * the token of that session. Each receive takes the next message in order, so the assertions also
 * check that nothing unexpected came before it. The server is shared by the class, and a restart
 * notice goes to whoever is connected.
 */
using System;
using System.Net.WebSockets;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Core;
using Tarnwick.Server.ResourceNodes;
using Tarnwick.Server.Transport;
using Codes = Tarnwick.Server.Core.ServerNotificationConstants.Codes;

namespace GameServer.Tests;

public class SocketTests(TestServer test) : IClassFixture<TestServer>
{
    [Fact]
    public async Task ACallOverTheSocketIsAnsweredLikeAnyOther()
    {
        using var player = await test.GuestAsync();
        using var socket = await TestSocket.OpenAsync(test.Server.Address, player.Session.Token);

        // The sequence number is chosen by the client and comes back with the answer, which is how
        // a reply finds its call. One step from stage 3 to 2 pays 3 wood, written as a string.
        await socket.SendAsync("""{"seq":7,"call":"tarnwick/v1/resource_node_update","body":"""
            + """{"resource_nodes":[{"id":"tree","instance_id":"t1","initial_stage":3,"new_stage":2}]}}""");
        var hit = await socket.ReceiveAsync();
        Assert.Equal(7, hit.Sequence);
        Assert.Equal("3", hit.Reply!.Value.Deserialize<ResourceNodeUpdateResponse>(WireJson.Options).Reward!.Value.Items["res-wood"]);

        // A call without its body, an unknown call and broken JSON. They share one socket, so an
        // error answer must leave the connection open for the next message.
        foreach (var (message, code) in new[]
        {
            ("""{"seq":8,"call":"tarnwick/v1/resource_node_update"}""", ErrorResponse.InvalidArgument),
            ("""{"seq":9,"call":"tarnwick/v1/unknown"}""", ErrorResponse.NotFound),
            ("{", ErrorResponse.InvalidArgument),
        })
        {
            await socket.SendAsync(message);
            Assert.Equal(code, (await socket.ReceiveAsync()).Error!.Value.Code);
        }
    }

    [Fact]
    public async Task ASecondDeviceSignsTheFirstOneOutAndASecondGameOnTheSameDeviceDoesNot()
    {
        using var phone = await TestClient.SignInAsync(test.Server.Address, "phone");
        // Linking adds the tablet to the phone's account. Without it the tablet would sign in as
        // another player and sign nobody out.
        Assert.True((await phone.SendAsync(System.Net.Http.HttpMethod.Post, Routes.Link, """{"device_id":"tablet"}""")).IsSuccessStatusCode);
        using var tablet = await TestClient.SignInAsync(test.Server.Address, "tablet");
        Assert.Equal(phone.PlayerId, tablet.PlayerId);

        using var first = await TestSocket.OpenAsync(test.Server.Address, phone.Session.Token);
        using var again = await TestSocket.OpenAsync(test.Server.Address, phone.Session.Token);
        // The notice serves as a probe: both sockets of the phone must get it as their first
        // message, so opening the second has neither closed the first nor sent it a sign-out.
        await test.Server.AnnounceRestartAsync(TimeSpan.Zero, "");
        foreach (var socket in new[] { first, again }) Assert.Equal(Codes.SERVER_RESTART, (await socket.ReceiveAsync()).Notification!.Value.Code);

        // The tablet's socket belongs to the same player on another device, so both older sockets
        // are told the reason first and closed after it.
        using var other = await TestSocket.OpenAsync(test.Server.Address, tablet.Session.Token);
        foreach (var socket in new[] { first, again })
        {
            Assert.Equal(ServerNotificationConstants.Keys.SINGLE_SOCKET, (await socket.ReceiveAsync()).Notification!.Value.Subject);
            Assert.True(await socket.IsClosedAsync());
        }
    }

    [Fact]
    public async Task PlayersHearOfARestartAndOfTheirBan()
    {
        using var player = await test.GuestAsync();
        using var socket = await TestSocket.OpenAsync(test.Server.Address, player.Session.Token);

        await test.Server.AnnounceRestartAsync(TimeSpan.FromMinutes(1), "Back in a minute.");
        var restart = (await socket.ReceiveAsync()).Notification!.Value;
        Assert.Equal(Codes.SERVER_RESTART, restart.Code);
        // The duration is sent in whole seconds, so one minute becomes 60.
        Assert.Equal("""{"duration_sec":60,"message":"Back in a minute."}""", restart.Content);

        // The notice has to arrive before the close, else the player would not learn why the
        // connection ended.
        await test.Server.BanAsync(player.PlayerId);
        Assert.Equal(Codes.USER_BANNED, (await socket.ReceiveAsync()).Notification!.Value.Code);
        Assert.True(await socket.IsClosedAsync());
    }

    private sealed class TestSocket(ClientWebSocket socket) : IDisposable
    {
        /// <summary>
        /// Reused for each receive. ReceiveAsync reads once and parses just the bytes that came, so
        /// a message has to fit in these 64 KB.
        /// </summary>
        private readonly byte[] _buffer = new byte[64 * 1024];

        public static async Task<TestSocket> OpenAsync(Uri address, string token)
        {
            var socket = new ClientWebSocket();
            // Headers have to be set before connecting, as they go out with the opening handshake.
            socket.Options.SetRequestHeader("Authorization", "Bearer " + token);
            // UriBuilder keeps the host and port of the HTTP address and swaps the scheme, path
            // and query.
            await socket.ConnectAsync(new UriBuilder(address) { Scheme = "ws", Path = Routes.Socket, Query = "lang=en&online=true" }.Uri, Timeout());
            return new TestSocket(socket);
        }

        public Task SendAsync(string text) => socket.SendAsync(System.Text.Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, Timeout());

        public async Task<SocketFrame> ReceiveAsync()
        {
            var got = await socket.ReceiveAsync(_buffer, Timeout());
            Assert.Equal(WebSocketMessageType.Text, got.MessageType);
            return JsonSerializer.Deserialize<SocketFrame>(_buffer.AsSpan(0, got.Count), WireJson.Options);
        }

        /// <summary>
        /// Takes the next message to find out, so a text that is still waiting is used up and gives
        /// false.
        /// </summary>
        public async Task<bool> IsClosedAsync() => (await socket.ReceiveAsync(_buffer, Timeout())).MessageType == WebSocketMessageType.Close;

        public void Dispose() => socket.Dispose();

        /// <summary>
        /// Each operation gets ten seconds of its own, so a message that never comes fails the test
        /// instead of blocking it.
        /// </summary>
        private static CancellationToken Timeout() => new CancellationTokenSource(TimeSpan.FromSeconds(10)).Token;
    }
}
