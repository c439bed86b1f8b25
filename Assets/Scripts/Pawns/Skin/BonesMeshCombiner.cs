using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.Pawns.Skin;

/// <summary>All meshes must bend with the same bones, in the same order.</summary>
public readonly record struct BonesMeshCombineRequest(IEnumerable<Mesh?> Meshes, Mesh InitialMesh, Matrix4x4[] InitialBindPoses, Transform[] Bones);

/// <summary>Makes one mesh of a body and its gear, so that a dressed pawn is drawn in one go.</summary>
public static class BonesMeshCombiner
{
    public static Mesh CombineMeshes(BonesMeshCombineRequest request)
    {
        List<Mesh?> parts = [.. request.Meshes, request.InitialMesh];
        var combined = new Mesh { Name = request.InitialMesh.Name };
        combined.CombineMeshes(parts);
        combined.BindPoses = request.InitialBindPoses;

        // Combining gave each part bones of its own; here all share one skeleton.
        var weights = combined.BoneWeights;
        var vertex = 0;
        for (var i = 0; i < parts.Count; i++)
        {
            var shift = i * request.Bones.Length;
            for (var end = vertex + (parts[i]?.Vertices.Length ?? 0); vertex < end; vertex++)
            {
                ref var weight = ref weights[vertex];
                weight.Bone0 -= shift;
                weight.Bone1 -= shift;
                weight.Bone2 -= shift;
                weight.Bone3 -= shift;
            }
        }
        combined.BoneWeights = weights;
        combined.RecalculateBounds();
        return combined;
    }
}
