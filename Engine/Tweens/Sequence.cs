using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A timeline of tweens, pauses and calls. Its parts run on the clock of the sequence, and keep their own target, delay,
/// ease, loops and callbacks.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> _parts = [];
    private double _end;
    private double _lastStart;
    private double _at;

    public override float Duration => (float)_end;

    /// <summary>Adds a tween after everything that was added before.</summary>
    public Sequence Append(Tween tween) => Insert(_end, tween);

    /// <summary>Starts a tween together with the one that was added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>Starts a tween at a time from the beginning of the sequence.</summary>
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

    /// <summary>Adds a call. It is made even if a long frame skips that moment.</summary>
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

/// <summary>A tween that only waits.</summary>
internal sealed class Moment(float seconds) : Tween
{
    public override float Duration => seconds;

    private protected override void Show(double at, int loopsBefore) { }
}
