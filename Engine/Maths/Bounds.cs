/*
 * Keeps a box as two corners and answers tests, growth and transformation with new values. Callers
 * start at Empty and fold points or boxes in through With. Faces count as inside, so boxes that
 * only touch overlap.
 */
using System.Numerics;

namespace Engine;

/// <summary>A box along the axes of the world.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>Contains nothing. Start with it to collect points.</summary>
    public static readonly Bounds Empty = new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    public Vector3 Center => (Min + Max) / 2;

    public Vector3 Size => Max - Min;

    public bool IsEmpty => Min.X > Max.X;

    public bool Contains(Vector3 point) =>
        point.X >= Min.X && point.Y >= Min.Y && point.Z >= Min.Z && point.X <= Max.X && point.Y <= Max.Y && point.Z <= Max.Z;

    public bool Overlaps(in Bounds other) =>
        Min.X <= other.Max.X && Min.Y <= other.Max.Y && Min.Z <= other.Max.Z
        && Max.X >= other.Min.X && Max.Y >= other.Min.Y && Max.Z >= other.Min.Z;

    /// <summary>
    /// From Empty, the first point becomes both Min and Max, as any number is below infinity and
    /// above minus infinity.
    /// </summary>
    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds With(in Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Bounds Grown(float by) => new(Min - new Vector3(by), Max + new Vector3(by));

    /// <summary>The box around this one after it was moved, turned and scaled.</summary>
    public Bounds Transformed(in Matrix4x4 matrix)
    {
        // The centre of Empty would be infinity minus infinity, which is NaN.
        if (IsEmpty) return this;
        var center = Vector3.Transform(Center, matrix);
        var half = Size / 2;
        // Each row is where one axis goes; absolute values add up the farthest reach. Half sizes
        // (1, 2, 0) turned by 90 degrees about Z give (2, 1, 0).
        var reach = Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        return new Bounds(center - reach, center + reach);
    }
}
