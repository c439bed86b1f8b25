using System;
using Engine;

namespace Tarnwick.CameraService;

/// <summary>Lets the wheel bring the camera that follows the player nearer or take it farther away.</summary>
public sealed class CameraZoom : Component
{
    private float _wheel = 1;

    [Authored(Required = true)] private FreeLookCamera camera = null!;

    /// <summary>As parts of the usual distance. Levels are dressed for what the farthest view shows.</summary>
    [Authored] private float nearest = 0.5f;

    [Authored] private float farthest = 1.25f;

    /// <summary>What a wide window, which is less high, multiplies the distance by. People would be tiny there from the usual one.</summary>
    [Authored] private float wideFactor = 0.78f;

    /// <summary>What one notch of the wheel multiplies the distance by.</summary>
    [Authored] private float step = 1.12f;

    /// <summary>How often in a second the rest of the way is halved.</summary>
    [Authored] private float speed = 14;

    private float ShapeFactor => CanvasScaler.IsWide ? wideFactor : 1;

    protected override void Starting() => camera.OrbitScale = ShapeFactor;

    protected override void Updating()
    {
        var shape = ShapeFactor;
        if (Input.Scroll.Y != 0 && HasTheWheel) _wheel = Math.Clamp(_wheel * MathF.Pow(step, -Input.Scroll.Y), nearest / shape, farthest / shape);
        var goal = Math.Clamp(_wheel * shape, nearest, farthest);
        camera.OrbitScale = float.Lerp(goal, camera.OrbitScale, MathF.Pow(2, -speed * Time.Delta));
    }

    /// <summary>Over a list, or behind a popup, the wheel means something else.</summary>
    private bool HasTheWheel => camera.Enabled && Time.Scale > 0 && Pointers.Raycast(Input.MousePosition) is null;
}
