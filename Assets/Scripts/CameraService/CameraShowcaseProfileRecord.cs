using Engine;

namespace Tarnwick.CameraService;

/// <summary>How a thing that is shown off is framed. Places and sizes are parts of the screen, from 0 to 1.</summary>
public sealed class CameraShowcaseProfileRecord : Asset
{
    /// <summary>The compass direction of the view, in degrees.</summary>
    [Authored] public float AxisX { get; private set; } = 45;

    [Authored] public float ScreenX { get; private set; } = 0.5f;
    [Authored] public float ScreenY { get; private set; } = 0.5f;
    [Authored] public float SoftZoneWidth { get; private set; } = 0.8f;
    [Authored] public float SoftZoneHeight { get; private set; } = 0.8f;
}
