/*
 * Reads the server's cutscene records and reports to it when a cutscene starts or is completed.
 * RefreshAsync replaces the dictionary and then tells the listeners, while the two reports send
 * nothing but the id. All three calls run inside Guard, which gets the logger and the name of the
 * procedure.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Cutscenes;

namespace Tarnwick.Server.Cutscenes;

/// <summary>The server's record of when each cutscene was started and completed.</summary>
public sealed class CutsceneSystem(ILogger logger, RpcService rpcService) : IBackendSystem, IRefreshableSystem
{
    public event Action<IReadOnlyDictionary<string, CutscenePayload>>? OnUpdated;

    /// <summary>The records of the last refresh. Starting and completing don't change them.</summary>
    public IReadOnlyDictionary<string, CutscenePayload> Cutscenes { get; private set; } = new Dictionary<string, CutscenePayload>();

    public string Name => "CutsceneSystem";

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<CutsceneRefreshResponse>(Rpc.LIST, canceller);
        // A reply without a map keeps the earlier records. Otherwise the dictionary is replaced,
        // not filled, so whoever holds on to the old one doesn't see the new records.
        Cutscenes = reply.Cutscenes ?? Cutscenes;
        // Raised after the assignment, so that a listener who reads Cutscenes finds the same
        // records as in the argument.
        OnUpdated.TryInvoke(Cutscenes);
    });

    public Task StartAsync(string id, CancellationToken canceller) =>
        this.Guard(logger, Rpc.START, () => rpcService.SendRequest(Rpc.START, new CutsceneStartRequest { Id = id }, canceller));

    public Task CompleteAsync(string id, CancellationToken canceller) =>
        this.Guard(logger, Rpc.COMPLETE, () => rpcService.SendRequest(Rpc.COMPLETE, new CutsceneCompleteRequest { Id = id }, canceller));
}
