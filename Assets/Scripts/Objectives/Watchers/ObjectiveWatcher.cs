using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Players;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Objectives;

[Authored]
public sealed class ObjectiveWatcherEvents
{
    [Authored(Required = true)] public ObjectiveRecord Record { get; set; } = null!;

    /// <summary>Raised when the objective becomes current, and again after each level load until it is claimed.</summary>
    public AuthoredEvent OnStarted { get; set; } = new();

    public AuthoredEvent OnCompleted { get; set; } = new();
    public AuthoredEvent OnClaimed { get; set; } = new();
}

/// <summary>
/// Ties events of a level to objectives. The server remembers which completions and claims it has reacted to, so a reaction that
/// was missed happens when the level next loads, and none happens twice.
/// </summary>
[Order(100)] // It starts after the objects that its events call.
public sealed class ObjectiveWatcher : Component
{
    private ObjectiveWatcherService _watcherService = null!;
    private ObjectiveTrackerManager _trackerManager = null!;
    private ObjectiveService _objectiveService = null!;
    private PlayerPlaceService _place = null!;
    private CancellationToken _sessionCanceller;
    private Dictionary<string, ObjectiveWatcherEvents> _indexedObjectives = [];

    /// <summary>The server must list this id with the same objectives in objective-watchers.json.</summary>
    [Authored(Required = true)] public string Id { get; private set; } = "";

    [Authored] public IReadOnlyList<ObjectiveWatcherEvents> Objectives { get; private set; } = [];

    public ObjectiveWatcherEntity Entity => _watcherService.Get(Id);

    /// <summary>
    /// While the player is on the map or in a run, the level is hidden, and its objects can do nothing. Reactions change the level, also
    /// behind a page or the loading screen: those that want the player's eyes wait for him themselves.
    /// </summary>
    private bool LevelShown => Object.ActiveInHierarchy && _place.Current is not PlayerPlace.Map && _place.Destination is not PlayerPlace.Map;

    public void Construct(
        ObjectiveWatcherService watcherService, ObjectiveTrackerManager trackerManager, ObjectiveService objectiveService, PlayerPlaceService place,
        CancellationToken canceller)
    {
        (_watcherService, _trackerManager, _objectiveService) = (watcherService, trackerManager, objectiveService);
        (_place, _sessionCanceller) = (place, canceller);
    }

    protected override void Starting()
    {
        _indexedObjectives = Objectives.ToDictionary(events => events.Record.Id);
        foreach (var events in Objectives) CatchUp(events);
        foreach (var tracked in _trackerManager.Tracking.Values.ToArray()) OnStarted(tracked);
        var whileAlive = new Subscriptions(this);
        whileAlive.Add(() => _trackerManager.OnStarted += OnStarted, () => _trackerManager.OnStarted -= OnStarted);
        whileAlive.Add(() => _objectiveService.OnCompleted += OnCompleted, () => _objectiveService.OnCompleted -= OnCompleted);
        whileAlive.Add(() => _objectiveService.OnClaimed += OnClaimed, () => _objectiveService.OnClaimed -= OnClaimed);
    }

    private void CatchUp(ObjectiveWatcherEvents events)
    {
        if (_objectiveService.Get(events.Record.Id) is not { } objective) return;
        // What is done isn't tracked any more. But it may have been done early, and the game closed while the line about it was said.
        if (objective is { Completed: true, Claimed: false }) events.OnStarted.Invoke();
        if (!Entity.TryGetEventState(objective, out var fired)) return;
        if (objective.Completed && !fired.Completed) OnCompleted(objective);
        if (objective.Claimed && !fired.Claimed) OnClaimed(objective);
    }

    private void OnStarted(TrackedObjective tracked) => _indexedObjectives.GetValueOrDefault(tracked.Entity.Id)?.OnStarted.Invoke();

    private void OnCompleted(ObjectiveEntity objective)
    {
        if (_indexedObjectives.GetValueOrDefault(objective.Id)?.OnCompleted is not { HasAuthored: true } reaction) return;
        React(reaction, () => _watcherService.Complete(Entity, objective, _sessionCanceller)).Forget();
    }

    private void OnClaimed(ObjectiveEntity objective)
    {
        if (_indexedObjectives.GetValueOrDefault(objective.Id)?.OnClaimed is not { HasAuthored: true } reaction) return;
        React(reaction, () => _watcherService.Claim(Entity, objective, _sessionCanceller)).Forget();
    }

    /// <summary>The server hears only of what has happened. So a reaction that still waits when the game is closed comes at the next start.</summary>
    private async Task React(AuthoredEvent reaction, Func<Task> report)
    {
        if (!LevelShown) await Tasks.WaitUntil(() => LevelShown, Lifetime);
        reaction.Invoke();
        await report();
    }
}
