using System;
using System.IO;
using Engine;

namespace Desktop;

/// <summary>Tells the player in one sentence why the game has to end, and what to do. The details go to the log.</summary>
internal static class FailureReport
{
    public static void Show(Exception failure, LogFile log)
    {
        log.Write(failure.ToString());
        var message = Explain(failure) ?? $"The game ended because of an error. Try again; the details are in {log.FullName}.";
        Console.Error.WriteLine(message);
        if (SystemMessage.Show(DesktopGame.Title, message) || failure is WindowException) return;
        try
        {
            MessageWindow.Show(DesktopGame.Title, message, TimeSpan.FromSeconds(30));
        }
        catch (Exception second) when (second is DllNotFoundException or BadImageFormatException or WindowException)
        {
            // The window library itself is what failed, so the console has to do.
        }
    }

    private static string? Explain(Exception? failure) => failure switch
    {
        null => null,
        // Windows starts a program inside a ZIP file too, but without the files beside it.
        DllNotFoundException or ContentException when !Directory.Exists(Content.Folder) =>
            "The game's other files are missing. Unpack the whole folder first, and start the game there.",
        DllNotFoundException or BadImageFormatException =>
            "A library of the game is missing or doesn't fit this system. Install the game again; it needs macOS 15 or newer, or an x64 machine "
            + "with Windows or with Linux and glibc 2.35 or newer.",
        ContentException => $"The game's files in {Content.Folder} are missing or damaged. Install the game again.",
        WindowException or IOException or InvalidDataException or UnauthorizedAccessException => failure.Message,
        _ => Explain(failure.InnerException),
    };
}
