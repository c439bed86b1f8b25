using System;
using Corvane.Utility;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Plays the sounds of somebody who works in the background and is no pawn.</summary>
public sealed class WorkerAudio : Component
{
    private GameplayPlayback _playback = null!;
    private Action? _unsubscribe;

    public AudioEventContainer Sounds => _playback.Pawns.WorkerSounds;

    public void Construct(AudioManager audio) => _playback = audio.GameSound;

    [CalledByAnimation]
    public void ExecuteAudioEvent(string key) => _playback.PawnSoundEvent(Sounds.EventByKey(key), Transform);

    // The clips that workers share with pawns raise their events on the host.
    protected override void Enabling() => _unsubscribe = Get<AnimatorEvents>() is { } host ? Sounds.Subscribe(host, ExecuteAudioEvent) : null;

    protected override void Disabling() => _unsubscribe?.Invoke();
}
