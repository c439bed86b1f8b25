using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps walls from coming between the virtual camera on the same object and the target that it follows: the view
/// jumps to the near side of a wall, and eases back once the way is free.
/// </summary>
public sealed class CameraWalls : Component
{
    private float _share = 1;

    [Authored] public LayerMask Layers { get; set; } = LayerMask.All;

    /// <summary>From the target's own place to the point that must stay in sight.</summary>
    [Authored] public Vector3 TargetOffset { get; set; } = new(0, 1.2f, 0);

    /// <summary>Metres between the view and the wall.</summary>
    [Authored] public float Distance { get; set; } = 0.4f;

    /// <summary>However close a wall is, the view stays this far away from the target.</summary>
    [Authored] public float Nearest { get; set; } = 1.5f;

    [Authored] public float SmoothTime { get; set; } = 0.6f;

    internal Vector3 Clear(Vector3 position, Transform target, float? delta)
    {
        var from = target.Position + TargetOffset;
        var way = position - from;
        var length = way.Length();
        if (length <= Nearest) return position;
        var free = Physics.Raycast(new Ray(from, way / length), out var hit, length + Distance, Layers)
            ? Math.Clamp((hit.Distance - Distance) / length, Nearest / length, 1) : 1;
        _share = delta is { } seconds && free > _share ? free + (_share - free) * MathF.Exp(-3 * seconds / SmoothTime) : free;
        return from + way * _share;
    }
}
