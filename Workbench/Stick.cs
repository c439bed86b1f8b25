using System;
using System.Numerics;
using Tarnwick.CameraService;

namespace Workbench;

/// <summary>Steers the player.</summary>
/// <param name="push">Gets the way on the screen, with a length of 1.</param>
/// <param name="view">Shows the street.</param>
internal sealed class Stick(Action<Vector2> push, CameraManager view)
{
    private const float CornerReach = 0.4f;

    /// <summary>A player who gets no closer for this many frames is blocked.</summary>
    private const int BlockedFrames = 40;

    private const int MostSidesteps = 8;

    /// <summary>
    /// Walks straight to a place. What the navigation mesh doesn't know, such as a parked car, is passed with ever longer sidesteps to
    /// the left and right. Returns false if that doesn't help.
    /// </summary>
    public bool WalkTo(Vector3 place, Func<bool> until)
    {
        for (var sidesteps = 0; !Approach(place, until); sidesteps++)
        {
            if (sidesteps == MostSidesteps) return false;
            Push(Vector3.Cross(WayTo(place), sidesteps % 2 == 0 ? Vector3.UnitY : -Vector3.UnitY));
            Driver.Seconds(0.3f * (sidesteps + 1));
        }
        return true;
    }

    private static Vector3 WayTo(Vector3 place) => (place - Driver.PlayerPosition) with { Y = 0 };

    private bool Approach(Vector3 place, Func<bool> until)
    {
        var nearest = float.MaxValue;
        for (var blocked = 0; blocked < BlockedFrames; blocked++)
        {
            var way = WayTo(place);
            if (until() || way.Length() < CornerReach) return true;
            if (way.Length() < nearest - 0.1f) (nearest, blocked) = (way.Length(), 0);
            Push(way);
            Driver.Frames(1);
        }
        return false;
    }

    private void Push(Vector3 direction)
    {
        var onScreen = new Vector2(Vector3.Dot(direction, view.Right), Vector3.Dot(direction, Vector3.Normalize(view.Forward with { Y = 0 })));
        push(Vector2.Normalize(onScreen));
    }
}
