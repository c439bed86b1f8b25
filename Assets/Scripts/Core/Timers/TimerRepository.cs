using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell.Timers;
using Corvane.Utility;
using Engine;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Utility.Extensions;
using ServerRequest = Tarnwick.Server.Timers.Payloads.Requests.StartTimerRequest;

namespace Tarnwick.Core.Timers;

/// <summary>
/// Gives every server timer a countdown of its own. It only adds: whoever changes a timer on the server also moves or
/// ends its countdown.
/// </summary>
public sealed class TimerRepository(TimerSystem system, Supervisor supervisor) : IInitialize, IDisposable
{
    // Countdowns end a little late, so that the server agrees when the client says that time is up.
    private static readonly TimeSpan Margin = TimeSpan.FromSeconds(2);

    public event Action? OnUpdated;

    public void Initialize()
    {
        Mirror(system.Timers);
        system.OnUpdated += Mirror;
    }

    public void Dispose() => system.OnUpdated -= Mirror;

    /// <summary>The server knows the timer, and it still runs.</summary>
    public bool Skippable(string timerId) => system.Timers.TryGetValue(timerId, out var timer) && timer.CompletedAt == 0;

    /// <summary>The countdown, made now when the server knows the timer and nobody has asked before.</summary>
    public Timer? Get(TimerId id)
    {
        if (supervisor.Get(id) is { } known) return known;
        if (!system.Timers.TryGetValue(id.Value, out var payload) || payload == default) return null;
        var end = payload.CompletedAt != 0 ? payload.CompletedAt : payload.CompleteAt;
        var timer = new Timer(id, payload.StartedAt.FromUnixTimestamp(), end.FromUnixTimestamp());
        supervisor.Add(timer);
        return timer;
    }

    /// <summary>Drops the timer of a job that was claimed, so that the next job under the same id gets a new countdown.</summary>
    public void Remove(TimerId id)
    {
        system.Remove(id.Value);
        if (supervisor.Get(id) is { } timer) supervisor.Dispose(timer);
    }

    public Task StartAsync(StartTimerRequest request, CancellationToken canceller) =>
        system.StartAsync(new ServerRequest { Id = request.Id, System = request.System, Duration = request.Duration }, canceller);

    public Task SkipAsync(string timerId, CancellationToken canceller) =>
        system.SkipAsync(new UpdateTimerRequest { Id = timerId }, canceller);

    public Task CompleteAsync(string timerId, CancellationToken canceller) =>
        system.CompleteAsync(new UpdateTimerRequest { Id = timerId }, canceller);

    public Task DisposeAsync(string timerId, CancellationToken canceller) =>
        system.DisposeAsync(new UpdateTimerRequest { Id = timerId }, canceller);

    public Task RefreshAsync(CancellationToken canceller) => system.RefreshAsync(canceller);

    private void Mirror(IReadOnlyDictionary<string, TimerPayload> timers)
    {
        foreach (var (id, payload) in timers)
        {
            if (supervisor.TryGet(id, out _)) continue;
            var (start, end) = (payload.StartedAt.FromUnixTimestamp(), payload.CompleteAt.FromUnixTimestamp() + Margin);
            supervisor.Add(new Timer(new TimerId(id), start, end) { Margin = Margin });
        }
        OnUpdated.TryInvoke();
    }
}
