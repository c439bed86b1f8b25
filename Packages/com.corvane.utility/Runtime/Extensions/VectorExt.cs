/*
 * Builds changed copies of System.Numerics vectors through with expressions. The vector comes in
 * by value, so the caller's own variable stays as it was and the result has to be assigned:
 * position.AddX(2) alone changes nothing. The Max methods reduce a vector to its largest component
 * instead.
 */
using System.Numerics;

namespace Corvane.Utility;

/// <summary>Copies of a vector with one component changed.</summary>
public static class VectorExt
{
    public static Vector2 SetX(this Vector2 vector, float x) => vector with { X = x };
    public static Vector2 SetY(this Vector2 vector, float y) => vector with { Y = y };
    public static Vector3 SetX(this Vector3 vector, float x) => vector with { X = x };
    public static Vector3 SetY(this Vector3 vector, float y) => vector with { Y = y };
    public static Vector3 SetZ(this Vector3 vector, float z) => vector with { Z = z };

    public static Vector2 AddX(this Vector2 vector, float x) => vector with { X = vector.X + x };
    public static Vector2 AddY(this Vector2 vector, float y) => vector with { Y = vector.Y + y };
    public static Vector3 AddX(this Vector3 vector, float x) => vector with { X = vector.X + x };
    public static Vector3 AddY(this Vector3 vector, float y) => vector with { Y = vector.Y + y };
    public static Vector3 AddZ(this Vector3 vector, float z) => vector with { Z = vector.Z + z };

    public static Vector2 Invert(this Vector2 vector) => -vector;
    public static Vector2 InvertX(this Vector2 vector) => vector with { X = -vector.X };
    public static Vector2 InvertY(this Vector2 vector) => vector with { Y = -vector.Y };
    public static Vector3 Invert(this Vector3 vector) => -vector;
    public static Vector3 InvertX(this Vector3 vector) => vector with { X = -vector.X };
    public static Vector3 InvertY(this Vector3 vector) => vector with { Y = -vector.Y };
    public static Vector3 InvertZ(this Vector3 vector) => vector with { Z = -vector.Z };

    /// <summary>
    /// Compares signed values, not sizes: (-5, 2) gives 2.
    /// </summary>
    public static float Max(this Vector2 vector) => vector.X > vector.Y ? vector.X : vector.Y;

    public static float Max(this Vector3 vector)
    {
        // Takes the larger of X and Y first, then sets Z against it: (1, 4, 3) gives 4 and (1, 4,
        // 9) gives 9.
        var larger = vector.X > vector.Y ? vector.X : vector.Y;
        return vector.Z < larger ? larger : vector.Z;
    }
}
