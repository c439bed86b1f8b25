using System;
using Engine;

namespace Tarnwick.CameraService;

/// <summary>Lets the wheel bring the camera that follows the player nearer or take it farther away.</summary>
public sealed class CameraZoom : Component
{
    private float _goal = 1;

    [Authored(Required = true)] private FreeLookCamera camera = null!;

    /// <summary>As parts of the usual distance. Levels are dressed for what the farthest view shows.</summary>
    [Authored] private float nearest = 0.5f;

    [Authored] private float farthest = 1.25f;

    /// <summary>Where it starts in a wide window, which is less high. People would be tiny there from the usual distance.</summary>
    [Authored] private float wideStart = 0.78f;

    /// <summary>What one notch of the wheel multiplies the distance by.</summary>
    [Authored] private float step = 1.12f;

    /// <summary>How often in a second the rest of the way is halved.</summary>
    [Authored] private float speed = 14;

    protected override void Starting()
    {
        if (CanvasScaler.IsWide) _goal = camera.OrbitScale = wideStart;
    }

    protected override void Updating()
    {
        if (Input.Scroll.Y != 0 && HasTheWheel) _goal = Math.Clamp(_goal * MathF.Pow(step, -Input.Scroll.Y), nearest, farthest);
        camera.OrbitScale = float.Lerp(_goal, camera.OrbitScale, MathF.Pow(2, -speed * Time.Delta));
    }

    /// <summary>Over a list, or behind a popup, the wheel means something else.</summary>
    private bool HasTheWheel => camera.Enabled && Time.Scale > 0 && Pointers.Raycast(Input.MousePosition) is null;
}
