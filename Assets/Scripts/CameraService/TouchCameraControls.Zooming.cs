using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.CameraService;

public sealed partial class TouchCameraControls
{
    // How often in a second the rest of a turn of the wheel is halved.
    private const float WheelEasing = 16;

    private float _pinchDistance;
    private float _wheelNotches;
    private float _startFov;

    /// <summary>Over a popup the wheel belongs to its lists. Buttons and panels in the world don't block it.</summary>
    private bool PointerOverPopup => screenManager.Active?.Popups.AnyOpen == true && uiManager.PositionOverUI(Input.MousePosition);

    /// <summary>Zooms for one frame at a speed in notches per second. Positive values widen the view.</summary>
    public void OnMouseScroll(float value) => ChangeFov(SettingsRecord.MouseScrollPower * value * Time.RealDelta);

    private void FollowTouchCount()
    {
        if (MultiTouch == Input.Touches.Count > 1) return;
        MultiTouch = !MultiTouch;
        ResetTouch();
    }

    /// <summary>When the window changes its shape, things become as large as if the view had been opened in it.</summary>
    private void FollowShape()
    {
        if (SettingsRecord?.StartFov is not { } startFov || startFov == _startFov) return;
        ChangeFov(VirtualCamera.FieldOfView * (startFov / _startFov - 1));
        _startFov = startFov;
    }

    private void Zoom()
    {
        if (!SettingsRecord.Zoomable) return;
        if (MultiTouch) Pinch();
        else FollowWheel();
    }

    private void Pinch()
    {
        var distance = Vector2.Distance(Input.Touches[0].Position, Input.Touches[1].Position);
        if (_pinchDistance != 0 && distance != _pinchDistance) ChangeFov((_pinchDistance - distance) * Time.RealDelta);
        _pinchDistance = distance;
    }

    private void FollowWheel()
    {
        if (Input.Scroll.Y != 0 && !PointerOverPopup) _wheelNotches -= Input.Scroll.Y;
        if (MathF.Abs(_wheelNotches) < 0.005f || Time.RealDelta == 0) return;
        var notches = _wheelNotches * (1 - MathF.Pow(2, -WheelEasing * Time.RealDelta));
        _wheelNotches -= notches;
        OnMouseScroll(notches / Time.RealDelta);
    }

    private void ChangeFov(float degrees)
    {
        var fov = Math.Clamp(VirtualCamera.FieldOfView + degrees, SettingsRecord.ZoomFovRange.Min, SettingsRecord.ZoomFovRange.Max);
        VirtualCamera.FieldOfView = fov;
        ZoomValue = fov / SettingsRecord.Fov;
        OnFovChange.TryInvoke(fov);
    }
}
