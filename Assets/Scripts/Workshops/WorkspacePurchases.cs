using System;
using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Shop;
using Tarnwick.Utility;

namespace Tarnwick.Workshops;

/// <summary>
/// Unlocks the workspaces that the player buys. Only the server knows which offers bring one, so each purchase asks it as
/// long as a workspace is locked.
/// </summary>
public sealed class WorkspacePurchases(ShopManager shop, WorkshopService workshops, CancellationToken session) : IInitialize, IDisposable
{
    public void Initialize() => shop.OnPurchaseSuccessful += OnPurchased;

    public void Dispose() => shop.OnPurchaseSuccessful -= OnPurchased;

    private void OnPurchased(ShopOfferEntity offer)
    {
        if (workshops.Get().Workspaces.Any(workspace => workspace.State == WorkshopWorkspaceState.Locked))
            Retry.UntilDone(workshops.RefreshAsync, session).Forget();
    }
}
