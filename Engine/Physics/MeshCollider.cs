/*
 * Turns each triangle of the mesh into a piece of its own, placed in world space. Assigning a mesh
 * replaces the whole piece array, so a listed collider leaves the tree with its old pieces and
 * returns with the new ones.
 */
using System.Numerics;

namespace Engine;

/// <summary>The triangles of a mesh, hollow inside: for ground and buildings that stand still.</summary>
public sealed class MeshCollider : Collider
{
    private Mesh? _mesh;
    private int[] _triangles = [];
    private Vector3[] _vertices = [];

    [Authored]
    public Mesh? Mesh
    {
        get => _mesh;
        set
        {
            var listed = Listed;
            if (listed) Physics.Space.Remove(this);
            _mesh = value;
            (_triangles, _vertices) = value is null ? ([], []) : (value.Triangles, value.Vertices);
            Pieces = new Piece[_triangles.Length / 3];
            for (var i = 0; i < Pieces.Length; i++) Pieces[i] = new Piece(this);
            // Unlisted at this point, it only marks the shapes stale; Add then places the new
            // pieces even if the transform hasn't changed.
            Reshape();
            if (listed) Physics.Space.Add(this);
        }
    }

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        for (var i = 0; i < Pieces.Length; i++) Pieces[i].SetTriangle(Corner(i * 3), Corner(i * 3 + 1), Corner(i * 3 + 2));

        Vector3 Corner(int at) => Transform.ToWorldPoint(_vertices[_triangles[at]] + Center);
    }
}
