using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The system's own message box. It needs no window library, so it can also say that this is what failed.</summary>
public static partial class SystemMessage
{
    private const uint ErrorIcon = 0x10;

    /// <summary>Returns true when the player has closed the box, and false at once if this system has none.</summary>
    public static bool Show(string title, string message) => OperatingSystem.IsWindows() && MessageBox(0, message, title, ErrorIcon) != 0;

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string caption, uint type);
}
