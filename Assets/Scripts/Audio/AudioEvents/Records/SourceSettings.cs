using Engine;

namespace Tarnwick.Audio;

/// <summary>Where in the mix a source plays, and how loud.</summary>
[Authored]
public sealed class AudioClipPlayback
{
    public AudioGroup? MixerOutput { get; set; }
    public float Volume { get; set; } = 1;
    public bool Loop { get; set; }

    /// <summary>Leaves the source's volume alone, because something else sets it.</summary>
    public bool DynamicVolume { get; set; }

    public void PlaybackSetup(AudioSource source)
    {
        (source.Group, source.Loop) = (MixerOutput, Loop);
        if (!DynamicVolume) source.Volume = Volume;
    }
}

/// <summary>Whether a source fades with its distance from the listener, and how.</summary>
[Authored]
public sealed class SpatializationSettings
{
    private const float DetectionRange = 0.3f;

    public bool Spatialize { get; set; }
    public float MaxDistance { get; set; } = 30;
    public Curve RollOff { get; set; } = AudioUtility.DefaultRolloff();

    /// <summary>The distance at which a sound starts, a little before it can be heard.</summary>
    public float Detection => MaxDistance + DetectionRange;

    public void Set3D(AudioSource source)
    {
        source.SpatialBlend = Spatialize ? 1 : 0;
        if (Spatialize) (source.MaxDistance, source.Rolloff) = (MaxDistance, RollOff);
    }
}
