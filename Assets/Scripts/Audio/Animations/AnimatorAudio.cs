/*
 * Registers its entries with the animator's events while enabled, and lets the sound objects
 * follow the prop on each update if tracking is on. Construct must run before the first enabling,
 * because each entry then builds its voice from _playback and keeps it.
 */
using Corvane.Utility;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Gives an animated prop its sounds: animation events play some, and others follow the prop as it moves.</summary>
public class AnimatorAudio : Component
{
    private WorldSoundPlayback _playback = null!;

    [Authored(Required = true)] private AnimatorEvents animatorEvents = null!;
    [Authored] private WorldObjectSound[] soundObjects = [];
    [Authored] private bool trackingEnabled;
    [Authored(Inner = true)] private BetterAnimationEvent[] executeThese = [];

    public void Construct(AudioManager audio) => _playback = audio.WorldSound;

    protected override void Enabling()
    {
        foreach (var entry in executeThese) entry.CreateEvent(animatorEvents, _playback);
    }

    protected override void Disabling()
    {
        // Undoes CreateEvent, so that enabling again doesn't leave a callback registered twice.
        foreach (var entry in executeThese) entry.Clear(animatorEvents);
    }

    protected override void Updating()
    {
        // Stops only the following of sound objects. Sounds of animation events play either way.
        if (!trackingEnabled) return;
        foreach (var sound in soundObjects) sound.Track();
    }
}
