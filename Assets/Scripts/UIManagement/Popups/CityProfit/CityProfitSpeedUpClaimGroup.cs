/*
 * Sells Group.MaxReward for the group's rush cost as long as rushes are left. A click checks the
 * button, the price and the remaining count, and then claims through the base class. While none
 * are left, the time until the next reset takes the place of the price. When the reset is due, the
 * group is refreshed from the service and the view is rebuilt.
 */
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Rewards.Generators;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.CityProfit;

/// <summary>Sells a full storage of profit, a few times a day.</summary>
public sealed class CityProfitSpeedUpClaimGroup : CityProfitClaimGroup
{
    private const string DAILY_SPEED_UPS_STRING = "daily: ";

    private ResourceDeficitViewer _deficitViewer = null!;

    [Authored(Required = true)] private Label buttonLabel = null!;

    /// <summary>The plate with the number of speed-ups that are left.</summary>
    [Authored(Required = true)] private SceneObject dailyObject = null!;
    [Authored(Required = true)] private Label subLabel = null!;

    protected override Reward Reward => Group.MaxReward;

    /// <summary>
    /// Only the first cost entry is charged for and shown, so RushCost must hold at least one.
    /// </summary>
    private ItemContainer SpeedUpCost => Group.RushCost[0];

    public void Construct(ResourceDeficitViewer deficitViewer) => _deficitViewer = deficitViewer;

    public override void OnPopupOpen(RewardGeneratorGroupEntity group, Subscriptions whileOpen)
    {
        base.OnPopupOpen(group, whileOpen);
        // A reset that has already completed can't be waited for, so the refresh starts at once.
        // Otherwise it starts with the completion event, if the popup is still open.
        if (group.NextReset.Completed) StartNewDay();
        else whileOpen.Add(() => group.NextReset.OnCompleted += StartNewDay, () => group.NextReset.OnCompleted -= StartNewDay);
    }

    [Callable]
    public void OnClickClaimSpeedUp()
    {
        // The button is checked first, so the deficit viewer isn't asked while a press can't be
        // taken.
        if (!ClaimButton.CheckReady() || _deficitViewer.ResourceInDeficit(SpeedUpCost)) return;
        if (Group.AvailableRushes > 0) Claim(Service.RushAsync);
        else ClaimButton.Refuse(PleaseWait);
    }

    protected override void Rebuild()
    {
        base.Rebuild();
        // With 2 rushes left, the price and "daily: 2" are shown. With 0, both give way to the
        // clock.
        var some = Group.AvailableRushes > 0;
        buttonLabel.Text = $"{SpeedUpCost.Item!.Sprite.Name.ToSpriteTag()}{SpeedUpCost.Amount}";
        subLabel.Text = DAILY_SPEED_UPS_STRING + Group.AvailableRushes;
        TimeLabel.Text = Supervisor.GetRemainingDuration(Group.NextReset).ToClock();
        Button.SetActivated(!some);
        dailyObject.SetActive(some);
        buttonLabel.Enabled = some;
        TimeLabel.Enabled = !some;
    }

    private void StartNewDay() => RefreshAsync().Forget();

    private async Task RefreshAsync()
    {
        // The rebuild waits until a refresh has succeeded, so it reads the new count. Lifetime
        // ends the retries along with this component.
        await Retry.UntilDone(Service.RefreshAsync, Lifetime);
        Rebuild();
    }
}
