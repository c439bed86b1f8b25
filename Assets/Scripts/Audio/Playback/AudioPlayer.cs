using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Plays sound records on one audio source. Without a source it does nothing.</summary>
public sealed class AudioPlayer
{
    public AudioPlayer() { }

    public AudioPlayer(AudioSource source) => Sound.Initialize(Source = source, keepEnabled: false);

    [Authored] public AudioSource? Source { get; private set; }

    /// <summary>The record that was set last.</summary>
    public SoundEventRecord? Record { get; private set; }

    /// <summary>Goes up with every record that is set, so that a borrower can tell whether the player is still his.</summary>
    public int Turn { get; private set; }

    [MemberNotNullWhen(true, nameof(Source))]
    public bool Ready => Source.IsAlive();

    public bool Playing => Ready && Source.Playing;

    public AudioPlayer Set(SoundEventRecord record, int clipIndex = 0)
    {
        if (!Ready) return this;
        Record = record;
        Turn++;
        Sound.Set(Source, record, clipIndex);
        return this;
    }

    public AudioPlayer PlaceAt(Vector3 position)
    {
        TrackPosition(position);
        return this;
    }

    public void TrackPosition(Vector3 position)
    {
        if (Ready) Source.Transform.Position = position;
    }

    /// <summary>Moves legato music to where the beat clock stands, given in samples. Other records start at their beginning.</summary>
    public AudioPlayer QuePosition(int samples)
    {
        if (Ready && Source.Clip is not null && Record is MusicEventRecord { PlaybackMode: PlaybackMode.Legato })
            Source.Position = samples % AudioUtility.ClipSamples(Source);
        return this;
    }

    public void Play() => Source?.Play();

    /// <summary>Starts at that time of the audio clock.</summary>
    public void Schedule(double time) => Source?.PlayAt(time);

    public void Stop() => Source?.Stop();
}
