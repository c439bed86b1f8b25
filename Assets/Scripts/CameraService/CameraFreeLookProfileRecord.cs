using Engine;

namespace Tarnwick.CameraService;

/// <summary>A pose of the camera that follows the player.</summary>
public sealed class CameraFreeLookProfileRecord : Asset
{
    /// <summary>How often in a second the rest of the way to this pose is halved.</summary>
    [Authored] public float TransitionSpeed { get; private set; } = 5;

    [Authored] public float FOV { get; private set; } = 30;

    /// <summary>From 0 for the lowest orbit to 1 for the highest.</summary>
    [Authored] public float AxisY { get; private set; } = 0.5f;

    /// <summary>The compass direction of the view, in degrees.</summary>
    [Authored] public float AxisX { get; private set; } = 120;
}
