using Engine;

namespace Tarnwick.Audio;

/// <summary>A sound that authored events start and stop.</summary>
public sealed class SimpleObjectSound : ObjectSoundBase
{
    /// <summary>Nothing plays if the listener is too far away to hear it.</summary>
    [Callable]
    public void Play(SoundEventRecord record)
    {
        if (!Sound.InAudibleRange(Transform.Position, record)) return;
        EventRecord = record;
        Play();
    }

    [Callable]
    public void PlayAssigned() => Play();

    [Callable]
    public void StopSound() => Stop();
}
