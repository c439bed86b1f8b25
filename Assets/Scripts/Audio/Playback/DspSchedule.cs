using System;
using Engine;

namespace Tarnwick.Audio;

/// <summary>A span of seconds on the audio clock, which runs on while the game is paused.</summary>
public readonly record struct DspSchedule(double Start, double Duration)
{
    public double EndTime => Start + Duration;

    public bool Ended => AudioOutput.Clock >= EndTime;

    /// <summary>The progress, which is 0 until the span starts and 1 once it has ended.</summary>
    public float T => Ended ? 1 : (float)Math.Max((AudioOutput.Clock - Start) / Duration, 0);
}
