using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Which bones carry a vertex, and how much each of them. The weights add up to 1.</summary>
public struct BoneWeight
{
    public int Bone0, Bone1, Bone2, Bone3;
    public float Weight0, Weight1, Weight2, Weight3;
}

/// <summary>
/// A surface of triangles; front faces are clockwise. Set whole arrays: a change reaches the screen with the next
/// frame. Colours multiply the material, and on an opaque surface an alpha below 1 makes it glow by itself.
/// </summary>
public class Mesh : Asset, IDisposable
{
    private MeshData? _data;

    public Vector3[] Vertices { get => Data.Vertices; set => Change(ref Data.Vertices, value); }

    public Vector3[] Normals { get => Data.Normals; set => Change(ref Data.Normals, value); }

    /// <summary>The vertex colours. Without any, the surface is white.</summary>
    public Color[] Colors { get => Data.Colors; set => Change(ref Data.Colors, value); }

    /// <summary>Places on the texture; 0, 0 is its upper left corner.</summary>
    public Vector2[] TextureCoordinates { get => Data.Texture; set => Change(ref Data.Texture, value); }

    public BoneWeight[] BoneWeights { get => Data.Weights; set => Change(ref Data.Weights, value); }

    /// <summary>For each bone the way from the mesh into its space.</summary>
    public Matrix4x4[] BindPoses { get => Data.BindPoses; set => Change(ref Data.BindPoses, value); }

    public Bounds Bounds { get => Data.Bounds; set => Data.Bounds = value; }

    /// <summary>Each sub-mesh is drawn with the renderer's material of the same number.</summary>
    public int SubMeshCount => Data.Triangles.Length;

    /// <summary>Three vertices each, of all sub-meshes. Setting them leaves one sub-mesh.</summary>
    public int[] Triangles
    {
        get
        {
            if (SubMeshCount == 1) return Data.Triangles[0];
            var all = new List<int>();
            foreach (var part in Data.Triangles) all.AddRange(part);
            return [.. all];
        }
        set => Change(ref Data.Triangles, [value]);
    }

    public void RecalculateBounds()
    {
        var bounds = Bounds.Empty;
        foreach (var vertex in Vertices) bounds = bounds.With(vertex);
        Bounds = bounds;
    }

    /// <summary>From the triangles around each vertex, larger ones counting more.</summary>
    public void RecalculateNormals()
    {
        var (vertices, normals) = (Vertices, new Vector3[Vertices.Length]);
        foreach (var part in Data.Triangles)
        {
            for (var i = 0; i + 2 < part.Length; i += 3)
            {
                var (a, b, c) = (part[i], part[i + 1], part[i + 2]);
                var normal = Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
                normals[a] += normal;
                normals[b] += normal;
                normals[c] += normal;
            }
        }
        for (var i = 0; i < normals.Length; i++)
            normals[i] = normals[i].LengthSquared() > 0 ? Vector3.Normalize(normals[i]) : Vector3.UnitY;
        Normals = normals;
    }

    /// <summary>
    /// Becomes all parts in one sub-mesh, as they are. The bones of each part count on from those of the parts
    /// before it; a missing part counts as many bones as the others have.
    /// </summary>
    public void CombineMeshes(IReadOnlyList<Mesh?> parts) => Replace(MeshCombiner.Combine(parts));

    /// <summary>Frees the GPU memory. If the mesh is drawn again, it is uploaded again.</summary>
    public void Dispose()
    {
        Uploaded?.Dispose();
        Uploaded = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>Increases with each change of the mesh.</summary>
    internal int Version { get; private set; } = 1;

    /// <summary>How often any mesh has changed since the start.</summary>
    internal static int Changes { get; private set; }

    internal GpuMesh? Uploaded { get; set; }

    internal bool IsSkinned => Data.Weights.Length > 0;

    internal MeshData Data => _data ??= Load();

    /// <summary>Makes the surface when it is first needed.</summary>
    private protected virtual MeshData Load() => new();

    private protected void Replace(MeshData? data)
    {
        _data = data;
        Version++;
        Changes++;
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        Version++;
        Changes++;
    }
}
