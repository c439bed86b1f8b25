/*
 * Leads the player through the claim of a finished district. SetClaimableDistrict clears the
 * screen, records the district in the active city and showcases it. OnDistrictClaimed opens the
 * progress popup and, after a delay, the reward popup, whose callback is ResetClaimableDistrict.
 * That method brings back the resource panel and clears the record, and is called directly when
 * there is no reward to show.
 */
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.UIManagement.Popups.DistrictProgress;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds;

// A district with finished work takes the stage when the map opens. The player gets the controls back after its reward.
public sealed partial class World
{
    private void SetClaimableDistrict(District district)
    {
        _screenManager.CloseAll();
        _uiManager.HideSidePanels();
        _resourcePanel.Hide(RequestId);
        _objectivePanel.HideInstant(RequestId);
        ActiveCity.ClaimableDistrict = district;
        ShowcaseInstant(district);
    }

    private void ResetClaimableDistrict()
    {
        // OnDistrictClaimed also comes here when no district is recorded, and then screen and
        // panels must stay as they are.
        if (ActiveCity.ClaimableDistrict is null) return;
        EnsureScreen<OverviewScreen>(animate: true);
        ActiveCity.ClaimableDistrict = null;
        // While a district is still selected, the objective panel and the touch camera are left
        // alone.
        if (SelectionHandler.SelectedDistrict is null)
        {
            _objectivePanel.Show(RequestId);
            _touchCamera.Enable(RequestId);
        }
        _resourcePanel.Show(RequestId);
    }

    private void OnDistrictClaimed(Reward? reward)
    {
        if (reward is not { Items.Length: > 0 } || ActiveCity.ClaimableDistrict is not { } district)
        {
            ResetClaimableDistrict();
            return;
        }
        EnsureScreen<EmptyScreen>(animate: false);
        // It runs only as far as its delay before the next line opens the progress popup, which it
        // closes once the delay is over.
        ClaimRewardAsync(reward, district).Forget();
        _screenManager.OpenPopup<DistrictProgressPopup>(new OpenRequest { Context = new DistrictProgressPopupContext(district), SkipQueue = true });
    }

    private async Task ClaimRewardAsync(Reward reward, District district)
    {
        var style = district.StyleRecord;
        await Tasks.Delay(style.ClaimRewardDelay, Lifetime, scaled: false);
        _screenManager.Active?.Popups.Close<DistrictProgressPopup>(animate: true);
        var context = new ClaimRewardPopupContext(reward.Items, $"{district.Entity.Title} Claimed", ResetClaimableDistrict)
        {
            Banner = style.DistrictClaimPopupBanner,
        };
        _screenManager.OpenPopup<ClaimRewardPopup>(new OpenRequest { Context = context });
    }
}
