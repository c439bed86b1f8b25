using System.Numerics;

namespace Tarnwick.Utility.Extensions;

public static class DirectionExt
{
    /// <summary>Of length 1; zero for a vector too short to point anywhere.</summary>
    public static Vector3 Normalized(this Vector3 vector) => vector.Length() is var length and > 1e-5f ? vector / length : Vector3.Zero;

    /// <summary>Where it points on the map.</summary>
    public static Vector3 Flattened(this Vector3 vector) => (vector with { Y = 0 }).Normalized();

    /// <summary>Without its part along the normal.</summary>
    public static Vector3 OnPlane(this Vector3 vector, Vector3 normal) => vector - normal * Vector3.Dot(vector, normal);
}
