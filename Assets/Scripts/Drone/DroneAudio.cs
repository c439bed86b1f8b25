/*
 * Turns two of the drone manager's events into sounds. The take-off sound starts when the camera
 * leaves the player, not when the button is pressed, and the other event's flag picks between two
 * sounds. Construct has to run before Starting, which binds to the manager.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Drone;

/// <summary>Plays the drone's flights.</summary>
public sealed class DroneAudio : Component
{
    private DroneManager _drone = null!;
    private AudioManager _audioManager = null!;

    [Authored(Required = true)] private AudioEvent droneUp = new();
    [Authored(Required = true)] private AudioEvent droneDown = new();
    [Authored(Required = true)] private AudioEvent uiShown = new();

    public void Construct(DroneManager drone, AudioManager audioManager) => (_drone, _audioManager) = (drone, audioManager);

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _drone.OnStartSequence += OnTakeOff, () => _drone.OnStartSequence -= OnTakeOff);
        subscriptions.Add(() => _drone.OnToggleUI += OnToggleUI, () => _drone.OnToggleUI -= OnToggleUI);
    }

    private void OnTakeOff() => _audioManager.GameSound.UISoundEvent(droneUp);

    /// <summary>
    /// Only Close raises false, after its delay; a Cancel before then kills that call, and
    /// droneDown stays silent.
    /// </summary>
    private void OnToggleUI(bool shown) => _audioManager.GameSound.UISoundEvent(shown ? uiShown : droneDown);
}
