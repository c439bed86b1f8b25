using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A set of parallel tracks with timed clips. A <see cref="TimelinePlayer"/> plays it.</summary>
public sealed class Timeline : Asset
{
    [Authored] private List<TimelineTrack> tracks = [];

    public IReadOnlyList<TimelineTrack> Tracks => tracks;

    /// <summary>Seconds until the last clip ends.</summary>
    public float Length { get; private set; }

    protected internal override void Built()
    {
        foreach (var track in tracks)
        {
            foreach (var clip in track.Clips)
            {
                if (!(clip.Length > 0)) Mistake("a clip is longer than 0 seconds", clip);
                Length = MathF.Max(Length, clip.End);
            }
        }
    }
}

/// <summary>A list of clips that act on the object which the player binds to the track. Derive from it for a new kind of track.</summary>
public abstract class TimelineTrack
{
    [Authored] public string Name { get; private set; } = "";

    [Authored] private List<TimelineClip> clips = [];

    public IReadOnlyList<TimelineClip> Clips => clips;

    /// <summary>Override this to create a mixer that combines all clips of the track.</summary>
    protected internal virtual TimelineMixer? CreateMixer() => null;
}

/// <summary>A span of time on a track, and what then happens.</summary>
public abstract class TimelineClip
{
    /// <summary>The start time. All times here are in seconds.</summary>
    [Authored] public float Start { get; private set; }

    [Authored] public float Length { get; private set; } = 1;

    [Authored] public float EaseIn { get; private set; }

    [Authored] public float EaseOut { get; private set; }

    public float End => Start + Length;

    /// <summary>Creates the runtime behaviour. Each player gets its own instance.</summary>
    protected internal abstract TimelineBehaviour Create();

    /// <summary>Returns the clip's weight from 0 to 1, which ramps while the clip eases in or out.</summary>
    internal float WeightAt(float time)
    {
        var into = EaseIn > 0 ? Math.Clamp((time - Start) / EaseIn, 0, 1) : 1;
        var left = EaseOut > 0 ? Math.Clamp((End - time) / EaseOut, 0, 1) : 1;
        return Smooth(into) * Smooth(left);

        static float Smooth(float t) => t * t * (3 - 2 * t);
    }
}
