using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Businesses;

namespace Tarnwick.Businesses;

/// <summary>
/// Shows the popup about an upgrade when the player is back in town. The upgrade can end during a run, in another screen, while the game is
/// closed or while a chapter loads, so this outlives the levels.
/// </summary>
public sealed class BusinessCelebration(BusinessService businesses, ScreenManager screens, PlayerPlaceService place, CancellationToken session) : IInitialize
{
    public void Initialize()
    {
        foreach (var business in businesses.Get()) business.OnUpgraded += () => CelebrateAsync(business).Forget();
    }

    private async Task CelebrateAsync(BusinessEntity business)
    {
        await place.WaitForTown(session);
        screens.Active!.Popups.Open<BusinessUpgradeCompletedPopup>(new OpenRequest { Context = new BusinessPopupContext(business) });
    }
}
