using System;
using System.IO;
using Engine;
using GameServer;
using Tarnwick.Core;

var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Tarnwick");
await using var server = await LocalServer.StartAsync();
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
