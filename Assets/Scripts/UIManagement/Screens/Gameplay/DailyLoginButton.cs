/*
 * Follows one interval reward at a time, the first active one that isn't completed. Refresh does
 * all the work: it lets go of the old reward, picks the current one, and sets the button and badge
 * to match. It runs at the start, when a reward starts and on each update of the followed reward,
 * so a completed reward gives way to the next or hides the button.
 */
using System.Linq;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Server.IntervalReward;

namespace Tarnwick.UIManagement.Screens;

/// <summary>The calendar button. It is shown while an interval reward runs, and its badge is lit while a day can be claimed.</summary>
public sealed class DailyLoginButton : CanvasComponent
{
    private BreadcrumbService _breadcrumbService = null!;
    private IntervalRewardService _intervalRewardService = null!;
    private IntervalRewardEntity? _reward;

    [Authored(Required = true)] private BreadcrumbActivator breadcrumbActivator = null!;

    public void Construct(BreadcrumbService breadcrumbService, IntervalRewardService intervalRewardService)
    {
        _breadcrumbService = breadcrumbService;
        _intervalRewardService = intervalRewardService;
    }

    protected override void Starting()
    {
        _intervalRewardService.OnStarted += OnRewardStarted;
        Refresh();
    }

    protected override void Destroying()
    {
        _intervalRewardService.OnStarted -= OnRewardStarted;
        _reward?.OnUpdate -= Refresh;
    }

    private static string BadgePath(IntervalRewardEntity reward) => $"{BreadcrumbService.DAILY_LOGIN}.{reward.Id}";

    /// <summary>
    /// The new reward isn't taken directly, because an earlier one that is still open keeps its
    /// place.
    /// </summary>
    private void OnRewardStarted(IntervalRewardEntity reward) => Refresh();

    private void Refresh()
    {
        // The badge's path contains the reward's id, so it must be put out before _reward changes.
        if (_reward is not null) _breadcrumbService.PutOut(BadgePath(_reward));
        _reward?.OnUpdate -= Refresh;
        _reward = _intervalRewardService.ActiveRewards.FirstOrDefault(reward => !reward.Completed);
        _reward?.OnUpdate += Refresh;
        Object.SetActive(_reward is not null);
        if (_reward is null) return;

        var path = BadgePath(_reward);
        breadcrumbActivator.NodeName = path;
        // The badge was put out above, so a reward that is still claimable has to be lit again on
        // each refresh.
        if (_reward.RewardAvailable) _breadcrumbService.LightAgain(path);
    }
}
