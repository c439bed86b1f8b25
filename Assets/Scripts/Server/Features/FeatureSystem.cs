using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Features;

namespace Tarnwick.Server.Features;

/// <summary>The server's list of features and whether the player has unlocked them.</summary>
public sealed class FeatureSystem(ILogger logger, RpcService rpcService) : IBackendSystem, IRefreshableSystem
{
    /// <summary>The map of the last refresh. An unlock does not change it.</summary>
    public IReadOnlyDictionary<string, bool> Features { get; private set; } = new Dictionary<string, bool>();

    public string Name => "FeatureSystem";

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<FeatureRefreshResponse>(Rpc.LIST, canceller);
        Features = reply.Features ?? new Dictionary<string, bool>();
    });

    public Task UnlockAsync(FeatureUnlockRequest request, CancellationToken canceller) =>
        this.Guard(logger, Rpc.UNLOCK, () => rpcService.SendRequest(Rpc.UNLOCK, request, canceller));
}
