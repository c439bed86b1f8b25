using System;
using System.Numerics;
using Engine;
using Packages.Vibration;

namespace Tarnwick.Utility;

/// <summary>What the machine can take: the settings that a new player starts with.</summary>
public static class DeviceInfo
{
    /// <summary>In megabytes. With less the pictures start simple.</summary>
    public const int MEMORY_MIN = 2048;

    /// <inheritdoc cref="MEMORY_MIN"/>
    public const int VIDEO_MEMORY_MIN = 768;

    /// <summary>Too slow for their memory.</summary>
    public static readonly string[] GpuBlacklist = ["Adreno (TM) 308", "Mali-T830", "Mali-T720"];

    private static readonly IDeviceInfoService _service =
        Device.Android is { } phone ? new AndroidDeviceInfoService(phone) : new StandaloneDeviceInfoService();

    public enum QualityLevel
    {
        Low = 0,
        Medium = 1,
        High = 2,
    }

    /// <summary>What the game has for its picture, in pixels. It changes with the window.</summary>
    public static Vector2 ScreenSize => Window.Size;

    public static int RefreshRate => Window.Display.Rate;

    public static string PersistentDataPath => App.DataFolder;

    public static QualityLevel GetQualityLevel() => _service.GetQualityLevel();

    public static Vibration.Level GetVibrationLevel() => _service.GetVibrationLevel();

    /// <summary>Pixels that the keyboard on the screen covers.</summary>
    public static int GetKeyboardHeight() => _service.GetKeyboardHeight();

    internal static bool IsWeak(int memory, int videoMemory, string gpu) =>
        memory < MEMORY_MIN || videoMemory < VIDEO_MEMORY_MIN || Array.IndexOf(GpuBlacklist, gpu) >= 0;
}
