using System.Numerics;

namespace Engine;

/// <summary>The arrays behind a mesh. Those that aren't used stay empty.</summary>
internal sealed class MeshData
{
    public Vector3[] Vertices = [];
    public Vector3[] Normals = [];
    public Color[] Colors = [];
    public Vector2[] Texture = [];
    public BoneWeight[] Weights = [];
    public Matrix4x4[] BindPoses = [];
    public int[][] Triangles = [[]];
    public Bounds Bounds = Bounds.Empty;

    /// <summary>The copy shares the arrays, which are only ever replaced as a whole.</summary>
    public MeshData Copy() => (MeshData)MemberwiseClone();
}
