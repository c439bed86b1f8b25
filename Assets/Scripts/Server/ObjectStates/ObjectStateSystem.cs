using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Utility.Exceptions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.ObjectStates;

namespace Tarnwick.Server.ObjectStates;

/// <summary>
/// Small numbers that things in levels keep from one session to the next. A write counts at once and follows to the
/// server in the background, with all others of its frame.
/// </summary>
public sealed class ObjectStateSystem(ILogger logger, RpcService rpcService, CancellationToken sessionCanceller) : IBackendSystem, IRefreshableSystem
{
    private const float SecondsBetweenCalls = 0.5f;
    private const float LongestPause = 30;

    private readonly Dictionary<string, int> _states = [];
    private Dictionary<string, int> _updateBatch = [];
    private bool _sendingUpdate;

    public string Name => "ObjectStateSystem";

    public Task RefreshAsync(CancellationToken canceller) =>
        this.Guard(logger, Rpc.LIST, async () => Merge(await rpcService.SendRequest<ObjectStateResponsePayload>(Rpc.LIST, canceller)));

    public bool TryGet(string id, out int state) => _states.TryGetValue(id, out state);

    public void Update(string id, int state)
    {
        _states[id] = _updateBatch[id] = state;
        if (!_sendingUpdate) SendUpdateAsync().Forget();
    }

    public void Update(IReadOnlyDictionary<string, int> states)
    {
        foreach (var (id, state) in states) Update(id, state);
    }

    private async Task SendUpdateAsync()
    {
        _sendingUpdate = true;
        try
        {
            var retryPause = SecondsBetweenCalls;
            do
            {
                await Tasks.NextFrame(sessionCanceller);
                retryPause = await TrySendBatch() ? SecondsBetweenCalls : Math.Min(2 * retryPause, LongestPause);
                await Tasks.Delay(retryPause, sessionCanceller, scaled: false);
            }
            while (_updateBatch.Count > 0);
        }
        finally
        {
            _sendingUpdate = false;
        }
    }

    /// <summary>After a failure the writes go back into the batch, unless newer ones have replaced them.</summary>
    private async Task<bool> TrySendBatch()
    {
        var request = new ObjectStateUpdateRequest { ObjectStates = _updateBatch };
        _updateBatch = [];
        try
        {
            Merge(await this.Guard(logger, Rpc.UPDATE, () => rpcService.SendRequest<ObjectStateResponsePayload>(Rpc.UPDATE, request, sessionCanceller)));
            return true;
        }
        catch (RpcException)
        {
            foreach (var (id, state) in request.ObjectStates) _updateBatch.TryAdd(id, state);
            return false;
        }
    }

    /// <summary>What this side knows is never older than the server's.</summary>
    private void Merge(ObjectStateResponsePayload response)
    {
        foreach (var (id, state) in response.ObjectStates ?? []) _states.TryAdd(id, state);
    }
}
