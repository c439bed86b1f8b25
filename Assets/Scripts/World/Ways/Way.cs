using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>Somebody's way to a place. It says where he has to turn next, and is looked up again every few steps.</summary>
public sealed class Way(WayFinder finder)
{
    private const float Steps = 1.5f;

    /// <summary>Somebody who walks about this far is still at the same place.</summary>
    private const float Stroll = 10;

    /// <summary>Smaller bends, such as those around a lamp, don't matter. This near, a corner counts as reached.</summary>
    private const float Bend = 1.5f;

    /// <summary>Another way must be this much shorter to be worth a change of mind.</summary>
    private const float Gain = 1.5f;

    /// <summary>A walk that is this much longer than a straight line leads around something large.</summary>
    private const float Detour = 12;

    private static readonly NavigationPath Walk = new();
    private static readonly NavigationPath ToCorner = new();

    private Vector3 _from;
    private Vector3 _goal;
    private int _version = -1;
    private Vector3? _corner;

    /// <summary>What is left to walk from the corner.</summary>
    private float _rest;

    /// <summary>
    /// What he heads for: the next corner that matters, or the stop of a ferry or bus. It is null where he can walk straight up to the place.
    /// </summary>
    public Vector3? Next { get; private set; }

    /// <summary>Whether water or a wall lies between, so that it doesn't help to see the place.</summary>
    public bool LeadsAround { get; private set; }

    public void Follow(Vector3 from, Vector3 goal)
    {
        var turning = Next is { } next && IsNear(next, from, Bend);
        if (!turning && _version == Navigation.Version && IsNear(from, _from, Steps) && IsNear(goal, _goal, Steps)) return;
        if (!IsNear(goal, _goal, Stroll)) _corner = null;
        (_from, _goal, _version) = (from, goal, Navigation.Version);
        if (finder.Find(from, goal, Walk)) Choose(Walk.Corners);
        else (Next, _corner, LeadsAround) = (null, null, false);
    }

    private static bool IsNear(Vector3 a, Vector3 b, float distance) => Vector3.DistanceSquared(a, b) < distance * distance;

    private void Choose(IReadOnlyList<Vector3> walk)
    {
        var (turn, length) = (NextTurn(walk), Length(walk, 0));
        var arrives = IsNear(walk[^1], _goal, WayFinder.Reach + 1);
        LeadsAround = !arrives || length > Vector3.Distance(_from, _goal) + Detour;
        if (arrives && turn == walk.Count - 1)
        {
            (Next, _corner) = (null, null);
        }
        else if (StaysWith(walk, length))
        {
            Next = ToCorner.Corners[NextTurn(ToCorner.Corners)];
        }
        else
        {
            (_corner, _rest) = (walk[turn], Length(walk, turn));
            Next = IsNear(walk[turn], _from, Bend) ? null : _corner;
        }
    }

    /// <summary>Two ways of about the same length would take turns while he walks towards what stands between them.</summary>
    private bool StaysWith(IReadOnlyList<Vector3> walk, float length) =>
        _corner is { } corner && !IsNear(corner, _from, Bend) && !Passes(walk, corner)
        && WayFinder.Walk(_from, corner, ToCorner) && Length(ToCorner.Corners, 0) + _rest < length + Gain;

    private static bool Passes(IReadOnlyList<Vector3> walk, Vector3 corner)
    {
        for (var i = 0; i < walk.Count; i++)
            if (IsNear(walk[i], corner, Bend)) return true;
        return false;
    }

    private static int NextTurn(IReadOnlyList<Vector3> walk)
    {
        var turn = walk.Count > 1 ? 1 : 0;
        while (turn < walk.Count - 1 && IsStraight(walk, turn + 1)) turn++;
        return turn;
    }

    private static bool IsStraight(IReadOnlyList<Vector3> walk, int end)
    {
        var line = walk[end] - walk[0];
        for (var i = 1; i < end; i++)
        {
            var along = Vector3.Dot(walk[i] - walk[0], line) / line.LengthSquared();
            if (!IsNear(walk[i], walk[0] + line * along, Bend)) return false;
        }
        return true;
    }

    private static float Length(IReadOnlyList<Vector3> walk, int start)
    {
        var length = 0f;
        for (var i = start; i < walk.Count - 1; i++) length += Vector3.Distance(walk[i], walk[i + 1]);
        return length;
    }
}
