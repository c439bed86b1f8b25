using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Breadcrumbs;

namespace Tarnwick.Server.Breadcrumbs;

/// <summary>The server's list of dismissed badge paths. Changes are collected and sent in the background, one request at a time.</summary>
public sealed class BreadcrumbSystem(ILogger logger, RpcService rpcService, CancellationToken sessionCanceller) : IBackendSystem, IRefreshableSystem
{
    private const float SecondsBetweenCalls = 0.5f;

    private readonly List<string> _createBatch = [];
    private readonly List<string> _deleteBatch = [];
    private bool _sending;

    public event Action? OnUpdated;

    /// <summary>The list of the last reply, without the paths whose deletion is still waiting to be sent.</summary>
    public string[] Breadcrumbs { get; private set; } = [];

    public string Name => "BreadcrumbSystem";

    public Task RefreshAsync(CancellationToken canceller) => SendAsync(default, canceller);

    public void Create(string path)
    {
        // The server deletes after it inserts, so an older deletion in the same request would undo this one.
        _deleteBatch.RemoveAll(path.Equals);
        _createBatch.Add(path);
        SendBatchesAsync().Forget();
    }

    public void Delete(string path)
    {
        _deleteBatch.Add(path);
        SendBatchesAsync().Forget();
    }

    private async Task SendBatchesAsync()
    {
        if (_sending) return;
        _sending = true;
        try
        {
            do
            {
                await Tasks.NextFrame(sessionCanceller);
                if (!await TrySendBatch()) return;
                await Tasks.Delay(SecondsBetweenCalls, sessionCanceller, scaled: false);
            }
            while (_createBatch.Count + _deleteBatch.Count > 0);
        }
        finally
        {
            _sending = false;
        }
    }

    /// <summary>The paths of a failed request are queued again and leave with the next change.</summary>
    private async Task<bool> TrySendBatch()
    {
        string[] insert = [.. _createBatch.Take(WireLimits.MostEntries)];
        _createBatch.RemoveRange(0, insert.Length);
        // A deletion must not overtake the insertion of its path, so deletions wait until all insertions have left.
        string[] delete = _createBatch.Count > 0 ? [] : [.. _deleteBatch.Take(WireLimits.MostEntries)];
        _deleteBatch.RemoveRange(0, delete.Length);
        try
        {
            await SendAsync(new BreadcrumbUpdateRequest { Insert = insert, Delete = delete }, sessionCanceller);
            return true;
        }
        catch (RpcException)
        {
            _deleteBatch.InsertRange(0, delete.Except(_createBatch));
            _createBatch.InsertRange(0, insert);
            return false;
        }
    }

    private Task SendAsync(BreadcrumbUpdateRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<BreadcrumbUpdateResponse>(Rpc.LIST, request, canceller);
        Breadcrumbs = [.. (reply.Breadcrumbs ?? []).Except(_deleteBatch)];
        OnUpdated.TryInvoke();
    });
}
