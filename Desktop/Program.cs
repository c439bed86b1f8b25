using System;
using System.IO;
using Engine;
using GameServer;
using Tarnwick.Core;

var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Tarnwick");
var settings = ServerSettings.Load();
if (args is ["--folder", var own])
{
    // A game apart from the usual one, with a server of its own.
    folder = Path.GetFullPath(own);
    settings = settings with { Port = 0, StateFolder = Path.Combine(folder, "Server") };
}
await using var server = await LocalServer.StartAsync(settings);
App.Begin(Path.Combine(folder, "Game"));
try
{
    Window.Open("Tarnwick", 720, 1280);
    GameStart.Run(server.Address);
    Window.Run();
    return 0;
}
catch (WindowException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
finally
{
    App.End();
    Window.Close();
}
