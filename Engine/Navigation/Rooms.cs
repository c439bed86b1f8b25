using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A way from one room into another: a stretch of their common side.</summary>
/// <param name="Left">As one sees it when leaving.</param>
internal readonly record struct Door(int To, Vector2 Left, Vector2 Right);

/// <summary>
/// A walk grid cut into rectangles without anything in between, so that a search has hundreds of steps and not
/// hundreds of thousands.
/// </summary>
internal sealed class Rooms
{
    /// <summary>In squares. Smaller rooms give better estimates of a way's length.</summary>
    private const int Largest = 32;

    /// <summary>Doors are that much narrower than the gap, so that no corner of a path lies on the very edge.</summary>
    private const float Post = 0.01f;

    private struct Room
    {
        public int Corner;
        public int Width;
        public int Depth;
        public Vector2 Low;
        public Vector2 High;
        public int FirstDoor;
        public int DoorCount;
        public int Island;
        public byte Area;
    }

    private readonly WalkGrid _grid;
    private readonly int[] _roomOf;
    private readonly List<Room> _rooms = [];
    private readonly List<Door> _doors = [];

    public Rooms(WalkGrid grid)
    {
        _grid = grid;
        _roomOf = new int[grid.Count];
        Array.Fill(_roomOf, -1);
        for (var place = 0; place < grid.Count; place++)
            if (_roomOf[place] < 0) Carve(place);
        for (var room = 0; room < _rooms.Count; room++) FindDoors(room);
        FindIslands();
    }

    public int Count => _rooms.Count;

    public int Of(int place) => _roomOf[place];

    public byte AreaOf(int room) => Get(room).Area;

    /// <summary>Rooms of one island can be reached from each other.</summary>
    public int IslandOf(int room) => Get(room).Island;

    public ReadOnlySpan<Door> DoorsOf(int room) =>
        CollectionsMarshal.AsSpan(_doors).Slice(Get(room).FirstDoor, Get(room).DoorCount);

    public Vector2 NearestIn(int room, Vector2 point, float fromWalls = 0) =>
        Vector2.Clamp(point, Get(room).Low + new Vector2(fromWalls), Get(room).High - new Vector2(fromWalls));

    private ref Room Get(int room) => ref CollectionsMarshal.AsSpan(_rooms)[room];

    /// <summary>Grows a room from its left rear corner, to the right and forward in turns.</summary>
    private void Carve(int corner)
    {
        var room = _rooms.Count;
        // The rightmost column and the foremost row so far.
        var column = new List<int> { corner };
        var row = new List<int> { corner };
        _roomOf[corner] = room;
        var (wider, deeper) = (true, true);
        while (wider || deeper)
        {
            wider = wider && row.Count < Largest && Grow(column, row, 1, 0, room);
            deeper = deeper && column.Count < Largest && Grow(row, column, 0, 1, room);
        }
        var (x, z) = _grid.ColumnOf(corner);
        var low = _grid.Origin + new Vector2(x, z) * WalkGrid.Cell;
        _rooms.Add(new Room
        {
            Corner = corner,
            Width = row.Count,
            Depth = column.Count,
            Low = low + new Vector2(Post),
            High = low + new Vector2(row.Count, column.Count) * WalkGrid.Cell - new Vector2(Post),
            Area = _grid.AreaOf(corner),
        });
    }

    /// <summary>Moves the front one square on, if all of it is free and hangs together.</summary>
    private bool Grow(List<int> front, List<int> side, int dx, int dz, int room)
    {
        Span<int> next = stackalloc int[Largest];
        for (var i = 0; i < front.Count; i++)
        {
            next[i] = _grid.Beside(front[i], dx, dz);
            if (next[i] < 0 || _roomOf[next[i]] >= 0 || _grid.AreaOf(next[i]) != _grid.AreaOf(front[0])) return false;
            if (i > 0 && _grid.Beside(next[i - 1], dz, dx) != next[i]) return false;
        }
        for (var i = 0; i < front.Count; i++)
        {
            front[i] = next[i];
            _roomOf[next[i]] = room;
        }
        side.Add(front[^1]);
        return true;
    }

    private void FindDoors(int room)
    {
        var first = _doors.Count;
        var (corner, width, depth) = (_rooms[room].Corner, _rooms[room].Width, _rooms[room].Depth);
        Side(corner, 0, -1, 1, 0, width);
        Side(corner, -1, 0, 0, 1, depth);
        Side(Go(corner, 1, 0, width - 1), 1, 0, 0, 1, depth);
        Side(Go(corner, 0, 1, depth - 1), 0, 1, 1, 0, width);
        (Get(room).FirstDoor, Get(room).DoorCount) = (first, _doors.Count - first);
    }

    private int Go(int place, int dx, int dz, int count)
    {
        for (var i = 0; i < count; i++) place = _grid.Beside(place, dx, dz);
        return place;
    }

    /// <summary>Walks along one side, looking out.</summary>
    private void Side(int place, int outX, int outZ, int alongX, int alongZ, int length)
    {
        var (x, z) = _grid.ColumnOf(place);
        var start = _grid.Origin + new Vector2(x + Math.Max(outX, 0), z + Math.Max(outZ, 0)) * WalkGrid.Cell;
        var along = new Vector2(alongX, alongZ);
        var (to, since) = (-1, 0);
        for (var i = 0; i <= length; i++)
        {
            var beyond = i < length && _grid.Beside(place, outX, outZ) is >= 0 and var other ? _roomOf[other] : -1;
            if (beyond != to)
            {
                if (to >= 0)
                {
                    var (from, end) = (start + along * (since * WalkGrid.Cell + Post), start + along * (i * WalkGrid.Cell - Post));
                    var endIsLeft = outX * alongZ - outZ * alongX > 0;
                    _doors.Add(endIsLeft ? new Door(to, end, from) : new Door(to, from, end));
                }
                (to, since) = (beyond, i);
            }
            if (i < length - 1) place = _grid.Beside(place, alongX, alongZ);
        }
    }

    private void FindIslands()
    {
        var open = new Stack<int>();
        var island = 0;
        for (var start = 0; start < _rooms.Count; start++)
        {
            if (_rooms[start].Island != 0) continue;
            island++;
            Reach(start);
            while (open.TryPop(out var room))
                foreach (var door in DoorsOf(room)) Reach(door.To);
        }

        void Reach(int room)
        {
            if (Get(room).Island != 0) return;
            Get(room).Island = island;
            open.Push(room);
        }
    }
}
