using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Listens to the log of the window library. If it finds no display or driver, it logs an error and then crashes, so the log
/// is the last chance to tell the player.
/// </summary>
internal static unsafe class WindowLibrary
{
    // The library's errors for: no OpenGL, a version that is too old, no fitting pixel format, no display. All other failures of a system
    // are error 65544, also harmless ones such as an odd game controller. Of those, only the words tell: "WGL" is OpenGL on Windows.
    private static readonly string[] Fatal =
        ["Error: 65542", "Error: 65543", "Error: 65545", "Error: 65550", "WGL: ", "Failed to create window", "Failed to initialize"];

    /// <summary>The title of the window that is being opened.</summary>
    private static string? _opening;

    public static bool HasDisplay => !OperatingSystem.IsLinux() || HasVariable("DISPLAY") || HasVariable("WAYLAND_DISPLAY");

    public static void Open(int width, int height, string title)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
        _opening = title;
        Raylib.InitWindow(width, height, title);
        _opening = null;
        if (!Raylib.IsWindowReady()) throw WindowException.NoWindow;
    }

    private static bool HasVariable(string name) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* arguments)
    {
        var text = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (_opening is not null && Array.Exists(Fatal, text.Contains))
        {
            // An exception can't be thrown through native code.
            var message = WindowException.NoWindow.Message;
            Log.Error(message);
            SystemMessage.Show(_opening, message);
            Environment.Exit(1);
        }
        Console.Error.WriteLine(text);
    }
}
