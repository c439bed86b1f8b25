using System.Numerics;
using Engine;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Audio;

/// <summary>Lets the trigger volumes of sounds react to the player alone.</summary>
internal static class PlayerDetection
{
    public static bool IsPlayer(Collider other) => other.Get<PlayerPawnMovement>() is not null;

    /// <summary>Makes the sphere a trigger that reaches as far as the record can be heard.</summary>
    public static void Fit(SphereCollider detection, SoundEventRecord record)
    {
        (detection.IsTrigger, detection.Center, detection.Radius) = (true, Vector3.Zero, record.DetectionRange);
        (detection.Include, detection.Exclude) = (LayerMask.None, ~LayerMask.Of("Pawns"));
    }
}
