using System.IO;
using System.Linq;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace GameServer.Tests;

public class StartTests(TestServer test) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_second_start_uses_the_server_that_runs_already()
    {
        var settings = new ServerSettings { Port = test.Server.Address.Port, StateFolder = test.Folder, Logging = test.Record };
        await using var second = await LocalServer.StartAsync(settings);
        Assert.False(second.IsOwn);
        Assert.Empty(test.Log);
        using var player = await TestClient.SignInAsync(second.Address, "anybody");
        Assert.NotEqual("", player.PlayerId);
    }

    [Fact]
    public void Nobody_outside_this_machine_can_connect()
    {
        var port = test.Server.Address.Port;
        var listeners = IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Where(listener => listener.Port == port);
        Assert.All(listeners, listener => Assert.Equal(IPAddress.Loopback, listener.Address));
        Assert.NotEmpty(listeners);
    }

    [Theory]
    [InlineData("{\n \"prot\": 1 }", "settings.json:2: "), InlineData("{", "settings.json:1: "), InlineData("null", "holds no settings")]
    public void Settings_with_a_mistake_are_told(string text, string expected)
    {
        var path = Path.Combine(test.Folder, "settings.json");
        File.WriteAllText(path, text);
        Assert.Contains(expected, Assert.Throws<InvalidDataException>(() => ServerSettings.Load(path)).Message);
    }

    [Fact]
    public async Task A_state_folder_that_cannot_be_used_is_told()
    {
        var settings = new ServerSettings { Port = 0, StateFolder = test.Folder };
        Assert.Contains("local.db cannot be opened", (await Assert.ThrowsAsync<IOException>(() => LocalServer.StartAsync(settings))).Message);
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
