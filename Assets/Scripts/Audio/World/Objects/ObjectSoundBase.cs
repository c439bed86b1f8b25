using Engine;

namespace Tarnwick.Audio;

/// <summary>The sound of an object in a level. It ends when the object is disabled.</summary>
public abstract class ObjectSoundBase : Component
{
    [Authored] protected SoundEventRecord? EventRecord { get; set; }

    private protected WorldVoice Voice { get; private set; } = null!;

    public void Construct(AudioManager audio) => Voice = new WorldVoice(audio.WorldSound, Transform);

    public void Play()
    {
        if (EventRecord is not null) Voice.Play(EventRecord);
    }

    public void Stop() => Voice.Stop();

    protected override void Enabling() => EventRecord?.Preload();

    protected override void Disabling() => Stop();
}
