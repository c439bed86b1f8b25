using System;
using Desktop;
using Engine;

if (args is not ([] or ["--folder", _]))
{
    Console.Error.WriteLine("./play                   goes on with your game");
    Console.Error.WriteLine("./play --folder FOLDER   plays another one, kept in that folder");
    return 2;
}

var folder = args is [_, var own] ? own : null;
try
{
    // Nothing is awaited here: some desktops allow a window only on the program's first thread.
    using var game = new DesktopGame(folder);
    Window.Run();
    return 0;
}
catch (Exception failure)
{
    FailureReport.Show(failure, new LogFile(folder ?? DesktopGame.UsualFolder));
    return 1;
}
