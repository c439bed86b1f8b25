using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Models;

/// <summary>Collects the surface of a recipe: where its shapes are put, how they are turned, and on which joint they hang.</summary>
internal sealed class ModelBuilder(Skeleton? skeleton)
{
    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Color> _colors = [];
    private readonly List<BoneWeight> _weights = [];
    private readonly List<int> _triangles = [];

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
        _vertices.Add(Vector3.Transform(at, Place));
        _normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, _normalPlace)));
        _colors.Add(color);
        if (skeleton is not null) _weights.Add(new BoneWeight { Bone0 = Joint, Weight0 = 1 });
        return _vertices.Count - 1;
    }

    /// <summary>A flat polygon, turned so that it faces along the normals of its corners.</summary>
    public void AddPolygon(params ReadOnlySpan<int> corners)
    {
        for (var i = 2; i < corners.Length; i++)
        {
            var (a, b, c) = (corners[0], corners[i - 1], corners[i]);
            var facing = Vector3.Cross(_vertices[b] - _vertices[a], _vertices[c] - _vertices[a]);
            if (facing.LengthSquared() < 1e-14f) continue;
            if (Vector3.Dot(facing, _normals[a] + _normals[b] + _normals[c]) < 0) (b, c) = (c, b);
            _triangles.Add(a);
            _triangles.Add(b);
            _triangles.Add(c);
        }
    }

    /// <summary>Whether a flat underside at this height lies on the ground, where nobody sees it.</summary>
    public bool IsOnGround(Vector3 at, Vector3 normal) =>
        skeleton is null && Vector3.TransformNormal(normal, Place).Y < -0.99f * Vector3.TransformNormal(normal, Place).Length()
        && MathF.Abs(Vector3.Transform(at, Place).Y) < 0.002f;

    public MeshData Finish()
    {
        var bounds = Bounds.Empty;
        foreach (var vertex in _vertices) bounds = bounds.With(vertex);
        var poses = new Matrix4x4[skeleton?.All.Count ?? 0];
        for (var i = 0; i < poses.Length; i++) Matrix4x4.Invert(skeleton!.PlaceOf(i), out poses[i]);
        return new MeshData
        {
            Vertices = [.. _vertices], Normals = [.. _normals], Colors = [.. _colors], Weights = [.. _weights],
            BindPoses = poses, Triangles = [[.. _triangles]], Bounds = bounds,
        };
    }
}
