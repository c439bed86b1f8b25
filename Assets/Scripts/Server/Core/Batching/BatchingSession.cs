using System.Threading;
using Tarnwick.Core;
using Tarnwick.Server.Backend.Network;

namespace Tarnwick.Server.Core.Batching;

/// <summary>What every batcher needs of the session that it belongs to.</summary>
public sealed record BatchingSession(ILogger Logger, RpcService RpcService, NetworkMonitor NetworkMonitor, CancellationToken Canceller)
{
    public bool Online => NetworkMonitor.Online;
}
