/*
 * Carries out one run for ProcessManager, either as routines that the manager steps or as a
 * function on a pool thread. The manager registers it first and then calls Step or Work, which
 * moves it from Waiting to Running. Each ending goes through Stop, which halts the work and calls
 * onStop. Kill then only releases the handle, while Complete also calls onComplete. A function's
 * end comes back through the main thread scheduler to Finish, which picks one of the two.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Corvane.ProcessManagement;

/// <summary>One run of the work under a handle.</summary>
internal sealed class Process(ProcessManager manager, ProcessHandle handle, Action<object?>? onComplete, Action? onStop)
{
    private enum Phase
    {
        Waiting,
        Running,
        Ended,
    }

    private readonly List<Routine> _routines = [];
    private Phase _phase;
    private int _remaining;
    /// <summary>
    /// Typed as a plain Task because Task&lt;TResult&gt; rejects the SuppressThrowing option that
    /// StopTask uses.
    /// </summary>
    private Task? _task;
    private CancellationTokenSource? _cancellation;
    private string _kind = "";

    public ProcessHandle Handle => handle;

    public bool Running => _phase == Phase.Running;

    public void Step(IEnumerator[] routines)
    {
        _phase = Phase.Running;
        // Counts all routines before the first one starts: if the first of two ends in its first
        // step, 1 is left and the run goes on.
        _remaining = routines.Length;
        foreach (var routine in routines)
        {
            Start(Watch(routine));
            if (_phase == Phase.Ended) return;
        }
        // Behind the others, so that it sees their end in the same frame. An inactive manager steps none of them.
        if (_remaining == 0 || _routines.Count > 0) Start(CompleteAfterAll());
        else Kill();
    }

    public void Work(string kind, Func<CancellationToken, object?> body)
    {
        _phase = Phase.Running;
        _kind = kind;
        _cancellation = new CancellationTokenSource();
        var token = _cancellation.Token;
        var task = Task.Run(() => body(token), token);
        _task = task;
        task.ContinueWith(
            Finish, CancellationToken.None, TaskContinuationOptions.None, ProcessManager.MainThreadScheduler);
    }

    public void Kill()
    {
        if (!Running) return;
        Stop();
        manager.Release(this);
    }

    /// <summary>
    /// Also ends a run that is still Waiting, which Kill ignores.
    /// </summary>
    public void Stop()
    {
        if (_phase == Phase.Ended) return;
        // Set before the callback, so that a Stop or Kill from inside onStop returns at once and
        // onStop runs only once.
        _phase = Phase.Ended;
        foreach (var routine in _routines) manager.StopRoutine(routine);
        _routines.Clear();
        StopTask();
        if (onStop is not null) Guard("-> OnStop", onStop);
    }

    private void Complete(object? result)
    {
        Stop();
        // Released before the callback, so that onComplete finds the handle free, unless onStop
        // has started a newer run under it.
        manager.Release(this);
        if (onComplete is not null) Guard("-> OnComplete", () => onComplete(result));
    }

    private void Start(IEnumerator steps)
    {
        if (manager.StartRoutine(steps) is not { } routine) return;
        // The first step has run already, and may have ended this run.
        if (_phase == Phase.Ended) manager.StopRoutine(routine);
        else _routines.Add(routine);
    }

    private IEnumerator CompleteAfterAll()
    {
        while (_remaining > 0) yield return null;
        Complete(null);
    }

    private IEnumerator Watch(IEnumerator routine)
    {
        var steps = new Stack<IEnumerator>([routine]);
        while (TryAdvance(steps, out var wait)) yield return wait;
        _remaining--;
    }

    /// <summary>
    /// Steps a routine and those that it waits for in turn: none can fail unseen and leave the run without an end.
    /// False once the routine has ended or failed.
    /// </summary>
    private bool TryAdvance(Stack<IEnumerator> steps, out object? wait)
    {
        wait = null;
        try
        {
            // A routine that is yielded gets pushed and stepped at once, within this call; when it
            // ends, the one that waited for it goes on here too.
            while (steps.TryPeek(out var current))
            {
                var more = current.MoveNext();
                if (_phase == Phase.Ended) return false;
                if (!more) steps.Pop();
                else if (current.Current is IEnumerator inner) steps.Push(inner);
                else
                {
                    wait = current.Current;
                    return true;
                }
            }
        }
        catch (Exception failure)
        {
            // Gives up the whole stack, but the routine counts as ended and the run can still
            // complete. A function that fails is killed instead, without onComplete.
            Report("coroutine", failure);
        }
        return false;
    }

    private void Finish(Task<object?> task)
    {
        if (_phase == Phase.Ended) return;
        if (task.IsFaulted) Kill();
        else Complete(task.IsCompletedSuccessfully ? task.Result : null);
    }

    private void StopTask()
    {
        if (_task is null) return;
        _cancellation!.Cancel();
        // Blocks the caller until the work has ended, without throwing its failures, which are
        // reported below. When called from Finish, the task is over already and nothing waits.
        _task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
        foreach (var failure in _task.Exception?.InnerExceptions ?? []) Report(_kind, failure);
        _cancellation.Dispose();
    }

    private void Guard(string where, Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception failure)
        {
            Report(where, failure);
        }
    }

    private void Report(string where, Exception failure) =>
        Log.Error($"[P] {handle} {where} threw an exception: {failure}");
}
