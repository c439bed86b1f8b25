/*
 * Holds the card's copy of a mesh and draws it one sub-mesh at a time. Of reuses the copy in
 * Mesh.Uploaded while its version and window still match, and builds a new one otherwise. The
 * constructor fills just one of the two buffers, depending on whether the mesh has bone weights,
 * so the draw calls address both and the null one drops out.
 */
using System;

namespace Engine;

/// <summary>A mesh in graphics memory.</summary>
internal sealed class GpuMesh : IDisposable
{
    private readonly VertexBuffer<MeshVertex>? _plain;
    private readonly VertexBuffer<SkinVertex>? _skinned;
    /// <summary>
    /// One entry more than there are sub-meshes: number i covers the indices from _starts[i] up to
    /// _starts[i + 1]. Lengths 6 and 3 give 0, 6, 9.
    /// </summary>
    private readonly int[] _starts;

    // A mesh may outlive the window, and with it what the card held.
    private readonly int _window = Window.Openings;

    private GpuMesh(Mesh mesh)
    {
        Version = mesh.Version;
        var data = mesh.Data;
        var vertices = new MeshVertex[data.Vertices.Length];
        MeshVertex.Pack(data, vertices);
        _starts = new int[data.Triangles.Length + 1];
        for (var i = 0; i < data.Triangles.Length; i++) _starts[i + 1] = _starts[i] + data.Triangles[i].Length;
        var indices = new uint[_starts[^1]];
        for (var i = 0; i < data.Triangles.Length; i++)
            for (var j = 0; j < data.Triangles[i].Length; j++) indices[_starts[i] + j] = (uint)data.Triangles[i][j];
        if (!mesh.IsSkinned)
        {
            _plain = new VertexBuffer<MeshVertex>(false, MeshVertex.Layout);
            _plain.SetVertices(vertices);
            _plain.SetIndices(indices);
            return;
        }
        var skin = new SkinVertex[vertices.Length];
        // A vertex without a weight gets the default, which Make turns into full weight on bone 0.
        for (var i = 0; i < skin.Length; i++) skin[i] = SkinVertex.Make(vertices[i], i < data.Weights.Length ? data.Weights[i] : default);
        _skinned = new VertexBuffer<SkinVertex>(false, SkinVertex.Layout);
        _skinned.SetVertices(skin);
        _skinned.SetIndices(indices);
    }

    private int Version { get; }

    /// <summary>The newest state of the mesh, sent to the card if it isn't there yet.</summary>
    public static GpuMesh Of(Mesh mesh)
    {
        // A copy from an earlier window is replaced without Dispose; only an outdated one from the
        // present window is freed.
        if (mesh.Uploaded is { } known && known._window == Window.Openings)
        {
            if (known.Version == mesh.Version) return known;
            known.Dispose();
        }
        return mesh.Uploaded = new GpuMesh(mesh);
    }

    public void Draw(int subMesh)
    {
        if (Range(subMesh) is not (var first, var count and > 0)) return;
        _plain?.Draw(first, count);
        _skinned?.Draw(first, count);
    }

    public void DrawInstances(int subMesh, InstanceBuffer instances, int firstInstance, int instanceCount)
    {
        if (Range(subMesh) is not (var first, var count and > 0)) return;
        _plain?.DrawInstances(instances, firstInstance, instanceCount, first, count);
        _skinned?.DrawInstances(instances, firstInstance, instanceCount, first, count);
    }

    public void Dispose()
    {
        _plain?.Dispose();
        _skinned?.Dispose();
    }

    /// <summary>
    /// A number past the last sub-mesh gives a count of 0, which the draw calls skip just like an
    /// empty sub-mesh. It must not be negative.
    /// </summary>
    private (int First, int Count) Range(int subMesh) =>
        subMesh < _starts.Length - 1 ? (_starts[subMesh], _starts[subMesh + 1] - _starts[subMesh]) : default;
}
