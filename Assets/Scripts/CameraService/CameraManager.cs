using Engine;

namespace Tarnwick.CameraService;

/// <summary>Owns the cameras that show the city.</summary>
public sealed class CameraManager : Component
{
    [Authored(Required = true)] public Camera WorldCamera { get; private set; } = null!;

    public void Enable() => WorldCamera.Enabled = true;

    /// <summary>While something covers the whole window.</summary>
    public void Disable() => WorldCamera.Enabled = false;
}
