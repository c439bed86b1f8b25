using System;
using Engine;

namespace Workbench;

/// <summary>When something comes up under way, the player walks on without a pause until he sees it.</summary>
internal sealed class BlindSteps
{
    private const double SecondsToNotice = 1.5;
    private const double SecondsOfStep = 0.2;

    private static readonly Key[] Keys = [Key.A, Key.W, Key.D, Key.S];

    private bool _walks;

    /// <summary>When the street was last free.</summary>
    private double _free;

    private double _nextStep;
    private int _steps;

    /// <summary>What was selected before the step of the last frame, if there was one.</summary>
    private (bool Made, RectTransform? Selected) _last;

    public void WalkOn()
    {
        if (!ClickTargets.WorldIsCovered) (_free, _walks) = (Time.RealNow, Array.Exists(Keys, Input.IsHeld));
        if (!_walks || Time.RealNow == _free || Time.RealNow < _nextStep) return;
        Stop();
        if (Time.RealNow - _free > SecondsToNotice) return;
        (_walks, _last, _nextStep) = (true, (true, ImpatientFingers.Selected), Time.RealNow + SecondsOfStep);
        Input.Press(Keys[_steps++ % Keys.Length]);
    }

    /// <summary>Returns what the step of the last frame has selected.</summary>
    public RectTransform? FindMisled()
    {
        if (!_last.Made) return null;
        var (before, selected) = (_last.Selected, ImpatientFingers.Selected);
        _last = default;
        return selected == before ? null : selected;
    }

    public void Stop()
    {
        _walks = false;
        foreach (var key in Keys) Input.Release(key);
    }
}
