using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Tweens, pauses and calls on one line of time. The parts follow the clock of the sequence; their own target, delay,
/// ease, loops and callbacks stay theirs.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> _parts = [];
    private double _end;
    private double _lastStart;
    private double _at;

    public override float Duration => (float)_end;

    /// <summary>After all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(_end, tween);

    /// <summary>Together with what was added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>At a time counted from the beginning.</summary>
    public Sequence Insert(double start, Tween tween)
    {
        if (HasBegun) throw new InvalidOperationException("a sequence that runs already can't grow");
        tween.IsPart = true;
        var part = new Part(tween, start, start + tween.Span);
        var place = _parts.Count;
        while (place > 0 && _parts[place - 1].Start > start) place--;
        _parts.Insert(place, part);
        _lastStart = start;
        _end = Math.Max(_end, part.End);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        _lastStart = _end;
        _end += seconds;
        return this;
    }

    /// <summary>Calls it in passing, also when a long frame skips over the moment.</summary>
    public Sequence Call(Action callback) => Append(new Moment(0).OnComplete(callback));

    private protected override void Show(double at, int loopsBefore)
    {
        at = Math.Clamp(Eased(at) * _end, 0, _end);
        if (at >= _at) GoForward(at);
        else GoBack(at);
        _at = at;
    }

    private protected override void EndLoop(double at)
    {
        Show(at, 0);
        if (LoopKind == LoopKind.Yoyo) return;
        for (var i = _parts.Count - 1; i >= 0; i--) _parts[i].Tween.Rewind();
        _at = 0;
    }

    private protected override void KillParts()
    {
        foreach (var part in _parts) part.Tween.Kill();
    }

    private void GoForward(double at)
    {
        foreach (var (tween, start, end) in _parts)
        {
            if (start > at || !IsActive) return;
            // The end is compared as it was added up, so that no rounding leaves a part unfinished.
            if (!tween.IsComplete && tween.IsActive) tween.GoTo(at >= end ? double.PositiveInfinity : at - start - tween.Delay);
        }
    }

    private void GoBack(double at)
    {
        for (var i = _parts.Count - 1; i >= 0 && IsActive; i--)
        {
            var (tween, start, end) = _parts[i];
            if (start < _at && end > at && tween.IsActive) tween.GoBackTo(at - start - tween.Delay);
        }
    }

    private readonly record struct Part(Tween Tween, double Start, double End);
}

/// <summary>Changes nothing and ends after a while.</summary>
internal sealed class Moment(float seconds) : Tween
{
    public override float Duration => seconds;

    private protected override void Show(double at, int loopsBefore) { }
}
