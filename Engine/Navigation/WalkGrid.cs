using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// All places where an agent may stand: small squares of ground, several above each other where there are bridges.
/// A place is known by its number. On the plan, x goes right and y forward.
/// </summary>
internal sealed class WalkGrid
{
    public const float Cell = 0.2f;

    /// <summary>Positions keep this far from the rim of a square, so that none is lost between two of them.</summary>
    private const float Rim = 0.0005f;

    private readonly int[] _first;
    private readonly float[] _heights;
    private readonly byte[] _areas;
    private readonly int[] _columns;
    private readonly float _step;

    /// <param name="first">For each column its first place, and one number more for the end.</param>
    public WalkGrid(Vector2 origin, int width, int depth, float step, int[] first, float[] heights, byte[] areas)
    {
        (Origin, Width, Depth, _step) = (origin, width, depth, step);
        (_first, _heights, _areas) = (first, heights, areas);
        _columns = new int[heights.Length];
        for (var column = 0; column < width * depth; column++)
            for (var place = first[column]; place < first[column + 1]; place++) _columns[place] = column;
    }

    /// <summary>All of it as numbers, for the cache.</summary>
    public int[] Pack() =>
    [
        BitConverter.SingleToInt32Bits(Origin.X), BitConverter.SingleToInt32Bits(Origin.Y), Width, Depth,
        .. _first, .. MemoryMarshal.Cast<float, int>(_heights), .. _areas,
    ];

    public static WalkGrid Unpack(ReadOnlySpan<int> numbers, float step)
    {
        var origin = new Vector2(BitConverter.Int32BitsToSingle(numbers[0]), BitConverter.Int32BitsToSingle(numbers[1]));
        var (width, depth) = (numbers[2], numbers[3]);
        var first = numbers.Slice(4, width * depth + 1);
        var places = numbers[(4 + first.Length)..];
        var areas = new byte[places.Length / 2];
        for (var place = 0; place < areas.Length; place++) areas[place] = (byte)places[areas.Length + place];
        return new WalkGrid(origin, width, depth, step, first.ToArray(), MemoryMarshal.Cast<int, float>(places[..areas.Length]).ToArray(), areas);
    }

    public Vector2 Origin { get; }

    public int Width { get; }

    public int Depth { get; }

    public int Count => _heights.Length;

    public float HeightOf(int place) => _heights[place];

    public byte AreaOf(int place) => _areas[place];

    public (int X, int Z) ColumnOf(int place) => (_columns[place] % Width, _columns[place] / Width);

    public ReadOnlySpan<float> Column(int x, int z, out int first)
    {
        first = _first[z * Width + x];
        return _heights.AsSpan(first, _first[z * Width + x + 1] - first);
    }

    /// <summary>The place beside this one, no more than a step higher or lower, or -1.</summary>
    public int Beside(int place, int dx, int dz)
    {
        var (x, z) = ColumnOf(place);
        return Next(place, x + dx, z + dz);
    }

    private int Next(int place, int x, int z)
    {
        if ((uint)x >= (uint)Width || (uint)z >= (uint)Depth) return -1;
        var column = z * Width + x;
        for (var other = _first[column]; other < _first[column + 1]; other++)
            if (MathF.Abs(_heights[other] - _heights[place]) <= _step) return other;
        return -1;
    }

    /// <summary>The ground at a point of the place, even across slopes and smooth over low edges.</summary>
    public Vector3 Ground(int place, Vector2 at)
    {
        var (x, z) = ColumnOf(place);
        var off = (at - Origin) / Cell - new Vector2(x + 0.5f, z + 0.5f);
        var side = Math.Sign(off.Y);
        var row = Row(place, off.X);
        var next = Beside(place, 0, side);
        var rise = next >= 0 ? Row(next, off.X) - row : Beside(place, 0, -side) is >= 0 and var last ? row - Row(last, off.X) : 0;
        return new Vector3(at.X, row + rise * MathF.Abs(off.Y), at.Y);
    }

