using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Core.Timers;

/// <summary>What scenes and popups do with timers: on the server first, then on the countdown that the player sees.</summary>
public sealed class TimerService(IConfig config, Supervisor supervisor, TimerRepository timerRepository) : IInitialize, IDisposable
{
    /// <summary>The server has sent timers, new ones or not.</summary>
    public event Action? OnUpdated;

    public void Initialize() => timerRepository.OnUpdated += Update;

    public void Dispose() => timerRepository.OnUpdated -= Update;

    public bool Skippable(string timerId) => timerRepository.Skippable(timerId);

    /// <summary>Afterwards the supervisor holds the countdown under the request's id.</summary>
    public Task StartAsync(StartTimerRequest request, CancellationToken canceller) => timerRepository.StartAsync(request, canceller);

    /// <summary>Takes off what one advertisement is worth.</summary>
    public async Task SkipAsync(Timer timer, CancellationToken canceller)
    {
        await timerRepository.SkipAsync(timer.Id.Value, canceller);
        timer.Skip(TimeSpan.FromSeconds(config.SkipSeconds));
    }

    public Task CompleteAsync(Timer timer, CancellationToken canceller) =>
        EndAsync(timerRepository.CompleteAsync(timer.Id.Value, canceller), () => supervisor.Complete(timer), canceller);

    public Task DisposeAsync(Timer timer, CancellationToken canceller) =>
        EndAsync(timerRepository.DisposeAsync(timer.Id.Value, canceller), () => supervisor.Dispose(timer), canceller);

    public Task RefreshAsync(CancellationToken canceller) => timerRepository.RefreshAsync(canceller);

    /// <summary>A refusal means that the server sees the timer otherwise, so its list is read anew.</summary>
    private async Task EndAsync(Task onServer, Action onClient, CancellationToken canceller)
    {
        try
        {
            await onServer;
        }
        catch (RpcException)
        {
            await timerRepository.RefreshAsync(canceller);
            return;
        }
        onClient();
    }

    private void Update() => OnUpdated.TryInvoke();
}
