using System;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Utility;

namespace Tarnwick.Server.Inventory;

/// <summary>Reads items and money again after a claim whose reply doesn't carry them.</summary>
public sealed class BelongingsRefresher(ILogger logger, InventorySystem inventory, EconomySystem economy)
{
    /// <summary>Also reads them after a failure, because the server may have granted the claim although its reply was lost.</summary>
    public async Task<T> ClaimAsync<T>(Func<Task<T>> claim, CancellationToken canceller)
    {
        try
        {
            return await claim();
        }
        finally
        {
            await RefreshAsync(canceller);
        }
    }

    /// <summary>The claim has succeeded by now, so a failure is only logged, and the refresh is repeated in the background.</summary>
    public Task RefreshAsync(CancellationToken canceller) => Task.WhenAll(
        Retry.OnceThenInBackground(token => inventory.RefreshAsync(includeConfig: false, token), canceller),
        Retry.OnceThenInBackground(token => economy.Guard(logger, BackendRpcConstants.Wallet, () => economy.RefreshWalletAsync(token)), canceller));
}
