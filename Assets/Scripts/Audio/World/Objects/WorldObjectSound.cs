using Engine;

namespace Tarnwick.Audio;

/// <summary>A sound that plays while the player is near, such as a fountain. Its sphere must be on the same object.</summary>
public class WorldObjectSound : ObjectSoundBase
{
    [Authored(Required = true)] public SphereCollider Detection { get; private set; } = null!;

    /// <summary>Moves the sound to where the object stands now.</summary>
    public void Track() => Voice.Track();

    protected virtual void OnEnter() => Play();

    protected virtual void OnExit() => Stop();

    protected override void Enabling()
    {
        base.Enabling();
        if (EventRecord is not null) PlayerDetection.Fit(Detection, EventRecord);
    }

    protected sealed override void TriggerEntering(Collider other)
    {
        if (PlayerDetection.IsPlayer(other)) OnEnter();
    }

    protected sealed override void TriggerLeaving(Collider other)
    {
        if (PlayerDetection.IsPlayer(other)) OnExit();
    }
}
