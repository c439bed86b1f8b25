using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace GameServer.Tests;

public class StartTests(TestServer test) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_second_start_uses_the_server_that_runs_already()
    {
        await using var second = await LocalServer.StartAsync(new ServerSettings { Port = test.Server.Address.Port, StateFolder = test.Folder });
        Assert.False(second.IsOwn);
        using var player = await TestClient.SignInAsync(second.Address, "anybody");
        Assert.NotEqual("", player.PlayerId);
    }

    [Fact]
    public async Task A_port_that_something_else_holds_is_told()
    {
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        var settings = new ServerSettings { Port = ((IPEndPoint)stranger.LocalEndpoint).Port, StateFolder = test.Folder };
        Assert.Contains($"Port {settings.Port} is taken", (await Assert.ThrowsAsync<IOException>(() => LocalServer.StartAsync(settings))).Message);
    }
}
