using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>What happens when, on several tracks beside each other. Played by a <see cref="TimelinePlayer"/>.</summary>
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

/// <summary>A row of clips that act on one object, bound to the track by the player. Derive from it for a new kind.</summary>
public abstract class TimelineTrack
{
    [Authored] public string Name { get; private set; } = "";

    [Authored] private List<TimelineClip> clips = [];

    public IReadOnlyList<TimelineClip> Clips => clips;

    /// <summary>One that acts for all clips of the track together, if the kind needs it.</summary>
    protected internal virtual TimelineMixer? CreateMixer() => null;
}

/// <summary>A span of time on a track, and what then happens.</summary>
public abstract class TimelineClip
{
    /// <summary>In seconds, as all times here.</summary>
    [Authored] public float Start { get; private set; }

    [Authored] public float Length { get; private set; } = 1;

    [Authored] public float EaseIn { get; private set; }

    [Authored] public float EaseOut { get; private set; }

    public float End => Start + Length;

    /// <summary>Each player has its own.</summary>
    protected internal abstract TimelineBehaviour Create();

    /// <summary>From 0 to 1, softly where the clip eases in or out.</summary>
    internal float WeightAt(float time)
    {
        var into = EaseIn > 0 ? Math.Clamp((time - Start) / EaseIn, 0, 1) : 1;
        var left = EaseOut > 0 ? Math.Clamp((End - time) / EaseOut, 0, 1) : 1;
        return Smooth(into) * Smooth(left);

        static float Smooth(float t) => t * t * (3 - 2 * t);
    }
}
