using System;
using System.Diagnostics;
using System.IO;
using System.Text.Json;
using System.Threading.Tasks;

namespace GameServer.Tests;

/// <summary>The server as a program of its own, which can be killed.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly Process _process;

    private ServerProcess(Process process, Uri address)
    {
        _process = process;
        Address = address;
    }

    public Uri Address { get; }

    public static async Task<ServerProcess> StartAsync(string stateFolder, int port = 0)
    {
        var settings = Path.Combine(stateFolder, "settings.json");
        await File.WriteAllTextAsync(settings, JsonSerializer.Serialize(new { port, stateFolder }));
        var process = Process.Start(
            new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), settings]) { RedirectStandardOutput = true })!;
        var hello = await process.StandardOutput.ReadLineAsync() ?? "";
        return new ServerProcess(process, new Uri(hello[hello.IndexOf("http", StringComparison.Ordinal)..]));
    }

    /// <summary>As if somebody pulled the plug: the process gets no chance to tidy up.</summary>
    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }
}
