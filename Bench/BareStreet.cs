/*
 * Merges the visible meshes of all scenes into one buffer and draws it in two passes. The
 * constructor collects them once with their positions baked in, so later movement in the scenes
 * doesn't show. Draw renders depth into the shadow map, then the picture from the camera, and
 * presents it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>All that the camera sees, ready in one buffer: the least that any engine would have to do for the same picture.</summary>
internal sealed class BareStreet : IDisposable
{
    private readonly VertexBuffer<MeshVertex> _buffer = new(false, MeshVertex.Layout);
    private readonly ShadowMap _shadows = new(Quality.ShadowSize);
    private readonly FrameUniforms _frame = new();
    private readonly WindowPicture _window = new();
    private readonly RenderTarget _screen;
    private readonly Camera _camera;

    public BareStreet(Camera camera)
    {
        _camera = camera;
        _screen = _window.Fit();
        var (vertices, indices) = (new List<MeshVertex>(), new List<uint>());
        // Takes mesh and skinned renderers; a visible renderer without a mesh is skipped.
        foreach (var scene in Scenes.All)
            foreach (var root in scene.Roots)
                foreach (var renderer in root.GetAllInChildren<Renderer>())
                    if (renderer.IsVisible && ((renderer as MeshRenderer)?.Mesh ?? (renderer as SkinnedRenderer)?.SharedMesh) is { } mesh)
                        Add(mesh, renderer.Transform.ToWorld, vertices, indices);
        _buffer.SetVertices(vertices.ToArray());
        _buffer.SetIndices(indices.ToArray());
        // Three indices make a triangle, so 36 indices count as 12.
        Triangles = indices.Count / 3;
    }

    public int Triangles { get; }

    public void Draw()
    {
        _frame.SetCamera(_camera, _screen.Width, _screen.Height);
        var texel = _shadows.Fit(_camera, _frame.SunDirection, out var view);
        // The shadow pass draws with the view that Fit returned, so this is uploaded before the
        // first draw.
        _frame.SetView(view);
        _frame.SetShadow(view * ShadowMap.ToTexture, texel);
        _frame.Upload();
        _shadows.Begin();
        SurfacePrograms.Get(SurfaceKind.Depth | SurfaceKind.Still).Use();
        _buffer.Draw();
        _shadows.End();
        // Replaces the shadow view with the camera's. Without the second upload, the picture would
        // be drawn with the uniforms of the shadow pass.
        _frame.SetView(_camera.View * _camera.Projection * RenderTarget.Flip);
        _frame.Upload();
        using (_screen.Begin(last: false))
        {
            RenderTarget.Clear(Color.Black);
            SurfacePrograms.Use(SurfaceKind.Still, Material.Standard);
            _buffer.Draw();
        }
        _window.Present();
    }

    public void Dispose()
    {
        _buffer.Dispose();
        _shadows.Dispose();
        _frame.Dispose();
        _window.Dispose();
    }

    private static void Add(Mesh mesh, in Matrix4x4 place, List<MeshVertex> vertices, List<uint> indices)
    {
        // Taken before the vertices are added. Indices count from the start of their own mesh, so
        // after 24 earlier vertices, corner 0 becomes 24.
        var first = (uint)vertices.Count;
        var packed = new MeshVertex[mesh.Vertices.Length];
        MeshVertex.Pack(mesh.Data, packed, place);
        vertices.AddRange(packed);
        foreach (var corner in mesh.Triangles) indices.Add(first + (uint)corner);
    }
}
