using System;
using System.Numerics;
using Engine;
using Tarnwick.Objectives.Trackers;

namespace Tarnwick.Objectives.UI;

/// <summary>Writes what the target of the story's current objective needs into the requirement strip.</summary>
public sealed class ObjectiveRequirementDriver(ObjectiveTrackerManager trackerManager, ObjectiveRequirementPanelUI strip) : IInitialize, IDisposable
{
    public void Initialize()
    {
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
        if (tracked is not { Entity.Catalogue: ObjectiveCatalogues.MAIN, Tracker: { } tracker }) return;
        // The tracker ends with its objective, so these handlers need no removal.
        tracker.OnStarted += () => Write(tracker);
        tracker.OnTargetChanged += () => Write(tracker);
    }

    private void OnStopped(TrackedObjective tracked)
    {
        if (tracked.Entity.Catalogue == ObjectiveCatalogues.MAIN) strip.Clear();
    }

    private void Write(IObjectiveTracker tracker)
    {
        // The strip stays as it is for the moment until the server has confirmed the completion.
        if (tracker.Completed) return;
        switch (tracker)
        {
            case BusinessComponentObjectiveTracker { ActiveComponent: { MaxLevelReached: false } component }:
                strip.SetItems(component.UpgradeCost);
                break;
            case BusinessObjectiveTracker { Business.UpgradeTimer: { } timer }:
                strip.SetTimer(timer);
                break;
            case BusinessObjectiveTracker { Business.NextUpgrade: { } upgrade }:
                strip.SetItems(upgrade.Cost);
                break;
            default:
                strip.Clear();
                break;
        }
    }
}
