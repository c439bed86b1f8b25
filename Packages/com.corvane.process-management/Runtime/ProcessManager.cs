using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Corvane.ProcessManagement;

/// <summary>
/// Runs named pieces of work, one at a time under each handle: a new run stops the one before it.
/// However a run ends, its stop callback comes first; the completion callback follows only when the run ended by itself.
/// The game uses <c>Tarnwick.Core.ProcessManager</c>, which derives from this class.
/// </summary>
[YieldsShortName]
public class ProcessManager : Component
{
    private readonly Lock _lock = new();
    private readonly Dictionary<ProcessHandle, Process> _processes = [];

    /// <summary>Where the callbacks of work on other threads run.</summary>
    public static TaskScheduler MainThreadScheduler => MainThread.Scheduler;

    /// <summary>The routine's first step runs inside this call.</summary>
    public void Run(ProcessHandle handle, IEnumerator routine, Action? onComplete = null, Action? onStop = null) =>
        Run(handle, [routine], onComplete, onStop);

    /// <summary>Steps all routines side by side; the run completes when the last has ended.</summary>
    public void Run(ProcessHandle handle, IEnumerator[] routines, Action? onComplete = null, Action? onStop = null)
    {
        if (routines is not { Length: > 0 })
            throw new ArgumentException($"Run method must be called with at least one {nameof(IEnumerator)}", nameof(routines));
        Start(handle, onComplete is null ? null : _ => onComplete(), onStop, process => process.Step(routines));
    }

    /// <summary>Runs the action on another thread. It should end soon after its token is cancelled: stopping waits for it.</summary>
    public void Run(ProcessHandle handle, Action<CancellationToken> action, Action? onComplete = null, Action? onStop = null) =>
        Start(handle, onComplete is null ? null : _ => onComplete(), onStop, process => process.Work("action", token =>
        {
            action(token);
            return null;
        }));

    /// <inheritdoc cref="Run(ProcessHandle, Action{CancellationToken}, Action?, Action?)"/>
    public void Run(ProcessHandle handle, Action action, Action? onComplete = null, Action? onStop = null) =>
        Run(handle, _ => action(), onComplete, onStop);

    /// <summary>Runs the function on another thread and hands over its result.</summary>
    public void Run<TResult>(
        ProcessHandle handle, Func<CancellationToken, TResult> function, Action<TResult> onComplete, Action? onStop = null) =>
        Start(handle, result => onComplete((TResult)result!), onStop, process => process.Work("function", token => function(token)));

    /// <inheritdoc cref="Run{TResult}(ProcessHandle, Func{CancellationToken, TResult}, Action{TResult}, Action?)"/>
    public void Run<TResult>(ProcessHandle handle, Func<TResult> function, Action<TResult> onComplete, Action? onStop = null) =>
        Run(handle, _ => function(), onComplete, onStop);

    public void Kill(ProcessHandle handle) => Find(handle)?.Kill();

    public void KillAll()
    {
        foreach (var process in Snapshot()) process.Kill();
    }

    public bool Contains(ProcessHandle handle) => Find(handle) is not null;

    public bool Running(ProcessHandle handle) => Find(handle) is { Running: true };

    /// <summary>Takes a process out of the table, unless its handle has a newer one by now.</summary>
    internal void Release(Process process)
    {
        lock (_lock)
        {
            if (_processes.GetValueOrDefault(process.Handle) == process) _processes.Remove(process.Handle);
        }
    }

    protected override void Disabling() => KillAll();

    private void Start(ProcessHandle handle, Action<object?>? onComplete, Action? onStop, Action<Process> start)
    {
        if (handle is null) throw new ArgumentNullException(nameof(handle), "Provide a valid handle to get its process");
        // Stopped before the new run takes the handle, which so replaces what the stop callback starts, too.
        Find(handle)?.Stop();
        var process = new Process(this, handle, onComplete, onStop);
        Process? previous;
        lock (_lock)
        {
            _processes.TryGetValue(handle, out previous);
            _processes[handle] = process;
        }
        // A run that starts itself again at every stop keeps the handle.
        previous?.Stop();
        if (Find(handle) == process) start(process);
    }

    private Process? Find(ProcessHandle handle)
    {
        lock (_lock) return _processes.GetValueOrDefault(handle);
    }

    private Process[] Snapshot()
    {
        lock (_lock) return _processes.Values.ToArray();
    }
}
