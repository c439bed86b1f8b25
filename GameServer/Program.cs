/*
 * Runs the game server in a console until SIGINT or SIGTERM completes the task that the main flow
 * awaits; an IOException or InvalidDataException ends it with its message and exit code 1.
 */
using System;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using GameServer;
using Microsoft.Extensions.Logging;

// usage: dotnet run --project GameServer [-- settings.json]
var stop = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
try
{
    var settings = ServerSettings.Load(args.FirstOrDefault()) with { Logging = log => log.AddSimpleConsole(console => console.SingleLine = true) };
    await using var server = await LocalServer.StartAsync(settings);
    Console.WriteLine($"The game server listens on {server.Address}");
    await stop.Task;
    return 0;
}
catch (Exception e) when (e is IOException or InvalidDataException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

void Stop(PosixSignalContext signal)
{
    // Without this the signal would end the process at once, before the server is disposed.
    signal.Cancel = true;
    stop.TrySetResult();
}
