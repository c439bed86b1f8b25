/*
 * Finishes what is tracked by reporting the progress each objective still lacks, for example 3 at
 * 2 of 5, so entities change only once the server accepts.
 */
using System.Threading;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Objectives;

public sealed class DebugObjectives(ObjectiveTrackerManager trackerManager, ObjectiveService service) : IDebugObjectives
{
    public void CompleteTracked(CancellationToken canceller)
    {
        foreach (var tracked in trackerManager.Tracking.Values) service.Complete(tracked.Entity, canceller).Forget();
    }
}

public sealed partial class ObjectiveInstaller
{
    partial void BindDebugTools() => Container.Bind<IDebugObjectives, DebugObjectives>();
}
