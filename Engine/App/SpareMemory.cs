using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Returns unused memory to the system. Neither .NET nor the C library does this by itself.</summary>
public static partial class SpareMemory
{
    /// <summary>Takes about a tenth of a second, so call it where nobody notices, such as behind a loading screen.</summary>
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
