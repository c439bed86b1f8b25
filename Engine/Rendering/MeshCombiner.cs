/*
 * Joins several meshes into the arrays of one, with a single sub-mesh and without moving any
 * vertex. Each part's triangles and bone numbers count from zero, so they are shifted by the
 * vertices and bones that came before it.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

internal static class MeshCombiner
{
    public static MeshData Combine(IReadOnlyList<Mesh?> parts)
    {
        var (vertices, normals, colors) = (new List<Vector3>(), new List<Vector3>(), new List<Color>());
        var (texture, weights, poses) = (new List<Vector2>(), new List<BoneWeight>(), new List<Matrix4x4>());
        var triangles = new List<int>();
        var (bounds, bones, usual) = (Bounds.Empty, 0, UsualBones(parts));
        foreach (var part in parts)
        {
            // The bone count moves on even here, so later parts keep their numbers: after a part
            // with 4 bones and a missing one, bone 0 becomes bone 8.
            if (part is null)
            {
                bones += usual;
                continue;
            }
            // Taken before the part's vertices are added: behind a part of 4 vertices, index 2
            // becomes 6.
            var (data, first) = (part.Data, vertices.Count);
            vertices.AddRange(data.Vertices);
            Fill(normals, data.Normals, vertices.Count, Vector3.UnitY);
            Fill(colors, data.Colors, vertices.Count, Color.White);
            Fill(texture, data.Texture, vertices.Count, default);
            foreach (var subMesh in data.Triangles)
                foreach (var vertex in subMesh) triangles.Add(first + vertex);
            foreach (var weight in data.Weights)
            {
                var shifted = weight;
                shifted.Bone0 += bones;
                shifted.Bone1 += bones;
                shifted.Bone2 += bones;
                shifted.Bone3 += bones;
                weights.Add(shifted);
            }
            poses.AddRange(data.BindPoses);
            bones += data.BindPoses.Length;
            // A part without vertices has no say in the bounds.
            if (data.Vertices.Length > 0) bounds = bounds.With(data.Bounds);
        }
        return new MeshData
        {
            Vertices = [.. vertices], Normals = [.. normals], Colors = [.. colors], Texture = [.. texture],
            Weights = [.. weights], BindPoses = [.. poses], Triangles = [[.. triangles]], Bounds = bounds,
        };
    }

    /// <summary>
    /// Pads up to the vertices gathered so far. Otherwise the next part's values would land on this
    /// part's vertices.
    /// </summary>
    private static void Fill<T>(List<T> into, T[] values, int count, T usual)
    {
        into.AddRange(values);
        while (into.Count < count) into.Add(usual);
    }

    private static int UsualBones(IReadOnlyList<Mesh?> parts)
    {
        foreach (var part in parts)
            if (part is not null) return part.BindPoses.Length;
        return 0;
    }
}
