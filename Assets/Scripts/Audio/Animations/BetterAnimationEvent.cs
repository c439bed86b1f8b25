using Corvane.Utility;
using Engine;

namespace Tarnwick.Audio;

/// <summary>What one animation event of a prop does: it plays a sound, then calls its listeners.</summary>
public sealed class BetterAnimationEvent
{
    private WorldVoice? _voice;

    [Authored(Required = true)] private string eventKey = "";
    [Authored] private SoundEventRecord? sound;

    /// <summary>Where the sound plays. With a place, it only plays if the listener is within its range.</summary>
    [Authored] private Transform? at;

    [Authored] private AuthoredEvent listeners = new();

    public void CreateEvent(AnimatorEvents host, WorldSoundPlayback playback)
    {
        _voice ??= new WorldVoice(playback, at);
        sound?.Preload();
        host.Add(eventKey, Execute);
    }

    /// <summary>The callbacks that others have under the same name stay.</summary>
    public void Clear(AnimatorEvents host)
    {
        _voice?.Stop();
        host.Remove(eventKey, Execute);
    }

    private void Execute()
    {
        if (sound is not null && (at is null || Sound.InAudibleRange(at.Position, sound))) _voice?.Play(sound);
        listeners.Invoke();
    }
}
