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

    // Timers that other replies brought while a list was on its way, which therefore can't know them.
    private readonly Dictionary<string, (TimerPayload Timer, int At)> _merged = [];
    private int _now;
    private int _listsUnderWay;

    /// <summary>Hands over the timers that changed.</summary>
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
        List(Rpc.LIST, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.LIST, canceller));

    public Task StartAsync(StartTimerRequest payload, CancellationToken canceller) =>
        List(Rpc.START, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.START, payload, canceller));

    public Task SkipAsync(UpdateTimerRequest payload, CancellationToken canceller) =>
        List(Rpc.SKIP, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.SKIP, payload, canceller));

    public Task DisposeAsync(UpdateTimerRequest payload, CancellationToken canceller) =>
        List(Rpc.DISPOSE, () => rpcService.SendRequest<UpdateTimerResponse>(Rpc.DISPOSE, payload, canceller));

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
            if (_listsUnderWay > 0) _merged[id] = (timer, _now);
        }
        OnUpdated.TryInvoke(timers);
    }

    private Task List(string procedure, Func<Task<UpdateTimerResponse>> call) => this.Guard(logger, procedure, async () =>
    {
        var sentAt = ++_now;
        _listsUnderWay++;
        try
        {
            var response = await call();
            var newer = _merged.Where(merged => merged.Value.At >= sentAt).ToArray();
            Update(response);
            foreach (var (id, merged) in newer) _timers[id] = merged.Timer;
        }
        finally
        {
            if (--_listsUnderWay == 0) _merged.Clear();
        }
    });
}
