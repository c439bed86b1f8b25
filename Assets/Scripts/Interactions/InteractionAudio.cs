/*
 * Ties two sounds to the zone's enter and exit events. Those fire for the first interactor in and
 * the last one out, so a second one who joins or leaves an occupied zone makes no sound.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions;

/// <summary>Plays a sound when a zone becomes occupied, and another when it is empty again.</summary>
public sealed class InteractionAudio : Component
{
    private AudioManager _audioManager = null!;

    [Authored(Required = true)] private Interaction interaction = null!;

    public void Construct(AudioManager audioManager) => _audioManager = audioManager;

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(interaction.OnInteractionEnter, () => _audioManager.GameSound.UI.Interaction(Sounds.InteractionsFeedback.OnEnter));
        subscriptions.Add(interaction.OnInteractionExit, () => _audioManager.GameSound.UI.Interaction(Sounds.InteractionsFeedback.OnExit));
    }
}
