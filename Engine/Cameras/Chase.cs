using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// A place that trails a moving goal. The goal counts as moving evenly within each frame, so the distance between them
/// is the same at any frame rate, and doesn't tremble when frames differ in length.
/// </summary>
internal struct Chase
{
    private Vector3 _goal;

    public Vector3 Place { get; set; }

    /// <summary>Without a delta it jumps to the goal. The smooth time covers most of the way.</summary>
    public Vector3 Move(Vector3 goal, float smoothTime, float? delta)
    {
        if (delta is not { } seconds || smoothTime <= 0) Place = goal;
        else if (seconds <= 0) return Place;
        else
        {
            var rate = 3 / smoothTime;
            var behind = (goal - _goal) / (seconds * rate);
            Place = goal - behind + (Place - _goal + behind) * MathF.Exp(-rate * seconds);
        }
        _goal = goal;
        return Place;
    }
}
