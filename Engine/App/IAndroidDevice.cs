namespace Engine;

/// <summary>Facts and functions that only an Android phone has. A program for Android sets <see cref="Device.Android"/>.</summary>
public interface IAndroidDevice
{
    int ApiLevel { get; }

    /// <summary>The display's height in physical pixels.</summary>
    int DisplayHeight { get; }

    /// <summary>The height in pixels that the on-screen keyboard leaves free, or null while there is none.</summary>
    int? HeightAboveKeyboard { get; }

    /// <summary>Null on a phone that has none.</summary>
    IAndroidVibrator? Vibrator { get; }
}

/// <summary>The phone's vibrator. Times are milliseconds and amplitudes go up to 255; the overloads with amplitudes need API level 26.</summary>
public interface IAndroidVibrator
{
    void Vibrate(long duration);

    void Vibrate(long duration, int amplitude);

    /// <summary>Plays a pattern once. Its times are pauses and pulses in turns, a pause first.</summary>
    void Vibrate(long[] timings);

    void Vibrate(long[] timings, int[] amplitudes);
}
