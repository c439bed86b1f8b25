using System;
using Corvane.Utility;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Plays the sounds of somebody at work, be it a pawn or a bystander.</summary>
public sealed class WorkerAudio : Component
{
    private GameplayPlayback? _playback;
    private Action? _unsubscribe;

    public AudioEventContainer Sounds => _playback!.Pawns.WorkerSounds;

    public void Construct(AudioManager audio) => _playback = audio.GameSound;

    [CalledByAnimation]
    public void ExecuteAudioEvent(string key)
    {
        var sound = Sounds.EventByKey(key);
        // Workers never pause. Those out of earshot would take the audio players of the pawns nearby.
        if (sound.EventRecords is [var first, ..] && Sound.InAudibleRange(Transform.Position, first)) _playback!.PawnSoundEvent(sound, Transform);
    }

    // The clips that workers share with pawns raise their events on the host. The gallery shows people without any services, who stay silent.
    protected override void Enabling() =>
        _unsubscribe = _playback is not null && Get<AnimatorEvents>() is { } host ? Sounds.Subscribe(host, ExecuteAudioEvent) : null;

    protected override void Disabling() => _unsubscribe?.Invoke();
}
