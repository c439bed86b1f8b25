using System;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>Lets the player turn the object of a preview by dragging over the picture. The object spins on after the release.</summary>
public sealed class PreviewRotator : CanvasComponent, IPointerDown, IDrag, IEndDrag
{
    private const float PREVIEW_ROTATION_SENSITIVITY = 10;

    /// <summary>A drag across the whole picture turns the object by this many degrees.</summary>
    private const float DegreesPerWidth = 360;

    /// <summary>A pointer that has stood still for longer lets go without a swing.</summary>
    private const double SwingSeconds = 0.1;

    private SceneObject? _previewObject;
    private Tween? _torqueTween;
    private float _torque;
    private double _movedAt;

    public void SetPreview(SceneObject? previewObject)
    {
        StopTorque();
        _previewObject = previewObject;
    }

    public void Rotate(float value)
    {
        if (_previewObject.IsAlive()) _previewObject.Transform.LocalRotation *= Rotations.FromEuler(0, value * PREVIEW_ROTATION_SENSITIVITY, 0);
    }

    /// <param name="power">The degrees that the object still turns. It is positive after a drag to the right.</param>
    public void AddTorque(float power)
    {
        StopTorque();
        if (_previewObject.IsAlive()) _torqueTween = _previewObject.Transform.TurnBy(-power * Vector3.UnitY, 2).Ease(Ease.OutQuart).Unscaled();
    }

    public void StopTorque() => _torqueTween?.Kill();

    public void OnPointerDown(PointerEvent pointer)
    {
        StopTorque();
        _torque = 0;
    }

    public void OnDrag(PointerEvent pointer)
    {
        var degrees = pointer.Delta.X / (RectTransform.Size.X * Transform.WorldScale.X) * DegreesPerWidth;
        // The torque builds up while the drag keeps its direction, and starts anew when it turns around.
        if (MathF.Abs(pointer.Delta.X) > 0.1f) (_torque, _movedAt) = (degrees * _torque > 0 ? _torque + degrees : degrees, Time.RealNow);
        Rotate(-degrees / PREVIEW_ROTATION_SENSITIVITY);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (Time.RealNow - _movedAt <= SwingSeconds) AddTorque(_torque);
    }

    protected override void Disabling() => StopTorque();
}
