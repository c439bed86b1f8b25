using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>
/// Somebody's way to a place. Players take a sign for the direction of the place itself and see for themselves how to get around a house.
/// So it only names what they wouldn't find by that: a bridge that lies far to the side, and the stop of a ferry or bus.
/// </summary>
public sealed class Way(WayFinder finder)
{
    private const float Steps = 1.5f;

    /// <summary>A place that is nearer shows soon enough how to reach it.</summary>
    private const float Near = 25;

    /// <summary>The way must lead this far past the straight line.</summary>
    private const float Detour = 8;

    private static readonly NavigationPath Walk = new();

    private Vector3 _from;
    private Vector3 _goal;
    private int _version = -1;

    /// <summary>Where he has to go first, or null if he can head for the place itself.</summary>
    public Vector3? First { get; private set; }

    /// <summary>Whether no street leads there, so that it doesn't help to see the place.</summary>
    public bool NeedsRide { get; private set; }

    /// <summary>Looks the way up again every few steps.</summary>
    public void Follow(Vector3 from, Vector3 goal)
    {
        if (_version == Navigation.Version && IsNear(from, _from, Steps) && IsNear(goal, _goal, Steps)) return;
        (_from, _goal, _version, First, NeedsRide) = (from, goal, Navigation.Version, null, false);
        if (!finder.Find(from, goal, Walk)) return;
        var end = Walk.Corners[^1];
        NeedsRide = !IsNear(end, goal, WayFinder.Reach + 1);
        First = FindDetour(Walk.Corners) ?? (NeedsRide && !IsNear(end, from, WayFinder.Reach) ? end : null);
    }

    private static bool IsNear(Vector3 a, Vector3 b, float distance) => Vector3.DistanceSquared(a, b) < distance * distance;

    /// <summary>The last corner that lies far from the straight line: where he has to cross, rather than the streets that lead there.</summary>
    private static Vector3? FindDetour(IReadOnlyList<Vector3> walk)
    {
        var (start, line) = (walk[0], walk[^1] - walk[0]);
        if (line.Length() < Near) return null;
        for (var i = walk.Count - 1; i > 0; i--)
        {
            var along = Vector3.Dot(walk[i] - start, line) / line.LengthSquared();
            if (!IsNear(walk[i], start + line * along, Detour)) return walk[i];
        }
        return null;
    }
}
