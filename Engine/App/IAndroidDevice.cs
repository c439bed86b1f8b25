namespace Engine;

/// <summary>What only an Android phone can tell. A program for one hands it to <see cref="Device.Android"/>.</summary>
public interface IAndroidDevice
{
    int ApiLevel { get; }

    /// <summary>In the display's own pixels.</summary>
    int DisplayHeight { get; }

    /// <summary>Pixels that the keyboard on the screen leaves free; none while there is no keyboard.</summary>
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
