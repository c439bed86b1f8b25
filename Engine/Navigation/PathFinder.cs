using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Finds the way from room to room, then pulls a string through the doors.</summary>
internal sealed class PathFinder(WalkGrid grid, Rooms rooms)
{
    /// <summary>Less than half a square, so that it fits the narrowest gap.</summary>
    private const float Berth = 0.09f;

    private struct Visit
    {
        public int Search;
        public int From;
        public Door Door;
        public Vector2 At;
        public float Cost;
        public bool Done;
    }

    private readonly Visit[] _visits = new Visit[rooms.Count];
    private readonly PriorityQueue<int, float> _open = new();
    private readonly List<Door> _way = [];
    private readonly List<Vector2> _corners = [];
    private readonly List<int> _places = [];
    private int _search;

    /// <summary>Returns false if the target can't be reached. The path then ends at the nearest point.</summary>
    public bool Find(int from, Vector2 start, int to, Vector2 end, NavigationFilter filter, List<Vector3> points)
    {
        var (first, last) = (rooms.Of(from), rooms.Of(to));
        if (rooms.IslandOf(first) != rooms.IslandOf(last)) last = NearestRoom(rooms.IslandOf(first), filter, ref end);
        var reached = Search(first, start, last, end, filter);
        if (reached != last) end = rooms.NearestIn(reached, end);
        var complete = last == rooms.Of(to) && reached == last;

        _way.Clear();
        for (var room = reached; room != first; room = _visits[room].From) _way.Add(_visits[room].Door);
        _way.Reverse();
        PullString(start, end);
        Widen();
        if (!Trace(from, filter))
        {
            GoFromDoorToDoor(first, start, end);
            Trace(from, filter);
        }
        Shorten(filter);
        for (var i = 0; i < _corners.Count; i++) points.Add(grid.Ground(_places[i], _corners[i]));
        return complete;
    }

    private int NearestRoom(int island, NavigationFilter filter, ref Vector2 end)
    {
        var (best, nearest) = (0, float.MaxValue);
        for (var room = 0; room < rooms.Count; room++)
        {
            if (rooms.IslandOf(room) != island || !filter.Allows(rooms.AreaOf(room))) continue;
            var distance = Vector2.DistanceSquared(rooms.NearestIn(room, end), end);
            if (distance < nearest) (best, nearest) = (room, distance);
        }
        end = rooms.NearestIn(best, end);
        return best;
    }

    /// <summary>Gives the goal, or the room nearest to it that could be reached.</summary>
    private int Search(int first, Vector2 start, int goal, Vector2 end, NavigationFilter filter)
    {
        _search++;
        _open.Clear();
        _visits[first] = new Visit { Search = _search, From = -1, At = start };
        _open.Enqueue(first, 0);
        var (best, nearest) = (first, float.MaxValue);
        while (_open.TryDequeue(out var room, out _))
        {
            if (room == goal) return goal;
            ref var visit = ref _visits[room];
            if (visit.Done) continue;
            visit.Done = true;
            var left = Vector2.DistanceSquared(rooms.NearestIn(room, end), end);
            if (left < nearest) (best, nearest) = (room, left);
            foreach (var door in rooms.DoorsOf(room))
            {
                ref var next = ref _visits[door.To];
                var known = next.Search == _search;
                if ((known && next.Done) || !filter.Allows(rooms.AreaOf(door.To))) continue;
                var at = Through(door, visit.At, end);
                var cost = visit.Cost + Vector2.Distance(visit.At, at);
                if (known && next.Cost <= cost) continue;
                next = new Visit { Search = _search, From = room, Door = door, At = at, Cost = cost };
                _open.Enqueue(door.To, cost + Vector2.Distance(at, end));
            }
        }
        return best;
    }

    /// <summary>Where the shortest way between two points crosses a door, which always lies along an axis.</summary>
    private static Vector2 Through(in Door door, Vector2 from, Vector2 to) => door.Left.X == door.Right.X
        ? new Vector2(door.Left.X, Cross(door.Left.Y, door.Right.Y, from.Y, to.Y, MathF.Abs(from.X - door.Left.X), MathF.Abs(to.X - door.Left.X)))
        : new Vector2(Cross(door.Left.X, door.Right.X, from.X, to.X, MathF.Abs(from.Y - door.Left.Y), MathF.Abs(to.Y - door.Left.Y)), door.Left.Y);

