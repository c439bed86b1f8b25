using System;
using System.Collections.Generic;
using System.Threading;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Objectives;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Watches the game for one objective and reports its progress.</summary>
public interface IObjectiveTracker : IDisposable
{
    /// <summary>Raised when the tracker has found its target and there is work left to do.</summary>
    event Action? OnStarted;

    event Action? OnStopped;

    /// <summary>Raised when the target has a new cost, timer or recipe.</summary>
    event Action? OnTargetChanged;

    TrackedObjective? Tracking { get; }

    /// <summary>Whether the target meets the objective's condition. The objective itself follows when the server has answered.</summary>
    bool Completed { get; }

    /// <summary>What the player has to bring for the next step. It is empty while a job runs, and where nothing has to be brought.</summary>
    IReadOnlyList<ItemContainer> Needs { get; }

    void Start(TrackedObjective objective);

    void Stop();
}

/// <summary>What every tracker needs to report progress.</summary>
public sealed record ObjectiveReporting(ObjectiveService Service, CancellationToken SessionCanceller);

/// <summary>The shared part of the trackers. A tracker finds its target in <see cref="FindTarget"/> and then calls <see cref="Follow"/>.</summary>
public abstract class ObjectiveTracker(ObjectiveReporting reporting) : IObjectiveTracker
{
    public event Action? OnStarted;
    public event Action? OnStopped;
    public event Action? OnTargetChanged;

    public TrackedObjective? Tracking { get; private set; }

    public abstract bool Completed { get; }

    public virtual IReadOnlyList<ItemContainer> Needs => [];

    protected ObjectiveEntity Objective { get; private set; } = null!;

    /// <summary>These handlers are removed when the tracker stops.</summary>
    protected Subscriptions WhileTracking { get; } = new();

    public void Start(TrackedObjective objective)
    {
        (Tracking, Objective) = (objective, objective.Entity);
        FindTarget(objective);
    }

    public void Stop()
    {
        OnStopped.TryInvoke();
        Dispose();
        Tracking = null;
    }

    public void Dispose() => WhileTracking.Clear();

    protected abstract void FindTarget(TrackedObjective objective);

    /// <summary>Completes the objective if its work was done early. Otherwise it runs <paramref name="listen"/> and announces the start.</summary>
    protected void Follow(Action listen)
    {
        if (Completed)
        {
            Complete();
            return;
        }
        listen();
        OnStarted.TryInvoke();
    }

    /// <summary>Takes the arrow off an object whose share of the work is done.</summary>
    protected static void HideMarker(Component target) => target.Object.Get<Objective>()?.Disable();

    protected void TargetChanged() => OnTargetChanged.TryInvoke();

    protected T Requirements<T>() where T : struct, IObjectiveRequirementsPayload =>
        Objective.Requirements as T? ?? throw new InvalidOperationException($"The objective {Objective.Id} lacks its requirements.");

    protected void Add(int amount) => reporting.Service.Update(Objective, amount, reporting.SessionCanceller).Forget();

    protected void SetProgress(int progress)
    {
        var missing = progress - reporting.Service.GetReportedProgress(Objective);
        if (missing != 0) Add(missing);
    }

    /// <summary>Never lowers the progress, so it is safe to repeat after a level load.</summary>
    protected void RaiseTo(int progress) => SetProgress(Math.Max(progress, reporting.Service.GetReportedProgress(Objective)));

    protected void Complete() => reporting.Service.Complete(Objective, reporting.SessionCanceller).Forget();
}
