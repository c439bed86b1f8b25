/*
 * Loading a level looks up the first unclaimed main objective and starts its tracker, and a claim
 * runs the same lookup again. The entity held in between carries this handler's subscription, so
 * it must be released before another takes its place.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Levels;

namespace Tarnwick.Objectives;

/// <summary>Tracks the story's current objective while the player is in a chapter's level, and moves on at each claim.</summary>
public sealed class ChapterObjectiveHandler(LevelManager levelManager, ObjectiveService service, ObjectiveTrackerManager trackerManager)
    : IInitialize, IDisposable
{
    private ObjectiveEntity? _current;

    public void Initialize()
    {
        levelManager.OnLoaded += TrackCurrent;
        levelManager.OnUnload += Release;
    }

    public void Dispose()
    {
        levelManager.OnLoaded -= TrackCurrent;
        levelManager.OnUnload -= Release;
    }

    private void TrackCurrent(Level level)
    {
        Release(level);
        // In a city, or with no objective left, the field stays null and nothing is tracked.
        if (level.Entity is ICityLevelEntity || !service.TryGetCurrent(level.Entity.Id, ObjectiveCatalogues.MAIN, out _current)) return;
        _current.OnClaimed += OnClaimed;
        // A completed objective gets no tracker but stays current, since its claim is what leads
        // to the next.
        if (!_current.Completed) trackerManager.Start(_current, level.Objects.Objectives.Where(marker => marker.Serves(_current)));
    }

    private void Release(Level level)
    {
        if (_current is null) return;
        if (trackerManager.Tracking.ContainsKey(_current.Id)) trackerManager.Stop(_current);
        _current.OnClaimed -= OnClaimed;
        _current = null;
    }

    private void OnClaimed(ObjectiveEntity objective) => TrackCurrent(levelManager.Active!);
}
