/*
 * Turns the repository's callback into a task that can be awaited, and marks the event on the
 * watcher's entity once the server has accepted it. Complete and Claim differ only in the two
 * actions that they hand to Report.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Tarnwick.Objectives;

/// <summary>Stores on the server that a watcher has reacted. The results say whether the server accepted that.</summary>
public sealed class ObjectiveWatcherService(ObjectiveWatcherRepository repository)
{
    public ObjectiveWatcherEntity Get(string id) => repository.Get(id);

    public Task<bool?> Complete(ObjectiveWatcherEntity watcher, ObjectiveEntity objective, CancellationToken canceller) =>
        Report(onResponse => repository.Complete(watcher, objective, onResponse), () => watcher.Complete(objective), canceller);

    public Task<bool?> Claim(ObjectiveWatcherEntity watcher, ObjectiveEntity objective, CancellationToken canceller) =>
        Report(onResponse => repository.Claim(watcher, objective, onResponse), () => watcher.Claim(objective), canceller);

    private static async Task<bool?> Report(Action<Action<bool>> send, Action apply, CancellationToken canceller)
    {
        // Null means that no answer has come yet, which is what the wait below checks.
        bool? result = null;
        send(accepted => result = accepted);
        await Tasks.WaitUntil(() => result is not null, canceller);
        // After a refusal the entity stays unmarked, so the watcher's catch-up at a later level
        // load reacts again.
        if (result is true) apply();
        return result;
    }
}
