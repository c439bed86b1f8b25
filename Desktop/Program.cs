using System;
using System.IO;
using Desktop;
using Engine;

var savedGame = App.IsDevelopment && args is ["--saved", var text] ? text : null;
if (savedGame is null && args is not ([] or ["--folder", _]))
{
    Console.Error.WriteLine("./play                   goes on with your game");
    Console.Error.WriteLine("./play --folder FOLDER   plays another one, kept in that folder");
    Console.Error.WriteLine("dotnet run --project Desktop -- --saved NAME   starts as a saved game and keeps nothing");
    return 2;
}

var folder = savedGame is not null ? GameFolder.CreateTemporary() : args is [_, var own] ? own : null;
try
{
    // Nothing is awaited here: some desktops allow a window only on the program's first thread.
    using var game = new DesktopGame(folder, savedGame: savedGame);
    game.Run();
    return 0;
}
catch (Exception failure)
{
    FailureReport.Show(failure, new LogFile(folder ?? GameFolder.Usual));
    return 1;
}
finally
{
    if (savedGame is not null) Directory.Delete(folder!, true);
}
