/*
 * Asks the operating system to keep the display on, by a different route on each platform. Prevent
 * acts only when the wanted state changes, then calls Windows directly, starts or kills a helper
 * process on macOS, or suspends the X11 screen saver elsewhere. A missing library or tool costs
 * only a warning.
 */
using System;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Keeps the desktop from switching the display off while somebody plays.</summary>
internal static partial class DisplaySleep
{
    private const uint Continuous = 0x80000000;
    private const uint DisplayRequired = 0x00000002;

    private static bool _prevented;
    private static Process? _macHelper;
    private static nint _linuxDisplay;

    public static void Prevent(bool prevent)
    {
        if (_prevented == prevent) return;
        // Set before the attempt, so a failure is logged once per change and not retried on each
        // call.
        _prevented = prevent;
        try
        {
            // Continuous makes the setting last until the next call with this flag; alone, it
            // clears the display request.
            if (OperatingSystem.IsWindows()) _ = SetThreadExecutionState(prevent ? Continuous | DisplayRequired : Continuous);
            else if (OperatingSystem.IsMacOS()) PreventOnMac(prevent);
            else PreventOnLinux(prevent);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException or System.ComponentModel.Win32Exception)
        {
            Log.Warning($"The display may switch itself off: {missing.Message}");
        }
    }

    /// <summary>The system's own tool does it until this program ends.</summary>
    private static void PreventOnMac(bool prevent)
    {
        if (prevent) _macHelper = Process.Start("/usr/bin/caffeinate", ["-d", "-w", $"{Environment.ProcessId}"]);
        else _macHelper?.Kill();
    }

    /// <summary>It counts for as long as the connection to the display lasts.</summary>
    private static void PreventOnLinux(bool prevent)
    {
        // A failed attempt leaves 0, so the next change tries to connect again.
        if (_linuxDisplay == 0) _linuxDisplay = XOpenDisplay(0);
        if (_linuxDisplay == 0) return;
        XScreenSaverSuspend(_linuxDisplay, prevent ? 1 : 0);
        // Xlib buffers requests, and no later call here would send this one.
        _ = XFlush(_linuxDisplay);
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libXss.so.1")]
    private static partial void XScreenSaverSuspend(nint display, int suspend);
}
