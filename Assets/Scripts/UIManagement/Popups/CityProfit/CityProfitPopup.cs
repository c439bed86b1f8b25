/*
 * Connects the campaign's reward group to the three parts of the window. Open hands each part the
 * same group and the popup's WhileOpen, so that their timers and handlers end together when it
 * closes. The parts then refresh themselves, and the popup only handles the info hint.
 */
using Engine;
using Tarnwick.Rewards.Generators;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Hints;

namespace Tarnwick.UIManagement.Popups.CityProfit;

/// <summary>Shows the idle income of the claimed districts. The player collects it here, or pays for a full storage at once.</summary>
public sealed class CityProfitPopup : UIPopup
{
    private const float HintWidth = 725;

    private RewardGeneratorGroupEntity _group = null!;
    private UIManager _uiManager = null!;

    [Authored(Required = true)] private CityProfitTimer cityProfitTimer = null!;
    [Authored(Required = true)] private CityProfitAfkClaimGroup afkGroup = null!;
    [Authored(Required = true)] private CityProfitSpeedUpClaimGroup speedUpGroup = null!;
    [Authored(Required = true)] private Button infoButton = null!;
    [Authored(Required = true)] private RectTransform profitInfoCustomContent = null!;

    /// <summary>
    /// The group is looked up once here, so Construct has to run before Open passes it on.
    /// </summary>
    public void Construct(RewardGeneratorService generators, UIManager uiManager) =>
        (_group, _uiManager) = (generators.Get(RewardGeneratorService.CAMPAIGN_GROUP_ID), uiManager);

    [Callable]
    public void OnClickInfo()
    {
        // The hint borrows a content object of this popup, which is switched on only while the
        // hint shows.
        var content = new HintUICustomContent(profitInfoCustomContent, OnShow: () => ShowInfo(true), OnHide: () => ShowInfo(false));
        _uiManager.ShowHint(new HintUIRequest(
            "Campaign Coin Info", PreferredWidth: HintWidth, CustomContent: content, HintType: HintType.Brown, HintPivotType: HintPivotType.Vertical,
            Button: infoButton));
    }

    protected override void Open()
    {
        base.Open();
        cityProfitTimer.OnPopupOpen(_group, WhileOpen);
        speedUpGroup.OnPopupOpen(_group, WhileOpen);
        afkGroup.OnPopupOpen(_group, WhileOpen);
    }

    private void ShowInfo(bool shown)
    {
        // The hide callback can come after the content was destroyed with its popup, so it is
        // checked first.
        if (profitInfoCustomContent.IsAlive()) profitInfoCustomContent.Object.SetActive(shown);
    }
}
