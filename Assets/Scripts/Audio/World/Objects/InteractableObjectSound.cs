/*
 * Links an interaction's enter and exit events to two authored sounds, which the level's world
 * players play at this object's place.
 */
using Engine;
using Tarnwick.Interactions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Audio;

/// <summary>Plays an object's own sounds when the player enters and leaves its interaction zone.</summary>
public sealed class InteractableObjectSound : Component
{
    private WorldSoundPlayback _worldSound = null!;

    [Authored(Required = true)] private Interaction interaction = null!;
    [Authored] private AudioEvent onEnter = new();
    [Authored] private AudioEvent onExit = new();

    public void Construct(AudioManager audio) => _worldSound = audio.WorldSound;

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        // The handlers read _worldSound when the event fires, so Construct must have run by then,
        // not necessarily before Starting.
        subscriptions.Add(interaction.OnInteractionEnter, () => _worldSound.WorldSoundEvent(onEnter, Transform));
        subscriptions.Add(interaction.OnInteractionExit, () => _worldSound.WorldSoundEvent(onExit, Transform));
    }
}
