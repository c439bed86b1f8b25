/*
 * Points the drone's camera at a lesson's building, either on enabling or when a drone transition
 * ends.
 */
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Drone.UI;

/// <summary>Flies the drone to the building at which a lesson points, since a narrow window shows only a part of the street.</summary>
public sealed class DroneLessonView : Component
{
    private DroneManager _drone = null!;
    private TouchCameraControls _controls = null!;
    private Subscriptions? _whileEnabled;

    [Authored(Required = true)] private TutorialStepUI pointer = null!;
    [Authored(Required = true)] private Transform building = null!;

    public void Construct(DroneManager drone, TouchCameraControls controls) => (_drone, _controls) = (drone, controls);

    protected override void Enabling()
    {
        _whileEnabled ??= new Subscriptions(this);
        _whileEnabled.Add(() => _drone.OnTransitionEnded += ShowBuilding, () => _drone.OnTransitionEnded -= ShowBuilding);
        // During a transition the subscription above does the work when it ends. Otherwise no such
        // event may be coming, so the building is shown at once.
        if (!_drone.Toggling) ShowBuilding();
    }

    protected override void Disabling() => _whileEnabled?.Clear();

    private void ShowBuilding()
    {
        // Both conditions are read at the moment of showing, because the drone or the lesson may
        // have changed since this was enabled.
        if (_drone.Active && pointer.Live) _controls.Showcase(new TouchCameraControls.ShowcaseRequest(building.Position));
    }
}
