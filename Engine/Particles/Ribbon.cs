/*
 * Builds a triangle strip from a list of points and draws it at once. LineRenderer and
 * TrailRenderer refill that list for each camera, and SideOf gives them the sideways direction
 * where the band must face it. The vertex buffer is made by the first Draw that needs it and kept
 * until Dispose.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One point of a ribbon: half its width to either side, and its colour.</summary>
internal readonly record struct RibbonPoint(Vector3 Place, Vector3 Across, Color Color);

/// <summary>A flat band through points, which is rebuilt for each camera.</summary>
internal sealed class Ribbon : IDisposable
{
    private static readonly Material Plain = new() { Name = "Ribbon", Transparent = true, Unlit = true, TwoSided = true };

    private readonly List<MeshVertex> _vertices = [];
    private VertexBuffer<MeshVertex>? _buffer;

    public void Draw(List<RibbonPoint> points, Material material, BlendMode blend)
    {
        if (points.Count < 2) return;
        _vertices.Clear();
        for (var i = 0; i < points.Count; i++)
        {
            var (place, across, color) = points[i];
            // The strip needs vertices that alternate between both sides. Texture x runs from 0 to
            // 1, so three points get 0, 0.5 and 1; the check for two points keeps the divisor
            // above zero.
            Add(place + across, color, new Vector2((float)i / (points.Count - 1), 0));
            Add(place - across, color, new Vector2((float)i / (points.Count - 1), 1));
        }
        _buffer ??= new VertexBuffer<MeshVertex>(true, MeshVertex.Layout);
        _buffer.SetVertices(CollectionsMarshal.AsSpan(_vertices));
        SurfacePrograms.Use(SurfaceKind.Still, material == Material.Standard ? Plain : material);
        if (blend == BlendMode.Add) Gpu.SetBlend(BlendMode.Add);
        _buffer.Draw(kind: Gl.TriangleStrip);
    }

    /// <summary>To the side of the way as the camera sees it.</summary>
    public static Vector3 SideOf(Vector3 way, Vector3 place, Camera camera)
    {
        var view = camera.Orthographic ? camera.Transform.Forward : place - camera.Transform.Position;
        var side = Vector3.Cross(view, way);
        // A way that is zero or runs along the view leaves no side to normalize, so the camera's
        // up stands in.
        return side.LengthSquared() < 1e-12f ? camera.Transform.Up : Vector3.Normalize(side);
    }

    public void Dispose()
    {
        _buffer?.Dispose();
        // Lets a renderer that is enabled again draw with a new buffer.
        _buffer = null;
    }

    private void Add(Vector3 place, Color color, Vector2 texture) => _vertices.Add(new MeshVertex
    {
        Position = place, Normal = MeshVertex.PackNormal(Vector3.UnitY), Color = MeshVertex.PackColor(color), Texture = texture,
    });
}
