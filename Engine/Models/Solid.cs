using System;
using System.Numerics;

namespace Engine.Models;

/// <summary>
/// A body with flat faces and rounded edges. Each face is drawn in by the width of the bevel; strips join it to its
/// neighbours. They use the corners of both faces, so light runs smoothly around the edge at no cost in corners.
/// </summary>
internal sealed class Solid
{
    private readonly Vector3[] _corners;
    private readonly int[][] _faces;
    private readonly Vector3[] _normals;

    // For every pair of corners the edge from the first to the second. A town has many thousand solids, which a dictionary would slow down.
    private readonly Edge[] _edges;

    /// <summary>Each face names its corners clockwise, as seen from outside.</summary>
    public Solid(Vector3[] corners, params int[][] faces)
    {
        (_corners, _faces, _normals) = (corners, faces, new Vector3[faces.Length]);
        _edges = new Edge[corners.Length * corners.Length];
        for (var f = 0; f < faces.Length; f++)
        {
            var face = faces[f];
            var sum = Vector3.Zero;
            for (var i = 0; i < face.Length; i++)
            {
                EdgeBetween(face[i], face[(i + 1) % face.Length]) = new Edge { Exists = true, Face = f, Place = i };
                if (i >= 2) sum += Vector3.Cross(corners[face[i - 1]] - corners[face[0]], corners[face[i]] - corners[face[0]]);
            }
            _normals[f] = Vector3.Normalize(sum);
        }
    }

    /// <summary>One bit of <paramref name="without"/> for each face to leave out.</summary>
    public void Build(ModelBuilder into, float bevel, Func<Vector3, Color> color, int without = 0)
    {
        bevel = MathF.Min(bevel, ShortestEdge() * 0.45f);
        var open = new bool[_faces.Length];
        for (var f = 0; f < _faces.Length; f++) open[f] = (without >> f & 1) != 0 || into.IsOnGround(_corners[_faces[f][0]], _normals[f]);
        var vertices = new int[_faces.Length][];
        for (var f = 0; f < _faces.Length; f++)
        {
            if (open[f]) continue;
            vertices[f] = new int[_faces[f].Length];
            for (var i = 0; i < _faces[f].Length; i++)
            {
                var at = bevel > 0 ? Inset(f, i, bevel, open) : _corners[_faces[f][i]];
                vertices[f][i] = into.AddVertex(at, _normals[f], color(_corners[_faces[f][i]]));
            }
            into.AddPolygon(vertices[f]);
        }
        if (bevel <= 0) return;
        for (var f = 0; f < _faces.Length; f++)
        {
            for (var i = 0; i < _faces[f].Length; i++) JoinAcross(into, f, i, vertices, open);
        }
        for (var corner = 0; corner < _corners.Length; corner++) CloseCorner(into, corner, vertices, open);
    }

    /// <summary>The strip along an edge, once for the two faces that meet there.</summary>
    private void JoinAcross(ModelBuilder into, int face, int place, int[][] vertices, bool[] open)
    {
        var (from, to) = (_faces[face][place], _faces[face][(place + 1) % _faces[face].Length]);
        var other = EdgeBetween(to, from);
        if (from > to || !other.Exists || open[face] || open[other.Face]) return;
        var (near, far) = (vertices[face], vertices[other.Face]);
        into.AddPolygon(near[place], far[(other.Place + 1) % far.Length], far[other.Place], near[(place + 1) % near.Length]);
    }

    /// <summary>The corner of a face moved inwards from both of its edges, but not from one with nothing behind it.</summary>
    private Vector3 Inset(int f, int i, float bevel, bool[] open)
    {
        var face = _faces[f];
        var (before, at, after) = (face[(i + face.Length - 1) % face.Length], face[i], face[(i + 1) % face.Length]);
        var first = Vector3.Normalize(Vector3.Cross(_normals[f], _corners[at] - _corners[before]));
        var second = Vector3.Normalize(Vector3.Cross(_normals[f], _corners[after] - _corners[at]));
        var (a, b) = (Width(before, at), Width(at, after));
        var cosine = Vector3.Dot(first, second);
        if (cosine > 0.999f) return _corners[at] + first * MathF.Max(a, b);
        var scale = 1 / MathF.Max(1 - cosine * cosine, 0.2f);
        return _corners[at] + first * ((a - cosine * b) * scale) + second * ((b - cosine * a) * scale);

        float Width(int from, int to) => EdgeBetween(to, from) is { Exists: true } neighbour && !open[neighbour.Face] ? bevel : 0;
    }

    private void CloseCorner(ModelBuilder into, int corner, int[][] vertices, bool[] open)
    {
        Span<int> around = stackalloc int[16];
        var count = 0;
        var start = -1;
        for (var f = 0; f < _faces.Length && start < 0; f++)
            if (Array.IndexOf(_faces[f], corner) >= 0) start = f;
        for (var face = start; face >= 0 && count < around.Length;)
        {
            var place = Array.IndexOf(_faces[face], corner);
            if (!open[face]) around[count++] = vertices[face][place];
            // Across the edge that leaves the corner lies the next face.
            var next = _faces[face][(place + 1) % _faces[face].Length];
            face = EdgeBetween(next, corner) is { Exists: true } neighbour && neighbour.Face != start ? neighbour.Face : -1;
        }
        if (count >= 3) into.AddPolygon(around[..count]);
    }

    private float ShortestEdge()
    {
        var shortest = float.MaxValue;
        foreach (var face in _faces)
        {
            for (var i = 0; i < face.Length; i++) shortest = MathF.Min(shortest, Vector3.Distance(_corners[face[i]], _corners[face[(i + 1) % face.Length]]));
        }
        return shortest;
    }

    private ref Edge EdgeBetween(int from, int to) => ref _edges[from * _corners.Length + to];

    /// <summary>Where an edge lies: on which face, and after which of its corners.</summary>
    private struct Edge
    {
        public bool Exists;
        public int Face, Place;
    }
}
