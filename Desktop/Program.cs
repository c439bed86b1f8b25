/*
 * Reads the options, runs the game and returns the exit code: 0 after a normal end, 1 after an
 * exception, which is shown together with a log, and 2 for options that it doesn't accept.
 */
using System;
using System.IO;
using Desktop;
using Engine;

var savedGame = App.IsDevelopment && args is ["--saved", var text] ? text : null;
var ownFolder = args is ["--folder", var own] && !string.IsNullOrWhiteSpace(own) ? own : null;
if (args.Length > 0 && savedGame is null && ownFolder is null)
{
    Console.Error.WriteLine("Without options, the game goes on where you left it.");
    Console.Error.WriteLine("  --folder FOLDER   plays another game, which is saved in that folder");
    if (App.IsDevelopment) Console.Error.WriteLine("  --saved NAME      starts as a saved game and keeps nothing");
    return 2;
}

var folder = savedGame is not null ? GameFolder.CreateTemporary() : ownFolder;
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
    // The game is disposed by then, since its using lies inside the try.
    if (savedGame is not null) Directory.Delete(folder!, true);
}
