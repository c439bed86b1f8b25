using System;
using Engine;

namespace Tarnwick.E2E.Statistic;

/// <summary>Frames per real second, from when it is switched on until the sample is taken.</summary>
internal sealed class FrameCounter
{
    private int _frames;
    private float _duration;

    public bool Counting { get; set; }

    public void Step()
    {
        if (!Counting) return;
        _frames++;
        _duration += Time.RealDelta;
    }

    /// <summary>Ends the count; 0 when there was none.</summary>
    public int TakeSample()
    {
        var rate = _duration > 0 ? (int)MathF.Round(_frames / _duration) : 0;
        (Counting, _frames, _duration) = (false, 0, 0);
        return rate;
    }
}
