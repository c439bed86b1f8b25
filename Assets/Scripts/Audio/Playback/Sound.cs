using System.Numerics;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Sets up audio sources, and measures how far a point is from the listener.</summary>
public static class Sound
{
    public const int SampleRate = AudioOutput.SampleRate;
    public const int Buffer = 512;

    private const float DistanceWithoutListener = 100;

    /// <summary>The listener; null or destroyed outside the game scene.</summary>
    public static Transform? Ears { get; set; }

    public static void Set(AudioSource source, SoundEventRecord record, int clipIndex)
    {
        source.Enabled = true;
        source.Clip = record.Clip(clipIndex);
        source.Pitch = record.Pitch;
        record.SetPlayback(source);
        record.Set3D(source);
    }

    /// <summary>Makes the source a silent one that is placed in the world.</summary>
    public static void Initialize(AudioSource source, bool keepEnabled)
    {
        (source.PlayOnEnable, source.Loop, source.Volume) = (false, false, 0);
        (source.SpatialBlend, source.MaxDistance) = (1, 30);
        source.Enabled = keepEnabled;
    }

    public static float GetDistanceAsFloat(Vector3 point) => Ears.IsAlive() ? Vector3.Distance(Ears.Position, point) : DistanceWithoutListener;

    public static bool InAudibleRange(Vector3 point, SoundEventRecord record) => GetDistanceAsFloat(point) < record.DetectionRange;

    /// <summary>This ends every sound and raises the output's change event.</summary>
    public static void SetAudioConfiguration() => AudioOutput.Configuration = AudioOutput.Configuration with { BlockSize = Buffer };
}
