using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Core;

/// <summary>
/// Takes the whole game offline when a call can't reach the server, and asks until it answers again.
/// </summary>
public sealed class ServerConnectionRetryService(
    ForceNetworkProbe forceNetworkProbe, RpcService rpcService, GameServerSocket socket, TimerSystem timerSystem, CancellationToken sessionCanceller)
    : IInitialize, IDisposable
{
    private const float RETRY_DELAY = 3;
    private const float CheckDelay = 0.5f;
    private bool _retrying;

    public void Initialize()
    {
        rpcService.OnServerConnectionFailure += OnServerConnectionFailure;
        socket.OnClosed += OnSocketClosed;
    }

    public void Dispose()
    {
        rpcService.OnServerConnectionFailure -= OnServerConnectionFailure;
        socket.OnClosed -= OnSocketClosed;
        // The probe outlives the session: the next one starts online.
        forceNetworkProbe.Online = true;
    }

    private void OnServerConnectionFailure()
    {
        if (!forceNetworkProbe.Online) return;
        forceNetworkProbe.Online = false;
        if (!_retrying) Retry().Forget();
    }

    private void OnSocketClosed() => Check().Forget();

    /// <summary>A player who only walks makes no calls. This one fails in their place when the server is gone.</summary>
    private async Task Check()
    {
        await Tasks.Delay(CheckDelay, sessionCanceller, scaled: false);
        if (forceNetworkProbe.Online) await Answers();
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
