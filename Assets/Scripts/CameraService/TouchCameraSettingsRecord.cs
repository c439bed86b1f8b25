using System;
using System.Numerics;
using Corvane.Utility;
using Engine;

namespace Tarnwick.CameraService;

/// <summary>Tunes a top-down camera that is moved by <see cref="TouchCameraControls"/>.</summary>
public sealed class TouchCameraSettingsRecord : Asset
{
    [Authored] public bool Zoomable { get; private set; }

    /// <summary>Metres for each 55 canvas units dragged. The ground follows the pointer at about Distance * tan(Fov / 2) / 20.</summary>
    [Authored] public float Sensitivity { get; private set; } = 1;

    /// <summary>How far the camera stands behind the point that it looks at.</summary>
    [Authored] public float Distance { get; private set; }

    [Authored] public Vector3 Rotation { get; private set; }

    /// <summary>The allowed x of the camera itself, not of the point that it looks at.</summary>
    [Authored] public FloatRange HorizontalPan { get; private set; }

    /// <summary>The allowed z of the camera.</summary>
    [Authored] public FloatRange VerticalPan { get; private set; }

    [Authored] public float InertiaMaxDelta { get; private set; } = 5;
    [Authored] public float InertiaMinDelta { get; private set; } = 2;
    [Authored] public float InertiaPower { get; private set; } = 1.5f;

    /// <summary>A glide lasts this many seconds longer than its swipe.</summary>
    [Authored] public float InertiaSmoothTime { get; private set; } = 0.1f;

    [Authored] public Curve InertiaCurve { get; private set; } = new(new CurveKey(0, 0, 3, 3), new CurveKey(1, 1));

    /// <summary>The degrees of field of view that one notch of the wheel adds or takes.</summary>
    [Authored] public float MouseScrollPower { get; private set; } = 5;

    [Authored] public float KeyboardMoveSpeed { get; private set; }

    /// <summary>The field of view at which the zoom factor is 1.</summary>
    [Authored] public float Fov { get; private set; } = 30;

    /// <summary>The field of view with which it starts in a wide window, if that isn't the same.</summary>
    [Authored] public float? WideFov { get; private set; }

    public float StartFov => CanvasScaler.IsWide ? WideFov ?? Fov : Fov;

    [Authored] public FloatRange ZoomFovRange { get; private set; } = new(10, 80);

    /// <summary>The progress of the drone's flight up.</summary>
    [Authored] public Curve OpenCurve { get; private set; } = Curve.Linear(0, 0, 1, 1);

    /// <summary>The progress of the drone's flight down.</summary>
    [Authored] public Curve CloseCurve { get; private set; } = Curve.Linear(0, 0, 1, 1);

    [Authored] public int CullDistance { get; private set; }
    [Authored] public float ShowcaseTransitionDuration { get; private set; } = 0.2f;
    [Authored] public Ease ShowcaseTransitionEase { get; private set; } = Ease.OutCubic;

    /// <summary>Keeps a camera position within the pan limits. The height is never limited.</summary>
    public Vector3 Clamp(Vector3 position) =>
        new(Math.Clamp(position.X, HorizontalPan.Min, HorizontalPan.Max), position.Y, Math.Clamp(position.Z, VerticalPan.Min, VerticalPan.Max));

    protected override void Built()
    {
        if (HorizontalPan.Delta < 0 || VerticalPan.Delta < 0 || ZoomFovRange.Delta < 0) Mistake("a range names its lower end first");
    }
}
