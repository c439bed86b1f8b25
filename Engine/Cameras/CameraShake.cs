using System;
using System.Numerics;

namespace Engine;

/// <summary>Lets the virtual camera on the same object tremble when it is jolted. Switched off, it keeps still.</summary>
public sealed class CameraShake : Component
{
    private float _strength;
    private float _age;

    /// <summary>Swings in a second.</summary>
    [Authored] public float Frequency { get; set; } = 14;

    /// <summary>Seconds until a jolt has died down.</summary>
    [Authored] public float Duration { get; set; } = 0.35f;

    private float Left => _strength * MathF.Max(1 - _age / Duration, 0);

    /// <summary>Shakes the camera, at first by this many metres. A weaker shake doesn't end a stronger one.</summary>
    public void Jolt(float strength)
    {
        if (Enabled && strength >= Left) (_strength, _age) = (strength, 0);
    }

    /// <summary>To the right and up, as the camera sees it.</summary>
    internal Vector3 Swing(float delta)
    {
        _age += delta;
        var angle = _age * Frequency * MathF.Tau;
        return new Vector3(MathF.Sin(angle * 0.77f), MathF.Sin(angle), 0) * Left;
    }

    protected internal override void Disabling() => _strength = 0;
}
