using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;

namespace Tarnwick.Audio;

/// <summary>Keeps the listener at the head of whoever the camera follows, because the camera itself is too far away to hear anything.</summary>
[Order(150)] // The camera moves first.
public sealed class AudioListenerController : Component
{
    private const float LerpSpeed = 8;
    private const float VerticalOffset = 1.5f;

    private CameraManager _camera = null!;

    public void Construct(CameraManager camera) => _camera = camera;

    protected override void Starting() => Sound.Ears = Transform;

    protected override void LateUpdating()
    {
        var target = _camera.VirtualCamera.Follow;
        if (!target.IsAlive()) return;
        Transform.Position = Vector3.Lerp(Transform.Position, target.Position + Vector3.UnitY * VerticalOffset, Math.Min(Time.Delta * LerpSpeed, 1));
    }
}
