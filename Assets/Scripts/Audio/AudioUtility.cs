using System;
using Engine;

namespace Tarnwick.Audio;

/// <summary>The names of the mixer's faders, and the arithmetic that all audio code shares.</summary>
public static class AudioUtility
{
    public const string MusicVolumeParam = "musicVolume";
    public const string UiVolumeParam = "uiVolume";
    public const string SoundVolumeParam = "soundVolume";
    public const string SubMixVolumeParam = "subMixVolume";
    public const string OutsideFXVolume = "outsideVolume";

    /// <summary>The level of a closed fader in decibels; an open one stands at 0.</summary>
    public const float MixerMute = AudioMixer.Silence;

    /// <summary>The seconds that one ambience takes to fade into the next.</summary>
    public const float FadeDuration = 0.15f;

    public static float LinearToDB(float linear) => Math.Clamp(20 * MathF.Log10(Math.Clamp(linear, 0, 1)), MixerMute, 0);

    /// <summary>The length of a beat in seconds.</summary>
    public static double Beat(int bpm) => 60f / bpm;

    /// <summary>The length of the source's clip in samples, at the pitch that it plays in.</summary>
    public static int ClipSamples(AudioSource source) => (int)((source.Clip?.SampleCount ?? 0) / source.Pitch);

    /// <summary>The volume falls steeply near the source and reaches 0 at the maximum distance.</summary>
    public static Curve DefaultRolloff() => new(new CurveKey(0, 1, 0, -3), new CurveKey(1, 0));

    /// <summary>Picks an index below the size that differs from the last one, if there is another. All others are equally likely.</summary>
    public static int NewRandomIndex(int size, int referenceIndex) => size < 2 ? 0 : (referenceIndex + 1 + Rng.Range(0, size - 1)) % size;
}
