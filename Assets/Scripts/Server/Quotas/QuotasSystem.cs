using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Quotas.Payloads.Definitions;
using Tarnwick.Server.Quotas.Requests;
using Tarnwick.Server.Quotas.Responses;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Quotas;

/// <summary>Holds the server's counts of limited uses. The server counts a use itself when the limited action happens.</summary>
public sealed class QuotasSystem(RpcService rpcService, ILogger logger) : IBackendSystem, IRefreshableSystem
{
    public event Action? OnRefresh;

    public string Name => "QuotasSystem";

    /// <summary>Null until a reply has carried it.</summary>
    public QuotaConfig? Config { get; private set; }

    /// <summary>Null until the first reply arrives. Find a quota by its id, not by its key.</summary>
    public IReadOnlyDictionary<string, Quota>? Quotas { get; private set; }

    public Task RefreshAsync(CancellationToken canceller) => RefreshAsync(true, canceller);

    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => this.Guard(logger, ServerRpcConstants.Quotas.LIST, async () =>
    {
        var request = new ListQuotasRequest { IncludeConfig = includeConfig };
        var response = await rpcService.SendRequest<ListQuotasResponse>(ServerRpcConstants.Quotas.LIST, request, canceller);
        Config = response.Config ?? Config;
        if (response.Quotas is not null) Update(response.Quotas);
    });

    public void Update(IReadOnlyDictionary<string, Quota> quotas)
    {
        Quotas = quotas;
        OnRefresh.TryInvoke();
    }
}
