/*
 * Gives a sound to the start, completion and claim of a job, and to the player's coming and going
 * at the station. Enabling makes the subscriptions and Disabling clears them, so a disabled
 * component stays silent and an enabled one plays each sound once.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions.Stations;

/// <summary>The sounds of a station. Its buttons play their own refusals.</summary>
public sealed class StationAudio : Component
{
    private Station _station = null!;
    private UISoundController _sound = null!;
    private Subscriptions? _whileEnabled;

    public void Construct(Station station, UISoundController sound) => (_station, _sound) = (station, sound);

    protected override void Enabling()
    {
        // Created at the first enabling and reused after that, since Disabling empties it but
        // keeps the object.
        _whileEnabled ??= new Subscriptions(this);
        _whileEnabled.Add(_station.OnStarted, () => _sound.Interaction(Sounds.InteractionsFeedback.OnActionStart));
        _whileEnabled.Add(_station.OnCompleted, () => _sound.Interaction(Sounds.InteractionsFeedback.OnActionComplete));
        _whileEnabled.Add(_station.OnClaimed, () => _sound.Interaction(Sounds.InteractionsFeedback.OnClaim));
        _whileEnabled.Add(_station.Interaction.OnInteractionEnter, () => PlayIfIdle(Sounds.InteractionsFeedback.OnEnterStation));
        _whileEnabled.Add(_station.Interaction.OnInteractionExit, () => PlayIfIdle(Sounds.InteractionsFeedback.OnExitStation));
    }

    protected override void Disabling() => _whileEnabled?.Clear();

    private void PlayIfIdle(Sounds.InteractionsFeedback key)
    {
        // InProgress lasts until the claim, so a finished job that still waits also silences the
        // enter and exit sounds.
        if (!_station.Entity.InProgress) _sound.Interaction(key);
    }
}
