using System.Numerics;

namespace Engine;

/// <summary>Shifts the view of the virtual camera on the same object: x right, y up, z forward as the camera sees it.</summary>
public sealed class CameraOffset : Component
{
    [Authored] public Vector3 Offset { get; set; }
}
