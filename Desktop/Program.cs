using System;
using System.IO;
using Desktop;
using Engine;

if (args is not ([] or ["--folder", _]))
{
    Console.Error.WriteLine("./play                   goes on with your game");
    Console.Error.WriteLine("./play --folder FOLDER   plays another one, kept in that folder");
    return 2;
}

try
{
    // Nothing is awaited here: some desktops allow a window only on the program's first thread.
    using var game = new DesktopGame(args is [_, var folder] ? folder : null);
    Window.Run();
    return 0;
}
catch (Exception failure) when (failure is WindowException or IOException or InvalidDataException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
