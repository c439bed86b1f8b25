using Engine;
using Tarnwick.CameraService;

namespace Tarnwick.Worlds;

/// <summary>Turns its object to the camera, once that has moved.</summary>
[Order(200)]
public class Billboard : Component
{
    protected CameraManager Camera { get; private set; } = null!;

    public void Construct(CameraManager camera) => Camera = camera;

    protected override void LateUpdating() => Transform.Rotation = Camera.Rotation;
}