    /// <summary>The nearest ground, if any is in reach.</summary>
    public bool Nearest(Vector3 point, float reach, NavigationFilter filter, out int place, out Vector3 ground)
    {
        place = -1;
        ground = default;
        var best = reach;
        var at = new Vector2(point.X, point.Z);
        var (cx, cz) = ((int)MathF.Floor((point.X - Origin.X) / Cell), (int)MathF.Floor((point.Z - Origin.Y) / Cell));
        for (var ring = 0; (ring - 1) * Cell < best; ring++)
        {
            for (var z = Math.Max(cz - ring, 0); z <= Math.Min(cz + ring, Depth - 1); z++)
            {
                // Inner rows have only their two ends on the ring.
                var stride = Math.Abs(z - cz) == ring ? 1 : Math.Max(ring * 2, 1);
                for (var x = cx - ring; x <= cx + ring; x += stride)
                {
                    if ((uint)x >= (uint)Width) continue;
                    var heights = Column(x, z, out var first);
                    for (var i = 0; i < heights.Length; i++)
                    {
                        if (MathF.Abs(heights[i] - point.Y) > best + _step || !filter.Allows(_areas[first + i])) continue;
                        var near = Ground(first + i, Inside(at, x, z));
                        var distance = Vector3.Distance(near, point);
                        if (distance > best || (distance == best && place >= 0)) continue;
                        (best, place, ground) = (distance, first + i, near);
                    }
                }
            }
        }
        return place >= 0;
    }

    /// <summary>
    /// Walks straight on over the plan, and gives false where the ground ends. With <paramref name="slide"/> it then
    /// goes on along the edge.
    /// </summary>
    public bool Walk(ref int place, ref Vector2 at, Vector2 by, NavigationFilter filter, bool slide = false)
    {
        var free = true;
        var to = at + by;
        // It never turns back, so a target on the seam of two squares can't send it to and fro.
        var way = by;
        var (x, z) = ColumnOf(place);
        while (true)
        {
            by = to - at;
            var low = Origin + new Vector2(x, z) * Cell;
            var (tx, tz) = (Until(at.X, by.X, low.X, way.X), Until(at.Y, by.Y, low.Y, way.Y));
            if (tx > 1 && tz > 1)
            {
                // Right up to the seam: the short steps of a fast machine would never get over a rim.
                at = Vector2.Clamp(to, low, low + new Vector2(Cell));
                return free;
            }
            var (dx, dz) = tx <= tz ? (Math.Sign(by.X), 0) : (0, Math.Sign(by.Y));
            at += by * MathF.Max(MathF.Min(tx, tz), 0);
            var next = Next(place, x + dx, z + dz);
            if (next >= 0 && filter.Allows(_areas[next]))
            {
                place = next;
                (x, z) = (x + dx, z + dz);
                at = Inside(at, x, z);
                continue;
            }
            at = Inside(at, x, z);
            if (!slide) return false;
            free = false;
            to = dx != 0 ? to with { X = at.X } : to with { Y = at.Y };
        }
    }

    /// <summary>Whether walking straight on leads to the point, and not above or below it.</summary>
    public bool Sees(int place, Vector2 at, Vector3 point, NavigationFilter filter) =>
        Walk(ref place, ref at, Navigation.Plan(point) - at, filter) && MathF.Abs(_heights[place] - point.Y) < _step;

    private Vector2 Inside(Vector2 at, int x, int z)
    {
        var low = Origin + new Vector2(x, z) * Cell;
        return Vector2.Clamp(at, low + new Vector2(Rim), low + new Vector2(Cell - Rim));
    }

    /// <summary>Which part of the way leads to the next square, above 1 if it ends before.</summary>
    private static float Until(float at, float by, float low, float way) =>
        by > 0 && way > 0 ? (low + Cell - at) / by : by < 0 && way < 0 ? (low - at) / by : float.MaxValue;

    private float Row(int place, float off)
    {
        var side = Math.Sign(off);
        var height = _heights[place];
        var next = Beside(place, side, 0);
        var rise = next >= 0 ? _heights[next] - height : Beside(place, -side, 0) is >= 0 and var last ? height - _heights[last] : 0;
        return height + rise * MathF.Abs(off);
    }
}
