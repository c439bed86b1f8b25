/*
 * Plays the sounds of a building site while this component is enabled. Enabling ties handlers to
 * the entity's filling, the site's stages and the interaction's enter and exit; Disabling drops
 * them together. Construct has to come first, since Enabling reads the construction's Entity and
 * Interaction.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions.Constructions;

/// <summary>The sounds of a building site. Its buttons play their own refusals.</summary>
public class ConstructionAudio : Component
{
    private Construction _construction = null!;
    private Subscriptions? _whileEnabled;

    protected UISoundController Sound { get; private set; } = null!;

    public void Construct(Construction construction, UISoundController sound) => (_construction, Sound) = (construction, sound);

    protected virtual void OnStageCompleted() => Sound.Interaction(Sounds.InteractionsFeedback.OnClaim);

    protected override void Enabling()
    {
        var (entity, zone) = (_construction.Entity, _construction.Interaction);
        // Created once and then reused: Disabling empties it and the next Enabling fills it again,
        // so sounds don't double when the site is switched off and on.
        _whileEnabled ??= new Subscriptions(this);
        _whileEnabled.Add(() => entity.OnRequirementFill += OnFill, () => entity.OnRequirementFill -= OnFill);
        _whileEnabled.Add(() => entity.OnRequirementFilled += OnFilled, () => entity.OnRequirementFilled -= OnFilled);
        // Construction raises this when the entity starts its stage, not for each delivery.
        _whileEnabled.Add(_construction.OnStageFilled, () => Sound.Interaction(Sounds.InteractionsFeedback.OnFillLast));
        // The method is virtual, so at a car's site this runs the override.
        _whileEnabled.Add(_construction.OnStageCompleted, OnStageCompleted);
        _whileEnabled.Add(zone.OnInteractionEnter, () => PlayIfUnfinished(Sounds.InteractionsFeedback.OnEnterStation));
        _whileEnabled.Add(zone.OnInteractionExit, () => PlayIfUnfinished(Sounds.InteractionsFeedback.OnExitStation));
    }

    protected override void Disabling() => _whileEnabled?.Clear();

    private void OnFill(int requirement) => Sound.Input(Sounds.InputFeedback.Slider);

    private void OnFilled(int requirement) => Sound.Interaction(Sounds.InteractionsFeedback.OnFillAny);

    private void PlayIfUnfinished(Sounds.InteractionsFeedback key)
    {
        // Read when the event comes, not when it is subscribed. The site switches its interaction
        // off once it is constructed, and an exit raised by that stays silent.
        if (!_construction.Entity.Constructed) Sound.Interaction(key);
    }
}

/// <summary>The sounds of a site where a car is rebuilt.</summary>
public sealed class CarConstructionAudio : ConstructionAudio
{
    protected override void OnStageCompleted()
    {
        // Keeps the common claim sound, to which the car's own is added.
        base.OnStageCompleted();
        Sound.Game(Sounds.GameFeedback.CarStageUpgrade);
    }
}