    private static float Cross(float left, float right, float from, float to, float near, float far)
    {
        var at = near + far < 1e-5f ? from : (from * far + to * near) / (near + far);
        return left < right ? Math.Clamp(at, left, right) : Math.Clamp(at, right, left);
    }

    /// <summary>The shortest line through all doors of the way, as a funnel that narrows until it must bend.</summary>
    private void PullString(Vector2 start, Vector2 end)
    {
        _corners.Clear();
        _corners.Add(start);
        var (apex, left, right) = (start, start, start);
        var (leftAt, rightAt) = (-1, -1);
        for (var i = 0; i <= _way.Count; i++)
        {
            var (nextLeft, nextRight) = i < _way.Count ? (_way[i].Left, _way[i].Right) : (end, end);
            if (Turn(apex, right, nextRight) >= 0)
            {
                if (right == apex || Turn(apex, left, nextRight) < 0)
                {
                    (right, rightAt) = (nextRight, i);
                }
                else
                {
                    Bend(left, leftAt, ref i);
                    continue;
                }
            }
            if (Turn(apex, left, nextLeft) > 0) continue;
            if (left == apex || Turn(apex, right, nextLeft) > 0) (left, leftAt) = (nextLeft, i);
            else Bend(right, rightAt, ref i);
        }
        _corners.Add(end);

        void Bend(Vector2 corner, int at, ref int i)
        {
            if (_corners[^1] != corner) _corners.Add(corner);
            apex = left = right = corner;
            leftAt = rightAt = i = at;
        }
    }

    /// <summary>Positive when the second point lies to the left of the first, seen from the apex.</summary>
    private static float Turn(Vector2 apex, Vector2 first, Vector2 second)
    {
        var (a, b) = (first - apex, second - apex);
        return a.X * b.Y - a.Y * b.X;
    }

    /// <summary>A tight string runs along the very edge of the ground, where the least push leaves an agent behind the corner.</summary>
    private void Widen()
    {
        var before = _corners[0];
        for (var i = 1; i < _corners.Count - 1; i++)
        {
            var corner = _corners[i];
            var outwards = Vector2.Normalize(corner - before) + Vector2.Normalize(corner - _corners[i + 1]);
            if (outwards.LengthSquared() > 1e-10f) _corners[i] += Vector2.Normalize(outwards) * Berth;
            before = corner;
        }
    }

    /// <summary>Finds the ground below each corner by walking there; false when something is in the way.</summary>
    private bool Trace(int place, NavigationFilter filter)
    {
        _places.Clear();
        var (at, free) = (_corners[0], true);
        foreach (var corner in _corners)
        {
            free &= grid.Walk(ref place, ref at, corner - at, filter, true);
            _places.Add(place);
        }
        return free && (_way.Count == 0 || rooms.Of(place) == _way[^1].To);
    }

    /// <summary>Where it is too narrow for a wide string: straight through each door, and straight across each room.</summary>
    private void GoFromDoorToDoor(int room, Vector2 start, Vector2 end)
    {
        _corners.Clear();
        _corners.Add(start);
        foreach (var door in _way)
        {
            var post = Vector2.Normalize(door.Right - door.Left) * Berth;
            var (left, right) = (door.Left + post, door.Right - post);
            var at = Vector2.Clamp(_visits[door.To].At, Vector2.Min(left, right), Vector2.Max(left, right));
            _corners.Add(rooms.NearestIn(room, at, Berth));
            _corners.Add(rooms.NearestIn(room = door.To, at, Berth));
        }
        _corners.Add(end);
    }

    /// <summary>The rooms may lead around the wrong side of something small: drops corners that one can cut.</summary>
    private void Shorten(NavigationFilter filter)
    {
        for (var i = 0; i + 2 < _corners.Count; i++)
        {
            if (!grid.Sees(_places[i], _corners[i], grid.Ground(_places[i + 2], _corners[i + 2]), filter)) continue;
            _corners.RemoveAt(i + 1);
            _places.RemoveAt(i + 1);
            i--;
        }
    }
}
