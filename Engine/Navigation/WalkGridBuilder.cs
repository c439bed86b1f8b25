/*
 * Turns ground pieces and obstacles into a compact grid of standing places, several per column
 * where floors lie above each other. The static Build makes one builder per scenery, and the
 * instance Build runs the stages in a fixed order. Rows of columns are sampled in parallel into
 * linked lists, which Gather flattens into a WalkGrid. A keep flag per place is then cleared for
 * unwalkable ground, brinks, obstacles and small islands, and Keep writes the survivors into the
 * final grid. Islands are counted last because the earlier stages can shrink or split them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Finds out where an agent can stand: on level tops of the ground, with room for its body.</summary>
internal sealed class WalkGridBuilder
{
    /// <summary>The upward part of a normal that still counts as ground: 45 degrees.</summary>
    private const float Level = 0.7f;

    /// <summary>Smaller islands are the tops of crates and walls.</summary>
    private const int SmallestIsland = 75;

    /// <summary>
    /// Limit on width times depth, checked before the per-column arrays are allocated.
    /// </summary>
    private const int MostColumns = 6_000_000;

    private struct Top
    {
        public float Height;
        /// <summary>
        /// Index of the next lower top in the same row's list, or -1 at the bottom of the column.
        /// </summary>
        public int Below;
        public byte Area;
    }

    private readonly float _radius;
    private readonly float _height;
    private readonly float _step;
    /// <summary>
    /// One list per row, shared by the row's columns. Entries that Insert unlinks stay in the list,
    /// but no chain reaches them any more.
    /// </summary>
    private List<Top>[] _tops = [];
    /// <summary>
    /// For each column, at z * _width + x, the index of its highest top within the row's list. It
    /// starts at -1 because 0 is a valid index.
    /// </summary>
    private int[] _highest = [];
    /// <summary>
    /// The Y part holds the world's Z coordinate.
    /// </summary>
    private Vector2 _origin;
    private int _width;
    private int _depth;

    private WalkGridBuilder(float radius, float height, float step) => (_radius, _height, _step) = (radius, height, step);

    public static WalkGrid Build(StandingScenery scenery) =>
        new WalkGridBuilder(scenery.AgentRadius, scenery.AgentHeight, scenery.StepHeight).Build(scenery.Ground, scenery.Obstacles);

    /// <summary>
    /// Clamping to 0..31 keeps walkable numbers apart from 255, which marks ground that is closed
    /// to agents: 40 becomes 31, and -1 becomes 0.
    /// </summary>
    public static byte AreaOf(Collider ground) => ground.Object.GetInParents<NavigationArea>() switch
    {
        null => 0,
        { Walkable: true } area => (byte)Math.Clamp(area.Number, 0, 31),
        _ => byte.MaxValue,
    };

    private WalkGrid Build(List<(Piece Piece, byte Area)> ground, List<Piece> obstacles)
    {
        var bounds = Bounds.Empty;
        foreach (var (piece, _) in ground) bounds = bounds.With(piece.Bounds);
        if (bounds.IsEmpty) return new WalkGrid(default, 0, 0, _step, [0], [], []);
        // Off the round numbers that levels are made of, so that no seam or authored point lies between two squares.
        _origin = new Vector2(bounds.Min.X, bounds.Min.Z) - new Vector2(0.0737f);
        _width = (int)MathF.Ceiling((bounds.Max.X - _origin.X) / WalkGrid.Cell);
        _depth = (int)MathF.Ceiling((bounds.Max.Z - _origin.Y) / WalkGrid.Cell);
        // The product is taken as a long, since two large ints could overflow and slip below the
        // limit.
        if ((long)_width * _depth > MostColumns)
            throw new InvalidOperationException(
                $"the ground measures {bounds.Size.X:0} by {bounds.Size.Z:0} metres, which is too much for one navigation mesh");

        _highest = new int[_width * _depth];
        Array.Fill(_highest, -1);
        _tops = new List<Top>[_depth];
        // Each row writes only its own list and its own stretch of _highest, so the rows need no
        // lock.
        Parallel.For(0, _depth, z => AddTops(ground, z));
        var grid = Gather();
        var keep = new bool[grid.Count];
        for (var place = 0; place < keep.Length; place++) keep[place] = grid.AreaOf(place) != byte.MaxValue && !AtBrink(grid, place);
        // Pieces may clear the same flag at the same time, but they only ever write false, so
        // their order doesn't affect the result.
        Parallel.ForEach(obstacles, piece => Block(grid, piece, keep));
        DropIslands(grid, keep);
        return Keep(grid, keep);
    }

    /// <summary>One row. Ground that nobody may walk on still hides what lies below it.</summary>
    private void AddTops(List<(Piece Piece, byte Area)> ground, int z)
    {
        var tops = _tops[z] = [];
        foreach (var (piece, area) in ground)
        {
            var (x0, z0, x1, z1) = Columns(piece.Bounds);
            if (z < z0 || z > z1) continue;
            for (var x = x0; x <= x1; x++)
            {
                if (piece.Top(Center(x, z), out var height, out var normal) && normal.Y >= Level) Insert(tops, z * _width + x, height, area);
            }
        }
    }

    /// <summary>Highest first; of two closer than an agent is tall, the upper one counts.</summary>
    private void Insert(List<Top> tops, int column, float height, byte area)
    {
        // Walks down to the gap for the new top: above ends as the last one at least as high, at
        // as the first lower one. With equal heights the earlier piece wins.
        var (above, at) = (-1, _highest[column]);
        while (at >= 0 && tops[at].Height >= height) (above, at) = (at, tops[at].Below);
        if (above >= 0 && tops[above].Height - height < _height) return;
        while (at >= 0 && height - tops[at].Height < _height) at = tops[at].Below;
        tops.Add(new Top { Height = height, Below = at, Area = area });
        if (above < 0) _highest[column] = tops.Count - 1;
        else tops[above] = tops[above] with { Below = tops.Count - 1 };
    }

    private WalkGrid Gather()
    {
        // The places of a column run from first[column] up to, but not including, first[column +
        // 1], highest first.
        var first = new int[_highest.Length + 1];
        var heights = new List<float>(_highest.Length);
        var areas = new List<byte>(_highest.Length);
        for (var column = 0; column < _highest.Length; column++)
        {
            var tops = _tops[column / _width];
            for (var at = _highest[column]; at >= 0; at = tops[at].Below)
            {
                heights.Add(tops[at].Height);
                areas.Add(tops[at].Area);
            }
            first[column + 1] = heights.Count;
        }
        return new WalkGrid(_origin, _width, _depth, _step, first, [.. heights], [.. areas]);
    }

    /// <summary>
    /// Judged on the full grid, so neighbouring ground that is closed to agents still counts as a
    /// neighbour and makes no brink.
    /// </summary>
    private static bool AtBrink(WalkGrid grid, int place) =>
        grid.Beside(place, 1, 0) < 0 || grid.Beside(place, -1, 0) < 0 || grid.Beside(place, 0, 1) < 0 || grid.Beside(place, 0, -1) < 0;

    /// <summary>Clears the places where an agent's body, from a step above the ground upwards, would touch the piece.</summary>
    private void Block(WalkGrid grid, Piece piece, bool[] keep)
    {
        // Half the straight part of an upright capsule. With height 1.8, step 0.4 and radius 0.3
        // it is 0.4, so the centre sits 1.1 above the ground and the body spans 0.4 to 1.8. A
        // short, wide agent gets 0, which is a sphere.
        var half = MathF.Max((_height - _step) / 2 - _radius, 0);
        // Each call has its own body, because SetPose changes it while other pieces are tested in
        // parallel.
        var body = new Piece(null) { Half = new Vector3(0, half, 0), Radius = _radius };
        // Grown by the radius, since a body centred in a column beside the piece can still touch
        // it.
        var (x0, z0, x1, z1) = Columns(piece.Bounds.Grown(_radius));
        for (var z = z0; z <= z1; z++)
        {
            for (var x = x0; x <= x1; x++)
            {
                var heights = grid.Column(x, z, out var first);
                for (var i = 0; i < heights.Length; i++)
                {
                    // Pieces no higher than a step, or starting above the head, can't block, so
                    // the costlier overlap test is skipped.
                    if (!keep[first + i] || piece.Bounds.Max.Y <= heights[i] + _step || piece.Bounds.Min.Y >= heights[i] + _height) continue;
                    var center = Center(x, z);
                    body.SetPose(new Vector3(center.X, heights[i] + _step + _radius + half, center.Y), Quaternion.Identity);
                    if (body.Overlaps(piece)) keep[first + i] = false;
                }
            }
        }
    }

    private static void DropIslands(WalkGrid grid, bool[] keep)
    {
        var seen = new bool[keep.Length];
        var island = new List<int>();
        for (var start = 0; start < keep.Length; start++)
        {
            if (!keep[start] || seen[start]) continue;
            island.Clear();
            Visit(start);
            // The list doubles as the queue: Visit appends to it while the index moves on, until
            // no new neighbour turns up.
            for (var i = 0; i < island.Count; i++)
            {
                Visit(grid.Beside(island[i], 1, 0));
                Visit(grid.Beside(island[i], -1, 0));
                Visit(grid.Beside(island[i], 0, 1));
                Visit(grid.Beside(island[i], 0, -1));
            }
            if (island.Count >= SmallestIsland) continue;
            foreach (var place in island) keep[place] = false;
        }

        void Visit(int place)
        {
            if (place < 0 || !keep[place] || seen[place]) return;
            seen[place] = true;
            island.Add(place);
        }
    }

    private WalkGrid Keep(WalkGrid grid, bool[] keep)
    {
        var first = new int[_highest.Length + 1];
        var heights = new List<float>(grid.Count);
        var areas = new List<byte>(grid.Count);
        for (var place = 0; place < grid.Count; place++)
        {
            if (!keep[place]) continue;
            heights.Add(grid.HeightOf(place));
            areas.Add(grid.AreaOf(place));
            var (x, z) = grid.ColumnOf(place);
            first[z * _width + x + 1] = heights.Count;
        }
        // Columns without a kept place still hold 0 and take over the previous end. Keeping 2, 0
        // and 1 places gives 0, 2, 0, 3 at first, then 0, 2, 2, 3.
        for (var column = 1; column < first.Length; column++) first[column] = Math.Max(first[column], first[column - 1]);
        return new WalkGrid(_origin, _width, _depth, _step, first, [.. heights], [.. areas]);
    }

    private Vector2 Center(int x, int z) => _origin + new Vector2(x + 0.5f, z + 0.5f) * WalkGrid.Cell;

    /// <summary>
    /// Both ends are inclusive and clamped to the grid. Bounds wholly outside give a start beyond
    /// the end, so the callers' loops don't run.
    /// </summary>
    private (int X0, int Z0, int X1, int Z1) Columns(in Bounds bounds) => (
        Math.Max((int)MathF.Floor((bounds.Min.X - _origin.X) / WalkGrid.Cell), 0),
        Math.Max((int)MathF.Floor((bounds.Min.Z - _origin.Y) / WalkGrid.Cell), 0),
        Math.Min((int)MathF.Floor((bounds.Max.X - _origin.X) / WalkGrid.Cell), _width - 1),
        Math.Min((int)MathF.Floor((bounds.Max.Z - _origin.Y) / WalkGrid.Cell), _depth - 1));
}
