using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Memory that was needed once. The system gets none of it back by itself, neither from .NET nor from the C library.</summary>
public static partial class SpareMemory
{
    /// <summary>Returns it to the system. That takes a tenth of a second, so call it where nobody sees the game stop.</summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);
        GiveBackNative();
    }

    /// <summary>Returns only what lies outside of .NET, which stops nobody.</summary>
    public static void GiveBackNative()
    {
        if (OperatingSystem.IsLinux()) Trim(0);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint kept);
}
