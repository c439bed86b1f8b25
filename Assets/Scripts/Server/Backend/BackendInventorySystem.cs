/*
 * Sends item grants to the server through the core system, and keeps no items itself, so a grant
 * changes nothing here.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Server.Backend;

public sealed class BackendInventorySystem(BackendCoreSystem core) : IBackendSystem
{
    public string Name => "BackendInventorySystem";

    /// <summary>Amounts by record id.</summary>
    public Task GrantItemsAsync(IReadOnlyDictionary<string, long> items, CancellationToken canceller) =>
        core.Call<GrantItemsRequest, object>(BackendRpcConstants.GrantItems, new GrantItemsRequest { Items = items.ToDictionary() }, canceller);
}
