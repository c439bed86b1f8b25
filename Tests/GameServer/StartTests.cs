/*
 * Checks what a starting server refuses, and with which message: a state folder in use, a port in
 * use and faulty settings. It also checks that the running server listens on the loopback address
 * alone. The shared server of the fixture holds the folder that the second starts run into.
 */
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
    public async Task ASecondServerCannotOpenTheSameGame()
    {
        // Port 0 lets the system pick a free port, so the folder is all the two servers can clash
        // over.
        var settings = new ServerSettings { Port = 0, StateFolder = test.Folder };
        Assert.Contains("another program uses it", (await Assert.ThrowsAnyAsync<IOException>(() => LocalServer.StartAsync(settings))).Message);
    }

    [Fact]
    public void NobodyOutsideThisMachineCanConnect()
    {
        var port = test.Server.Address.Port;
        var listeners = IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Where(listener => listener.Port == port);
        Assert.All(listeners, listener => Assert.Equal(IPAddress.Loopback, listener.Address));
        // Assert.All passes on an empty list, so this makes sure that a listener was found at all.
        Assert.NotEmpty(listeners);
    }

    /// <summary>
    /// The message points to the line of the mistake: the unknown name "prot" stands on the second
    /// line, hence settings.json:2.
    /// </summary>
    [Theory]
    [InlineData("{\n \"prot\": 1 }", "settings.json:2: "), InlineData("{", "settings.json:1: "), InlineData("null", "holds no settings")]
    public void SettingsWithAMistakeAreTold(string text, string expected)
    {
        var path = Path.Combine(test.Folder, "settings.json");
        File.WriteAllText(path, text);
        Assert.Contains(expected, Assert.Throws<InvalidDataException>(() => ServerSettings.Load(path)).Message);
    }

    [Fact]
    public async Task APortThatSomethingElseHoldsIsTold()
    {
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        var settings = new ServerSettings { Port = ((IPEndPoint)stranger.LocalEndpoint).Port, StateFolder = test.Folder };
        // The folder is in use as well, so this message also requires that the port is tried
        // before the folder.
        Assert.Contains($"Port {settings.Port} can't be used", (await Assert.ThrowsAsync<IOException>(() => LocalServer.StartAsync(settings))).Message);
    }
}
