using System;
using System.Numerics;

namespace Engine;

/// <summary>Exact and quick answers for the commonest question: how far a line is from a box.</summary>
internal static class Lines
{
    /// <summary>
    /// Finds the nearest two points of a line from -reach to +reach about a middle, and of a box about the origin.
    /// </summary>
    public static void Nearest(Vector3 middle, Vector3 reach, Vector3 half, out Vector3 onLine, out Vector3 onBox)
    {
        // The squared distance along the line is convex, and its slope is straight between the planes of the box.
        var (from, to) = (-1f, 1f);
        if (reach != Vector3.Zero)
        {
            for (var axis = 0; axis < 3; axis++)
            {
                if (MathF.Abs(reach[axis]) < 1e-6f) continue;
                Narrow((half[axis] - middle[axis]) / reach[axis], ref from, ref to);
                Narrow((-half[axis] - middle[axis]) / reach[axis], ref from, ref to);
            }
            var (low, high) = (Slope(from), Slope(to));
            if (low >= 0) to = from;
            else if (high <= 0) from = to;
            else from = to = from - low * (to - from) / (high - low);
        }
        onLine = middle + reach * ((from + to) / 2);
        onBox = Vector3.Clamp(onLine, -half, half);

        void Narrow(float plane, ref float from, ref float to)
        {
            if (plane <= from || plane >= to) return;
            if (Slope(plane) < 0) from = plane;
            else to = plane;
        }

        float Slope(float at)
        {
            var point = middle + reach * at;
            return Vector3.Dot(reach, point - Vector3.Clamp(point, -half, half));
        }
    }

    /// <summary>Where a ray enters a box about the origin; false for one that starts inside.</summary>
    public static bool Enter(Vector3 origin, Vector3 direction, Vector3 half, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = Vector3.Zero;
        var leave = float.MaxValue;
        for (var axis = 0; axis < 3; axis++)
        {
            var (at, along) = (origin[axis], direction[axis]);
            if (MathF.Abs(along) < 1e-9f)
            {
                if (MathF.Abs(at) > half[axis]) return false;
                continue;
            }
            var near = (-MathF.CopySign(half[axis], along) - at) / along;
            if (near > distance)
            {
                distance = near;
                normal = Vector3.Zero;
                normal[axis] = -MathF.Sign(along);
            }
            leave = MathF.Min(leave, (MathF.CopySign(half[axis], along) - at) / along);
        }
        return distance <= leave && normal != Vector3.Zero;
    }
}
