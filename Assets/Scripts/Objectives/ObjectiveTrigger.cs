using System;
using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Core;
using Tarnwick.Levels;

namespace Tarnwick.Objectives;

[Authored]
public record struct UpdateObjectiveProgressRequest(ObjectiveRecord Record, float Progress)
{
    public readonly string Id => Record.Id;
}

/// <summary>Adds progress to objectives when an event of the level calls it, also before their turn has come.</summary>
public sealed class ObjectiveTrigger : Component
{
    private ILogger _logger = null!;
    private LevelManager _levelManager = null!;
    private ObjectiveService _service = null!;
    private CancellationToken _sessionCanceller;

    [Authored] private UpdateObjectiveProgressRequest[] requests = [];

    /// <summary>If true, the object is destroyed when its level starts with all the objectives completed.</summary>
    [Authored] private bool destroyIfCompleted;

    public void Construct(ILogger logger, LevelManager levelManager, ObjectiveService service, CancellationToken sessionCanceller) =>
        (_logger, _levelManager, _service, _sessionCanceller) = (logger, levelManager, service, sessionCanceller);

    [Callable]
    public void Trigger()
    {
        foreach (var request in requests)
        {
            if (_service.Get(request.Id) is not { } objective)
                _logger.Warning($"No objectives found with action: {request.Id}. Please remove this ObjectiveTrigger!", Object);
            else if (objective.Completed) _logger.Error($"Trying to update objective {objective.Id} progress! While it is already completed.", Object);
            else if (!BelongsToAnotherRun(objective)) _service.Update(objective, (int)request.Progress, _sessionCanceller).Forget();
        }
    }

    protected override void Starting()
    {
        if (destroyIfCompleted && Array.TrueForAll(requests, request => _service.Get(request.Id) is { Completed: true })) Object.Destroy();
    }

    // Several runs share one level, and each has its own objectives there.
    private bool BelongsToAnotherRun(ObjectiveEntity objective) =>
        _levelManager.Active?.Entity is ICityLevelEntity run && objective.Collection == run.Id && !run.ObjectiveEntities.Contains(objective);
}
