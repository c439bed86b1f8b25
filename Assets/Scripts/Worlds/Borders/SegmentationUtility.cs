/*
 * Splits each district's border points into runs that lie in no other district, the outline, and
 * runs that lie in another without being overridden, the fill. Overridden points go into neither.
 * GenerateMesh is the second stage, which builds a flat or upright strip along such segments.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds.Borders;

/// <summary>Turns the border points of a group of districts into lines, and lines into strips.</summary>
public static class SegmentationUtility
{
    public static SegmentGenerationResult Generate(District[] districts)
    {
        List<Segment> fill = [], outline = [];
        foreach (var district in districts)
        {
            var points = district.BorderPoints
                .Select(point => new SegmentPoint(
                    district, point.Position, point.Corner, Array.FindAll(districts, other => other != district && other.Contains(point.Position))))
                .ToArray();
            outline.AddRange(Runs(points, point => point.IntersectingDistricts.Length == 0));
            fill.AddRange(Runs(points, point => point.IntersectingDistricts.Length > 0 && !point.Overridden));
        }
        // Appending leaves each segment's first point in place, so the order of the loop doesn't
        // change which start is nearest. A segment may join its own start only from three points
        // on, since two would merely lead back along the same line.
        foreach (var segment in outline)
            if (FindMergePoint(segment, outline) is { } next) segment.Points.Add(next);
        return new SegmentGenerationResult([.. fill], [.. outline]);
    }

    /// <summary>The texture runs across the strip in u, and along all segments in v.</summary>
    public static Mesh GenerateMesh(Segment[] segments, SegmentSettings settings)
    {
        var (vertices, triangles, coordinates, length) = (new List<Vector3>(), new List<int>(), new List<Vector2>(), 0f);
        foreach (var (from, to) in segments.SelectMany(segment => segment.Points.Zip(segment.Points.Skip(1), (a, b) => (a.Position, b.Position))))
        {
            var side = settings.Width * (settings.Orientation == SegmentOrientation.Vertical ? Vector3.UnitY : Across(to - from));
            var (first, start) = (vertices.Count, length * settings.TextureScale);
            // The length runs on from segment to segment without counting the gaps. At a
            // TextureScale of 2, a first piece of 3 m gets v from 0 to 6.
            length += Vector3.Distance(from, to);
            var end = length * settings.TextureScale;
            vertices.AddRange(from + side, from - side, to - side, to + side);
            triangles.AddRange(first, first + 2, first + 1, first, first + 3, first + 2);
            coordinates.AddRange(new Vector2(0, start), new Vector2(1, start), new Vector2(1, end), new Vector2(0, end));
        }
        var mesh = new Mesh { Vertices = [.. vertices], Triangles = [.. triangles], TextureCoordinates = [.. coordinates] };
        mesh.RecalculateBounds();
        mesh.RecalculateNormals();
        return mesh;
    }

    /// <summary>Each unbroken run of two or more matching points, thinned to its ends and its corners.</summary>
    private static IEnumerable<Segment> Runs(SegmentPoint[] points, Func<SegmentPoint, bool> matches)
    {
        // The loop goes one past the last index, to close a run that reaches the end of the array.
        var start = 0;
        for (var end = 0; end <= points.Length; end++)
        {
            if (end < points.Length && matches(points[end])) continue;
            // If points 2 to 5 match, start is 2 and end is 6: points 2 and 5 are kept, and 3 and
            // 4 only if they are corners.
            if (end - start >= 2) yield return new Segment([points[start], .. points[(start + 1)..(end - 1)].Where(point => point.Corner), points[end - 1]]);
            start = end + 1;
        }
    }

    /// <summary>The nearest start of a segment, which closes the gap behind this one. Null if there is nothing to join.</summary>
    private static SegmentPoint? FindMergePoint(Segment segment, List<Segment> outline) =>
        outline.Where(other => other != segment || segment.Points.Count >= 3)
            .MinBy(other => Vector3.DistanceSquared(segment.Points[^1].Position, other.Points[0].Position))?.Points[0];

    /// <summary>
    /// A quarter turn on the ground plane: (0, 0, 2) gives (-1, 0, 0). A piece with no horizontal
    /// extent gets a zero side, because normalizing a zero vector would give NaN.
    /// </summary>
    private static Vector3 Across(Vector3 way)
    {
        var side = new Vector3(-way.Z, 0, way.X);
        return side.Length() > 1e-5f ? Vector3.Normalize(side) : Vector3.Zero;
    }
}
