using System;
using System.Numerics;
using Engine;

namespace Tarnwick.CameraService;

/// <summary>Adds the steps of a drag up to a swipe, which decides how far the camera glides on after the release.</summary>
internal sealed class CameraSwipe
{
    private const float ShortestStep = 0.1f;
    private const float ShortestSwipe = 0.15f;
    private const float ShortestDuration = 0.01f;

    // A mouse reports its release a frame or two after its last move, even in a fast swipe.
    private const float LongestRest = 0.05f;

    private Vector2 _delta;
    private double _startTime;
    private double _lastMovedTime;

    public float Duration => (float)(Time.RealNow - _startTime);

    public void Restart() => (_delta, _startTime, _lastMovedTime) = (Vector2.Zero, Time.RealNow, Time.RealNow);

    /// <summary>Returns false for a step that is too short to be part of a swipe.</summary>
    public bool Add(Vector2 step)
    {
        if (step.Length() < ShortestStep) return false;
        _lastMovedTime = Time.RealNow;
        if (Vector2.Dot(_delta, step) > 0.75f)
        {
            _delta += step;
            return true;
        }
        _delta = step;
        if (step.Length() > 0.5f) _startTime = Time.RealNow;
        return true;
    }

    /// <summary>The glide along the screen's axes. It is zero after a tap, or when the pointer rested before the release.</summary>
    public Vector2 Glide(TouchCameraSettingsRecord settings, Vector2 screenToDisplayRatio)
    {
        var swipe = _delta * screenToDisplayRatio;
        var length = swipe.Length();
        if (Duration < ShortestDuration || Time.RealNow - _lastMovedTime > LongestRest || length < ShortestSwipe) return Vector2.Zero;
        return swipe / length * Math.Max(settings.InertiaMinDelta, Math.Min(length, settings.InertiaMaxDelta)) * settings.InertiaPower;
    }
}
