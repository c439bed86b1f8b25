using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Core.Batching;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.ResourceNodes;

namespace Tarnwick.Server.ResourceNodes;

/// <summary>Lists the kinds and the stages of resource nodes, and reports hits in batches over the socket.</summary>
public sealed class ResourceNodeSystem(ILogger logger, RpcService rpcService, NetworkMonitor networkMonitor, CancellationToken sessionCanceller)
    : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem
{
    public const string EMPTY_LABEL = "EMPTY";
    public const int BUFFER_SIZE = ResourceNodeBulkUpdateRequest.MostNodes;
    public const float REQUEST_COOLDOWN = 0.25f;

    private readonly Dictionary<string, RequestQueue<ResourceNodeUpdateRequest, ResourceNodeUpdateResponse>> _queues = [];

    // A list reply may be older than these reports, which are on their way or still wait.
    private readonly Dictionary<string, ResourceNodePayload> _reportedInTown = [];
    private Dictionary<string, ResourceNodePayload> _nodes = [];

    public event Action? OnUpdated;
    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;

    public ResourceNodeConfig? Config { get; private set; }

    /// <summary>The touched nodes by instance id. It includes this session's hits, so a level that loads again matches the server.</summary>
    public IReadOnlyDictionary<string, ResourceNodePayload> ResourceNodes => _nodes;

    /// <summary>Some hits have not reached the server yet.</summary>
    public bool Reporting => _queues.Values.Any(queue => queue.Sending);

    public string Name => "ResourceNodeSystem";

    public Task RefreshAsync(CancellationToken canceller) => RefreshAsync(includeConfig: true, canceller);

    /// <summary>The server lets nodes grow back only in a list with the configuration, which a session asks for when it starts.</summary>
    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<ResourceNodeRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = includeConfig }, canceller);
        if (includeConfig) Config = reply.Config;
        _nodes = reply.ResourceNodes?.ToDictionary() ?? [];
        foreach (var (instanceId, node) in _reportedInTown) _nodes[instanceId] = node;
        OnUpdated.TryInvoke();
    });

    /// <param name="request">The node as it is now. It replaces an older report of the same node that still waits.</param>
    /// <param name="label">The id of the run, or null in town.</param>
    /// <param name="onResponse">Receives whether the server accepted the report. Failed calls are repeated until it has answered.</param>
    public void Update(ResourceNodeUpdateRequest request, string? label = null, Action<bool>? onResponse = null)
    {
        var (key, instanceId) = (label ?? EMPTY_LABEL, request.InstanceId!);
        if (key == EMPTY_LABEL)
            _nodes[instanceId] = _reportedInTown[instanceId] = new ResourceNodePayload { Id = request.Id!, State = request.State, Stage = request.NewStage };
        if (!_queues.TryGetValue(key, out var queue)) _queues.Add(key, queue = CreateQueue(key == EMPTY_LABEL ? null : key));
        queue.Add(instanceId, request, onResponse);
    }

    private RequestQueue<ResourceNodeUpdateRequest, ResourceNodeUpdateResponse> CreateQueue(string? label) => new(
        new BatchingSession(logger, rpcService, networkMonitor, sessionCanceller), Rpc.UPDATE, REQUEST_COOLDOWN, (queued, newer) => queued.Patch(newer),
        (batch, _) => rpcService.SendSocketRequest<ResourceNodeUpdateResponse>(
            Rpc.UPDATE, new ResourceNodeBulkUpdateRequest { Label = label, ResourceNodes = [.. batch.Values.Select(node => node.Payload)] }, sessionCanceller),
        UpdateInventory, BUFFER_SIZE);

    private void UpdateInventory(ResourceNodeUpdateResponse reply)
    {
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
    }
}
