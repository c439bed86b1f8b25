/*
 * Turns a profile of radius and height into a surface of revolution around the y axis. Each Make
 * prepares such a line and hands it to Sweep, which picks normals and shades for each piece and
 * lets Ring lay the polygons around the axis. The line must run from the underside to the top,
 * because the outward side is derived from its direction. Vertices go through the builder's
 * current Place, so Ball can stretch a unit profile by changing it for the duration of the sweep.
 */
using System;
using System.Numerics;

namespace Engine.Models;

/// <summary>A body turned around its upright axis.</summary>
internal abstract class Round : Body
{
    [Authored]
    public int Sides { get; set; } = 12;

    /// <summary>Flat sides in place of a smooth one.</summary>
    [Authored]
    public bool Flat { get; set; }

    /// <summary>Sweeps a line of (radius, height) points, written from the underside to the top.</summary>
    protected void Sweep(ModelBuilder into, BuildScope scope, ReadOnlySpan<Vector2> line)
    {
        var shade = Shade(into, scope);
        var (low, high) = (line[0].Y, line[^1].Y);
        for (var i = 0; i + 1 < line.Length; i++)
        {
            var (from, to) = (line[i], line[i + 1]);
            // Normalizing a piece without length would give NaN normals. Cylinder relies on this
            // skip, as some of its points coincide on the ground or at a pointed top.
            if ((to - from).LengthSquared() < 1e-10f) continue;
            // A level piece resting on the ground can't be seen, so it gets no polygons.
            if (from.Y == to.Y && into.IsOnGround(new Vector3(0, from.Y, 0), -Vector3.UnitY)) continue;
            // A quarter turn of the direction: a piece going straight up (0, 1) faces (1, 0), away
            // from the axis.
            var across = Slope(from, to);
            // A soft bend shares its light with the next piece; a sharp one is an edge.
            var below = i > 0 && Vector2.Dot(Slope(line[i - 1], from), across) > 0.6f ? Vector2.Normalize(Slope(line[i - 1], from) + across) : across;
            // 0.6 is the cosine of about 53 degrees. If the neighbour has no length, its slope is
            // NaN, the comparison fails and the edge stays sharp.
            var above = i + 2 < line.Length && Vector2.Dot(Slope(to, line[i + 2]), across) > 0.6f ? Vector2.Normalize(Slope(to, line[i + 2]) + across) : across;
            Ring(into, from, to, below, above, shade((from.Y - low) / (high - low)), shade((to.Y - low) / (high - low)));
        }
    }

    private void Ring(ModelBuilder into, Vector2 from, Vector2 to, Vector2 below, Vector2 above, Color lower, Color upper)
    {
        Span<int> last = stackalloc int[2];
        // Runs to Sides inclusive to close the ring: 12 smooth sides take 13 columns, the last at
        // the place of the first.
        for (var side = 0; side <= Sides; side++)
        {
            if (Flat && side > 0)
            {
                // All four corners face the middle of their side: with 4 sides, the first spans 0
                // to 0.25 and faces 0.125 of a turn.
                var middle = (side - 0.5f) / Sides;
                into.AddPolygon(Add(from, below, (side - 1f) / Sides, middle, lower), Add(to, above, (side - 1f) / Sides, middle, upper),
                    Add(to, above, (float)side / Sides, middle, upper), Add(from, below, (float)side / Sides, middle, lower));
            }
            if (Flat) continue;
            var at = (float)side / Sides;
            var (low, high) = (Add(from, below, at, at, lower), Add(to, above, at, at, upper));
            if (side > 0) into.AddPolygon(last[0], last[1], high, low);
            (last[0], last[1]) = (low, high);
        }

        int Add(Vector2 point, Vector2 normal, float turn, float facing, Color color)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var (sinFacing, cosFacing) = MathF.SinCos(facing * MathF.Tau);
            return into.AddVertex(new Vector3(cos * point.X, point.Y, sin * point.X), new Vector3(cosFacing * normal.X, normal.Y, sinFacing * normal.X), color);
        }
    }

    /// <summary>Outwards from a piece of the line.</summary>
    private static Vector2 Slope(Vector2 from, Vector2 to) => Vector2.Normalize(new Vector2(to.Y - from.Y, from.X - to.X));
}

/// <summary>A post, a wheel, a barrel or a cone.</summary>
internal sealed class Cylinder : Round
{
    [Authored(Required = true)]
    public float Radius { get; set; } = 0.5f;

    [Authored(Required = true)]
    public float Height { get; set; } = 1;

    /// <summary>The radius at the top as a part of that below.</summary>
    [Authored]
    public float Top { get; set; } = 1;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var top = Radius * Top;
        // At most 0.45 of the height, so the lower and upper bevels can't meet. The floor of 0.01
        // leaves a pointed cone a bevel of up to 0.0045.
        var bevel = MathF.Min(Bevel, MathF.Min(Height, MathF.Min(Radius, MathF.Max(top, 0.01f))) * 0.45f);
        var onGround = into.IsOnGround(default, -Vector3.UnitY);
        Sweep(into, scope,
        [
            new(0, 0), new(onGround ? Radius : Radius - bevel, 0), new(Radius, onGround ? 0 : bevel),
            new(top, Height - bevel), new(MathF.Max(top - bevel, 0), Height), new(0, Height),
        ]);
    }
}

/// <summary>A ball or an egg.</summary>
internal sealed class Ball : Round
{
    [Authored(Required = true)]
    public Vector3 Size { get; set; } = Vector3.One;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var rings = Math.Max(Sides / 2, 3);
        var line = new Vector2[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / rings);
            // Starts at (0, 0), is widest at (0.5, 0.5) and ends at height 1, so Size gives full
            // diameters and the ball stands on its underside.
            line[i] = new Vector2(sin / 2, (1 - cos) / 2);
        }
        var before = into.Place;
        into.Place = Matrix4x4.CreateScale(Size) * before;
        Sweep(into, scope, line);
        into.Place = before;
    }
}

/// <summary>Anything turned: "0 0, 0.3 0, 0.2 0.5, 0 0.5" are radius and height from the underside to the top.</summary>
internal sealed class Lathe : Round
{
    [Authored(Required = true)]
    public Vector2[] Line { get; set; } = [];

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        if (Line.Length < 2) scope.Report("a line needs two points", this);
        else Sweep(into, scope, Line);
    }
}
