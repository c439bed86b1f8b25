using System;
using Engine;

namespace Tarnwick.Audio;

public enum PlayMode
{
    /// <summary>Plays any clip but the last one.</summary>
    Random = 0,

    Next = 1,

    /// <summary>The caller names the clip.</summary>
    Manual = 2,
}

/// <summary>Says which clips a sound chooses from and how they are played.</summary>
public class SoundEventRecord : Asset
{
    [Authored(Required = true)] private AudioClip[] clips = [];
    [Authored] private PlayMode selectionMode;
    [Authored] private float basePitch = 1;

    /// <summary>Each play is up to this much higher or lower.</summary>
    [Authored] private float pitchOffset;

    [Authored] public float Volume { get => Playback.Volume; private set => Playback.Volume = value; }
    [Authored] public bool Loop { get => Playback.Loop; private set => Playback.Loop = value; }
    [Authored] public AudioGroup? MixerOutput { get => Playback.MixerOutput; private set => Playback.MixerOutput = value; }
    [Authored] public bool DynamicVolume { get => Playback.DynamicVolume; private set => Playback.DynamicVolume = value; }
    [Authored] public bool Spatialize { get => Spatialization.Spatialize; private set => Spatialization.Spatialize = value; }
    [Authored] public float MaxDistance { get => Spatialization.MaxDistance; private set => Spatialization.MaxDistance = value; }
    [Authored] public Curve RollOff { get => Spatialization.RollOff; private set => Spatialization.RollOff = value; }

    public AudioClipPlayback Playback { get; } = new();

    public SpatializationSettings Spatialization { get; } = new();

    /// <summary>The index of the clip chosen last. Everybody who plays the record shares it.</summary>
    public int LastIndex { get; private set; }

    /// <summary>Every read draws a new pitch.</summary>
    public float Pitch => pitchOffset == 0 ? basePitch : Math.Clamp(Rng.Range(basePitch - pitchOffset, basePitch + pitchOffset), 0.05f, 3);

    public float DetectionRange => Spatialization.Detection;

    /// <summary>Chooses the next clip. The index counts only for <see cref="PlayMode.Manual"/>.</summary>
    public AudioClip? Clip(int index)
    {
        if (clips.Length == 0) return null;
        LastIndex = selectionMode switch
        {
            PlayMode.Manual => index,
            PlayMode.Next => (LastIndex + 1) % clips.Length,
            _ => AudioUtility.NewRandomIndex(clips.Length, LastIndex),
        };
        return clips[LastIndex];
    }

    public void SetPlayback(AudioSource source) => Playback.PlaybackSetup(source);

    public void Set3D(AudioSource source) => Spatialization.Set3D(source);

    public void Preload()
    {
        foreach (var clip in clips) clip.Preload();
    }

    protected override void Built()
    {
        if (MixerOutput is null) Mistake("needs a mixerOutput, or the player's volume settings would not reach it");
    }
}
