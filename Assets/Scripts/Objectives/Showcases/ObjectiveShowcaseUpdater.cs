/*
 * Mirrors the tracker manager's entries into the showcase, so that a camera request can find the
 * markers of each tracked objective. It passes on the entries that exist at Initialize and then
 * follows the manager's events until Dispose.
 */
using System;
using System.Linq;
using Engine;

namespace Tarnwick.Objectives;

/// <summary>Tells the showcase which objectives are tracked, and starts it for a marker that asks for that.</summary>
public sealed class ObjectiveShowcaseUpdater(ObjectiveTrackerManager trackerManager, ObjectiveShowcase showcase) : IInitialize, IDisposable
{
    public void Initialize()
    {
        // These objectives started before the subscription below, so no event will report them.
        foreach (var tracked in trackerManager.Tracking.Values) OnStarted(tracked);
        trackerManager.OnStarted += OnStarted;
        trackerManager.OnStopped += OnStopped;
    }

    public void Dispose()
    {
        trackerManager.OnStarted -= OnStarted;
        trackerManager.OnStopped -= OnStopped;
    }

    private void OnStarted(TrackedObjective tracked)
    {
        showcase.AddTargets(tracked.Entity, tracked.Components);
        // Takes the first marker that has both settings. A completed objective still gets its
        // targets listed, but doesn't move the camera.
        var target = tracked.Components.FirstOrDefault(marker => marker.ForceOnObjectiveChange && marker.Options.HasFlag(ObjectiveOptions.CameraTarget));
        if (target is not null && !tracked.Entity.Completed) showcase.ActivateForced(new ObjectiveShowcaseRequest(tracked.Entity, target));
    }

    private void OnStopped(TrackedObjective tracked) => showcase.RemoveTargets(tracked.Entity);
}
