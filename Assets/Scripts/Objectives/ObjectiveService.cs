using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility.Extensions;
using IObjectiveTimeProvider = Corvane.Objectives.IObjectiveTimeProvider;

namespace Tarnwick.Objectives;

/// <summary>
/// The one way to change an objective. A change reaches the entity after the server has accepted it. A cancelled token only ends
/// the caller's wait: the report is still sent and applied.
/// </summary>
public sealed class ObjectiveService(ObjectiveRepository repository, IObjectiveTimeProvider timeProvider)
{
    // An objective has at most one report on its way. Its entry is the amount of that report plus all that was reported since.
    private readonly Dictionary<ObjectiveEntity, int> _updateBuffer = [];

    // The amounts of reports that failed. They go out with the objective's next report.
    private readonly Dictionary<ObjectiveEntity, int> _unsent = [];

    public event Action<ObjectiveEntity>? OnUpdated;
    public event Action<ObjectiveEntity>? OnCompleted;
    public event Action<ObjectiveEntity>? OnClaimed;

    public ObjectiveEntity? Get(string id) => repository.Get(id);

    public bool TryGetCurrent(string collectionId, string catalogueId, [NotNullWhen(true)] out ObjectiveEntity? current) =>
        repository.TryGetCurrent(collectionId, catalogueId, out current);

    /// <summary>The progress that the objective will have once all its reports are accepted.</summary>
    public int GetReportedProgress(ObjectiveEntity objective) =>
        objective.Progress + _updateBuffer.GetValueOrDefault(objective) + _unsent.GetValueOrDefault(objective);

    /// <summary>Adds an amount. The result says whether the server accepted it, and is null when it joined a report that is on its way.</summary>
    public async Task<bool?> Update(ObjectiveEntity objective, int progress, CancellationToken canceller)
    {
        if (_unsent.Remove(objective, out var unsent)) progress += unsent;
        if (!_updateBuffer.TryAdd(objective, progress))
        {
            _updateBuffer[objective] += progress;
            return null;
        }
        bool? result = null;
        repository.Update(objective, progress, accepted =>
        {
            result = accepted;
            if (accepted) Apply(objective, progress);
            else if (_updateBuffer.Remove(objective, out var amount)) _unsent[objective] = amount;
        });
        await Tasks.WaitUntil(() => result is not null, canceller);
        return result;
    }

    public Task<bool?> SetProgress(ObjectiveEntity objective, int progress, CancellationToken canceller) =>
        Update(objective, progress - GetReportedProgress(objective), canceller);

    public Task Complete(ObjectiveEntity objective, CancellationToken canceller) => SetProgress(objective, objective.MaxProgress, canceller);

    /// <summary>Afterwards the objective's <c>Claimed</c> tells whether it worked.</summary>
    public Task Claim(ObjectiveEntity objective, CancellationToken canceller)
    {
        var answered = false;
        repository.Claim(objective, accepted =>
        {
            answered = true;
            if (!accepted || objective.Claimed) return;
            objective.Claim(timeProvider.Now);
            OnClaimed.TryInvoke(objective);
        });
        return Tasks.WaitUntil(() => answered, canceller);
    }

    private void Apply(ObjectiveEntity objective, int progress)
    {
        _updateBuffer[objective] -= progress;
        objective.Update(progress);
        OnUpdated.TryInvoke(objective);
        if (!objective.Completed && objective.Progress == objective.MaxProgress)
        {
            objective.Complete(timeProvider.Now);
            OnCompleted.TryInvoke(objective);
        }
        _updateBuffer.Remove(objective, out var rest);
        var room = objective.MaxProgress - objective.Progress;
        if (rest != 0 && room > 0) Update(objective, Math.Min(rest, room), CancellationToken.None).Forget();
    }
}
