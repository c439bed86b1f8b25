using System.Collections.Generic;

namespace Engine;

/// <summary>What a clip does while a player runs over it.</summary>
public abstract class TimelineBehaviour
{
    public TimelinePlayer Player { get; internal set; } = null!;

    /// <summary>From 0 to 1: how much the clip has to say now.</summary>
    public float Weight { get; internal set; }

    /// <summary>Seconds since the start of the clip.</summary>
    public float Time { get; internal set; }

    /// <summary>The timeline starts; the clip itself may be far off.</summary>
    protected internal virtual void Starting() { }

    /// <summary>The time has reached the clip.</summary>
    protected internal virtual void Playing() { }

    /// <summary>The time has left the clip, or the timeline stopped within it.</summary>
    protected internal virtual void Pausing() { }

    /// <summary>Each frame within the clip, with the object that the track is bound to.</summary>
    protected internal virtual void Processing(object? bound) { }
}

/// <summary>
/// Acts for a whole track, after its clips, in each frame of the timeline. It plays and pauses with the timeline.
/// </summary>
public abstract class TimelineMixer : TimelineBehaviour
{
    /// <summary>One for each clip; those that are not reached or over have no weight.</summary>
    public IReadOnlyList<TimelineBehaviour> Inputs { get; internal set; } = [];
}
