/*
 * Turns two game events, the tracker's start and the service's claim, into analytics. Each handler
 * drops what it must not report, then sends the objective event followed by the level event.
 * Nothing is heard before Initialize subscribes, and Dispose removes the same two handlers.
 */
using System;
using Engine;
using Tarnwick.Analytics.AnalyticsEventContexts;
using Tarnwick.Analytics.AnalyticsEventContexts.Levels;
using Tarnwick.Objectives;
using Tarnwick.Players;

namespace Tarnwick.Analytics;

/// <summary>Reports the start and the claim of each objective of the main story, both as an objective and as a level.</summary>
public sealed class ObjectiveAnalytics(
    IAnalytics analytics, ObjectiveTrackerManager trackerManager, ObjectiveService service, ObjectiveMainCatalogueIndexService mainCatalogueIndexService,
    PlayerSpawner playerSpawner) : IInitialize, IDisposable
{
    public void Initialize()
    {
        trackerManager.OnStarted += OnTrackingStarted;
        service.OnClaimed += OnObjectiveClaimed;
    }

    public void Dispose()
    {
        trackerManager.OnStarted -= OnTrackingStarted;
        service.OnClaimed -= OnObjectiveClaimed;
    }

    private void OnTrackingStarted(TrackedObjective tracked)
    {
        var objective = tracked.Entity;
        // The objective event reads the tool level from the player's pawn, so without a spawned
        // player both events are dropped, not sent later.
        if (objective.Catalogue != ObjectiveCatalogues.MAIN || !playerSpawner.Spawned) return;
        analytics.Send(new ObjectiveStartedAnalyticsEventContext(objective.Id, playerSpawner.Player.Pawn));
        analytics.Send(new LevelStartedAnalyticsEventContext(mainCatalogueIndexService.GetIndex(objective), objective.Id));
    }

    private void OnObjectiveClaimed(ObjectiveEntity objective)
    {
        if (objective.Catalogue != ObjectiveCatalogues.MAIN || !playerSpawner.Spawned) return;
        analytics.Send(new ObjectiveCompletedAnalyticsEventContext(objective.Id, playerSpawner.Player.Pawn));
        // The index goes with the ID because PlexoraAnalytics passes both to its level call, while
        // the objective event carries only the ID and the tool level.
        analytics.Send(new LevelCompletedAnalyticsEventContext(mainCatalogueIndexService.GetIndex(objective), objective.Id));
    }
}
