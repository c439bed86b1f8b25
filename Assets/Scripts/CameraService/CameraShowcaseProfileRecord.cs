using System.Numerics;
using Engine;

namespace Tarnwick.CameraService;

/// <summary>How a thing that is shown off is framed. Places and sizes are parts of the screen, from 0 to 1.</summary>
public sealed class CameraShowcaseProfileRecord : Asset
{
    /// <summary>The compass direction of the view, in degrees.</summary>
    [Authored] public float AxisX { get; private set; } = 45;

    /// <summary>Where the camera stands from its target in metres, when it looks north.</summary>
    [Authored] public Vector3 Offset { get; private set; } = new(0, 24, -26);

    [Authored] public float ScreenX { get; private set; } = 0.5f;
    [Authored] public float ScreenY { get; private set; } = 0.5f;
    [Authored] public float SoftZoneWidth { get; private set; } = 0.8f;
    [Authored] public float SoftZoneHeight { get; private set; } = 0.8f;
}
