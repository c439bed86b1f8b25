using Engine;
using Tarnwick.Audio;
using Tarnwick.UIManagement.Motions;
using Context = Tarnwick.Audio.AudioStateService.Context;

namespace Tarnwick.Drone;

/// <summary>Plays the drone's flights, and changes the music with them.</summary>
public sealed class DroneAudio : Component
{
    private DroneManager _drone = null!;
    private AudioStateService _audioState = null!;
    private AudioManager _audioManager = null!;

    [Authored(Required = true)] private AudioEvent droneUp = new();
    [Authored(Required = true)] private AudioEvent droneDown = new();
    [Authored(Required = true)] private AudioEvent uiShown = new();

    public void Construct(DroneManager drone, AudioStateService audioState, AudioManager audioManager) =>
        (_drone, _audioState, _audioManager) = (drone, audioState, audioManager);

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _drone.OnStartSequence += OnTakeOff, () => _drone.OnStartSequence -= OnTakeOff);
        subscriptions.Add(() => _drone.OnToggleUI += OnToggleUI, () => _drone.OnToggleUI -= OnToggleUI);
        subscriptions.Add(() => _drone.OnEndSequence += OnLanded, () => _drone.OnEndSequence -= OnLanded);
        subscriptions.Add(() => _audioState.OnContextChange += EndStaleContext, () => _audioState.OnContextChange -= EndStaleContext);
    }

    private void OnTakeOff() => Play(droneUp, Context.Drone);

    private void OnToggleUI(bool shown) => Play(shown ? uiShown : droneDown, shown ? Context.Drone : Context.MainLevel);

    private void OnLanded() => EndStaleContext(_audioState.CurrentContext);

    /// <summary>A cutscene that interrupts the drone returns to the drone's context when it ends, which would leave the street silent.</summary>
    private void EndStaleContext(Context context)
    {
        if (context is Context.Drone && !_drone.Airborne) _audioState.SetContext(Context.MainLevel);
    }

    private void Play(AudioEvent sound, Context context)
    {
        _audioManager.GameSound.UISoundEvent(sound);
        _audioState.SetContext(context);
    }
}
