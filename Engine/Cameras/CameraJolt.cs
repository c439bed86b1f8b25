using System.Numerics;

namespace Engine;

/// <summary>Jolts the live camera each time it is switched on, the less the farther away that is from what the camera looks at. Put it on an effect.</summary>
public sealed class CameraJolt : Component
{
    /// <summary>In metres.</summary>
    [Authored] public float Strength { get; set; } = 0.1f;

    /// <summary>From how many metres on nothing is felt.</summary>
    [Authored] public float Reach { get; set; } = 10;

    protected internal override void Enabling()
    {
        if (VirtualCamera.Live is not { } live || live.Get<CameraShake>() is not { } shake) return;
        var seen = live.LookAt.IsAlive() ? live.LookAt : live.Transform;
        var away = Vector3.Distance(Transform.Position, seen.Position);
        if (away < Reach) shake.Jolt(Strength * (1 - away / Reach));
    }
}
