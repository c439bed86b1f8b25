using Engine;

namespace Tarnwick.Audio;

/// <summary>Triggers its zone when the player enters one of the trigger colliders on this object.</summary>
public sealed class AudioZoneTrigger : Component
{
    [Authored(Required = true)] private AudioZone audioZone = null!;

    protected override void TriggerEntering(Collider other)
    {
        if (PlayerDetection.IsPlayer(other)) audioZone.Trigger();
    }
}
