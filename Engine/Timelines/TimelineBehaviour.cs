using System.Collections.Generic;

namespace Engine;

/// <summary>What a clip does while a player runs over it.</summary>
public abstract class TimelineBehaviour
{
    public TimelinePlayer Player { get; internal set; } = null!;

    /// <summary>The clip's current blend weight, from 0 to 1.</summary>
    public float Weight { get; internal set; }

    /// <summary>Seconds since the start of the clip.</summary>
    public float Time { get; internal set; }

    /// <summary>Called when the timeline starts, which may be long before the clip does.</summary>
    protected internal virtual void Starting() { }

    /// <summary>Called when playback enters the clip.</summary>
    protected internal virtual void Playing() { }

    /// <summary>Called when playback leaves the clip, or the timeline stops inside it.</summary>
    protected internal virtual void Pausing() { }

    /// <summary>Called each frame inside the clip, with the object that is bound to the track.</summary>
    protected internal virtual void Processing(object? bound) { }
}

/// <summary>Runs for a whole track in each frame, after the track's clips. It plays and pauses with the timeline.</summary>
public abstract class TimelineMixer : TimelineBehaviour
{
    /// <summary>One behaviour for each clip. Clips that aren't playing have weight 0.</summary>
    public IReadOnlyList<TimelineBehaviour> Inputs { get; internal set; } = [];
}
