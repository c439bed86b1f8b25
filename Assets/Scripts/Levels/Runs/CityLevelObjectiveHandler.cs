using System;
using System.Linq;
using Engine;
using Tarnwick.Objectives;

namespace Tarnwick.Levels;

/// <summary>Tracks the open objectives of a run while its level is enabled.</summary>
public sealed class CityLevelObjectiveHandler(ICityLevelEntity run, LevelObjects objects, ObjectiveTrackerManager trackerManager, LevelManager levelManager)
    : IInitialize, IDisposable
{
    public void Initialize()
    {
        levelManager.OnLoaded += OnLevelLoaded;
        levelManager.OnUnload += OnLevelUnload;
        run.OnEnabled += StartTracking;
        run.OnDisabled += StopTracking;
    }

    public void Dispose()
    {
        levelManager.OnLoaded -= OnLevelLoaded;
        levelManager.OnUnload -= OnLevelUnload;
        run.OnEnabled -= StartTracking;
        run.OnDisabled -= StopTracking;
    }

    private void OnLevelLoaded(Level level) => StartTracking();

    private void OnLevelUnload(Level level) => StopTracking();

    private void StartTracking()
    {
        // Enemies spawn while the level loads, and a tracker that finds none of them would complete its objective at once.
        if (levelManager.Active?.Entity != run) return;
        foreach (var objective in run.ObjectiveEntities.Where(objective => !objective.Completed && !Tracked(objective)))
            trackerManager.Start(objective, objects.Objectives.Where(marker => marker.Serves(objective)));
    }

    private void StopTracking()
    {
        foreach (var objective in run.ObjectiveEntities.Where(Tracked)) trackerManager.Stop(objective);
    }

    private bool Tracked(ObjectiveEntity objective) => trackerManager.Tracking.ContainsKey(objective.Id);
}
