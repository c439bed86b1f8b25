using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Server.Timers.Payloads.Responses;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Timers;

namespace Tarnwick.Server.Timers;

/// <summary>All timed jobs of the player as the server knows them, and the server's clock.</summary>
public sealed class TimerSystem(TimerUpdateWatcher watcher, ILogger logger, RpcService rpcService)
    : IInitialize, IDisposable, IBackendSystem, IRefreshableSystem, IWalletUpdateSystem
{
    /// <summary>What one unit of the completion cost pays for.</summary>
    public const int SECONDS_SKIPPED_PER_ITEMS = 60;

    private Dictionary<string, TimerPayload> _timers = [];

    // For each list that is on its way, what has changed since it was asked for; none for a timer that is gone.
    private readonly List<Dictionary<string, TimerPayload?>> _changedSince = [];

    /// <summary>Raised with the timers that have changed.</summary>
    public event Action<IReadOnlyDictionary<string, TimerPayload>>? OnUpdated;

    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;

    public string Name => "TimerSystem";

    /// <summary>Unix seconds of the last reply; 0 before the first.</summary>
    public long CurrentTime { get; private set; }

    public TimerSystemConfig? Config { get; private set; }

    public IReadOnlyDictionary<string, TimerPayload> Timers => _timers;

    public void Initialize() => watcher.OnUpdateRequired += Update;

    public void Dispose() => watcher.OnUpdateRequired -= Update;

    public Task RefreshAsync(CancellationToken canceller) =>
        List(Rpc.LIST, null, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.LIST, canceller));

    public Task StartAsync(StartTimerRequest payload, CancellationToken canceller) =>
        List(Rpc.START, payload.Id, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.START, payload, canceller));

    public Task SkipAsync(UpdateTimerRequest payload, CancellationToken canceller) =>
        List(Rpc.SKIP, payload.Id, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.SKIP, payload, canceller));

    public Task DisposeAsync(UpdateTimerRequest payload, CancellationToken canceller) =>
        List(Rpc.DISPOSE, payload.Id, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.DISPOSE, payload, canceller));

    public Task CompleteAsync(UpdateTimerRequest payload, CancellationToken canceller) => this.Guard(logger, Rpc.COMPLETE, async () =>
    {
        var response = await rpcService.SendRequest<CompleteTimerResponse>(Rpc.COMPLETE, payload, canceller);
        CurrentTime = response.CurrentTime;
        Config = response.Config;
        Update(response.Timers);
        if (response.Wallet is not null) OnWalletUpdated.TryInvoke(response.Wallet);
    });

    /// <summary>The reply lists every timer there is.</summary>
    public void Update(UpdateTimerResponse response)
    {
        Config = response.Config;
        CurrentTime = response.CurrentTime;
        _timers = new Dictionary<string, TimerPayload>(response.Timers);
        OnUpdated.TryInvoke(response.Timers);
    }

    /// <summary>Only these timers changed.</summary>
    public void Update(IReadOnlyDictionary<string, TimerPayload> timers)
    {
        foreach (var (id, timer) in timers)
        {
            _timers[id] = timer;
            NoteChange(id, timer);
        }
        OnUpdated.TryInvoke(timers);
    }

    /// <summary>Drops a timer that the server has deleted. The replies that end a job don't list timers.</summary>
    public void Remove(string id)
    {
        _timers.Remove(id);
        NoteChange(id, null);
    }

    /// <summary>A call that lists all timers, and may change one. What became known after it was sent holds over its reply.</summary>
    private Task List(string procedure, string? changes, Func<Task<UpdateTimerResponse>> call) => this.Guard(logger, procedure, async () =>
    {
        var newer = new Dictionary<string, TimerPayload?>();
        _changedSince.Add(newer);
        UpdateTimerResponse response;
        try
        {
            response = await call();
        }
        finally
        {
            _changedSince.Remove(newer);
        }
        var timers = new Dictionary<string, TimerPayload>(response.Timers);
        foreach (var (id, timer) in newer.Where(change => change.Key != changes))
        {
            if (timer is { } kept) timers[id] = kept;
            else timers.Remove(id);
        }
        if (changes is not null) NoteChange(changes, timers.TryGetValue(changes, out var changed) ? changed : null);
        Update(response with { Timers = timers });
    });

    private void NoteChange(string id, TimerPayload? timer)
    {
        foreach (var changes in _changedSince) changes[id] = timer;
    }
}
