using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Timers;

namespace Tarnwick.Server.Core;

/// <summary>
/// Takes the whole game offline when a call can't reach the server, and asks until it answers again.
/// </summary>
public sealed class ServerConnectionRetryService(
    ForceNetworkProbe forceNetworkProbe, RpcService rpcService, TimerSystem timerSystem, CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    private const float RETRY_DELAY = 3;
    private bool _retrying;

    public void Initialize() => rpcService.OnServerConnectionFailure += OnServerConnectionFailure;

    public void Dispose()
    {
        rpcService.OnServerConnectionFailure -= OnServerConnectionFailure;
        // The probe outlives the session: the next one starts online.
        forceNetworkProbe.Online = true;
    }

    private void OnServerConnectionFailure()
    {
        if (!forceNetworkProbe.Online) return;
        forceNetworkProbe.Online = false;
        if (!_retrying) Retry().Forget();
    }

    private async Task Retry()
    {
        _retrying = true;
        try
        {
            while (!forceNetworkProbe.Online)
            {
                await Tasks.Delay(RETRY_DELAY, sessionCanceller, scaled: false);
                forceNetworkProbe.Online = await Answers();
            }
        }
        finally
        {
            _retrying = false;
        }
    }

    private async Task<bool> Answers()
    {
        try
        {
            await timerSystem.RefreshAsync(sessionCanceller);
            return true;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // The timer system has logged it.
            return false;
        }
    }
}
