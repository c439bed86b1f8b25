/*
 * Tests a box against six planes taken once from a view-projection matrix, and refuses it only
 * when it lies wholly behind one of them.
 */
using System.Numerics;

namespace Engine;

/// <summary>The space that a camera or a light sees, as six planes that face inwards.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left, _right, _bottom, _top, _near, _far;

    public Frustum(in Matrix4x4 viewProjection)
    {
        // System.Numerics multiplies row vectors, so each clip coordinate comes from a column;
        // transposing makes it a row.
        var m = Matrix4x4.Transpose(viewProjection);
        var (x, y, z, w) = (Row(m, 0), Row(m, 1), Row(m, 2), Row(m, 3));
        (_left, _right, _bottom, _top, _near, _far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    public bool Sees(in Bounds box)
    {
        var center = new Vector4(box.Center, 1);
        var half = new Vector4(box.Size / 2, 0);
        return In(_left, center, half) && In(_right, center, half) && In(_bottom, center, half)
            && In(_top, center, half) && In(_near, center, half) && In(_far, center, half);
    }

    /// <summary>
    /// The corner furthest along the plane decides: plane (1, 0, 0, 1), centre x -2 and half size
    /// 1.5 give -1 + 1.5 = 0.5, so it counts as inside.
    /// </summary>
    private static bool In(Vector4 plane, Vector4 center, Vector4 half) =>
        Vector4.Dot(plane, center) + Vector4.Dot(Vector4.Abs(plane), half) >= 0;

    private static Vector4 Row(in Matrix4x4 m, int row) => new(m[row, 0], m[row, 1], m[row, 2], m[row, 3]);
}
