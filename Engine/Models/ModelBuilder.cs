using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Models;

/// <summary>Collects the surface of a recipe: where its shapes are put, how they are turned, and on which joint they hang.</summary>
internal sealed class ModelBuilder(Skeleton? skeleton)
{
    private readonly Surface _surface = Surface.Blank();

    // Normals turn the other way than places where a shape is stretched.
    private Matrix4x4 _normalPlace = Matrix4x4.Identity;

    public Skeleton? Skeleton => skeleton;

    public List<Obstacle.Block> Obstacles { get; } = [];

    /// <summary>From the shape that is being built into the model.</summary>
    public Matrix4x4 Place
    {
        get;
        set
        {
            field = value;
            Matrix4x4.Invert(value, out var inverse);
            _normalPlace = Matrix4x4.Transpose(inverse);
        }
    } = Matrix4x4.Identity;

    /// <summary>Inside an odd number of mirrors, where left is right.</summary>
    public bool Mirrored { get; set; }

    public int Joint { get; set; }

    /// <summary>How many models are open inside each other.</summary>
    public int Depth { get; set; }

    public int AddVertex(Vector3 at, Vector3 normal, Color color)
    {
        _surface.Vertices.Add(Vector3.Transform(at, Place));
        _surface.Normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, _normalPlace)));
        _surface.Colors.Add(color);
        if (skeleton is not null) _surface.Weights.Add(new BoneWeight { Bone0 = Joint, Weight0 = 1 });
        return _surface.Vertices.Count - 1;
    }

    /// <summary>A flat polygon, turned so that it faces along the normals of its corners.</summary>
    public void AddPolygon(params ReadOnlySpan<int> corners)
    {
        for (var i = 2; i < corners.Length; i++)
        {
            var (a, b, c) = (corners[0], corners[i - 1], corners[i]);
            var facing = Vector3.Cross(_surface.Vertices[b] - _surface.Vertices[a], _surface.Vertices[c] - _surface.Vertices[a]);
            if (facing.LengthSquared() < 1e-14f) continue;
            if (Vector3.Dot(facing, _surface.Normals[a] + _surface.Normals[b] + _surface.Normals[c]) < 0) (b, c) = (c, b);
            _surface.Triangles.Add(a);
            _surface.Triangles.Add(b);
            _surface.Triangles.Add(c);
        }
    }

    /// <summary>Whether a flat underside at this height lies on the ground, where nobody sees it.</summary>
    public bool IsOnGround(Vector3 at, Vector3 normal) =>
        skeleton is null && Vector3.TransformNormal(normal, Place).Y < -0.99f * Vector3.TransformNormal(normal, Place).Length()
        && MathF.Abs(Vector3.Transform(at, Place).Y) < 0.002f;

    public MeshData Finish()
    {
        var bounds = Bounds.Empty;
        foreach (var vertex in _surface.Vertices) bounds = bounds.With(vertex);
        var poses = new Matrix4x4[skeleton?.All.Count ?? 0];
        for (var i = 0; i < poses.Length; i++) Matrix4x4.Invert(skeleton!.PlaceOf(i), out poses[i]);
        return new MeshData
        {
            Vertices = [.. _surface.Vertices], Normals = [.. _surface.Normals], Colors = [.. _surface.Colors], Weights = [.. _surface.Weights],
            BindPoses = poses, Triangles = [[.. _surface.Triangles]], Bounds = bounds,
        };
    }

    private sealed class Surface
    {
        // Models are built one after the other, and growing new lists takes as long as filling them.
        [ThreadStatic] private static Surface? _last;

        public readonly List<Vector3> Vertices = [];
        public readonly List<Vector3> Normals = [];
        public readonly List<Color> Colors = [];
        public readonly List<BoneWeight> Weights = [];
        public readonly List<int> Triangles = [];

        public static Surface Blank()
        {
            var surface = _last ??= new Surface();
            surface.Vertices.Clear();
            surface.Normals.Clear();
            surface.Colors.Clear();
            surface.Weights.Clear();
            surface.Triangles.Clear();
            return surface;
        }
    }
}
