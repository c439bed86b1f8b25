using Engine;
using VibrationManagement;

namespace Packages.Vibration;

/// <summary>Short vibrations as an answer to a touch. One switch turns all of them off.</summary>
public static class Vibration
{
    private static IVibrationService Service => Device.Android is { } phone ? new AndroidVibrationService(phone) : new StandaloneVibrationService();

    public enum Type
    {
        None = 0,
        Light = 1,
        Medium = 2,
        Heavy = 3,
        Selection = 4,
        Success = 5,
        Warning = 6,
        Failure = 7,
    }

    /// <summary>The player's choice.</summary>
    public enum Level
    {
        None = 0,
        Full = 1,
    }

    public static bool Enabled { get; set; }

    public static void Play(Type type)
    {
        if (Enabled) Service.Play(type);
    }
}
