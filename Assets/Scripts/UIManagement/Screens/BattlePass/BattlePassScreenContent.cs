/*
 * Fills a pass page, follows its pass while enabled, and handles claims, offers and tier unlocks.
 * The pass has to be set before the page is enabled, since enabling subscribes to it, shows the
 * rewards and refreshes the progress. Purchases arrive as shop events, and the tiers they pay for
 * are then unlocked through the pass service with retries. A claim starts from a pressed cell but
 * is requested for the pass; the cell only shows the waiting look and anchors the error text.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.RewardPass;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.Server.Shop;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.UIManagement.Popups.ShopOffer;
using Tarnwick.UIManagement.Popups.Unlock;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.UIManagement.Screens.BattlePass;

/// <summary>The page of one pass. While it is shown it follows the pass, and unlocks the tiers whose offers the player has bought.</summary>
public sealed class BattlePassScreenContent : CanvasComponent
{
    private const int Epic = 1;
    private const int Legendary = 2;
    private const string CLAIM_FAILED_TEXT = "Connection Failed";
    private const string PERCENT_VALUE = "<size=110%>{0}</size><br>Value";

    private RewardPassService _passes = null!;
    private ShopOfferService _offers = null!;
    private ShopSystem _shopSystem = null!;
    private PopupsManager _popups = null!;
    private ScreenManager _screens = null!;
    private UIManager _uiManager = null!;
    private InfoPopupFactory _infoPopups = null!;
    private CancellationToken _session;
    private IRewardPassEntity _pass = null!;
    /// <summary>
    /// True from the press until the claim ends, whatever the outcome. One flag serves the page, so
    /// a press on another cell is ignored meanwhile.
    /// </summary>
    private bool _claiming;

    [Authored(Required = true)] private BattlePassUIRewardManager uiRewardManager = null!;
    [Authored(Required = true)] private BattlePassLockedOverlay lockedOverlay = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private Label campaignDescriptionLabel = null!;
    [Authored(Required = true)] private Label currentLevelLabel = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;
    [Authored(Required = true)] private Label epicValueLabel = null!;
    [Authored(Required = true)] private Label legendaryValueLabel = null!;
    [Authored(Required = true)] private Label passPecentValueLabel = null!;
    [Authored(Required = true)] private TimerUI timerUI = null!;
    [Authored(Required = true)] private Button buyEpicButton = null!;
    [Authored(Required = true)] private Button buyLegendaryButton = null!;
    [Authored(Required = true)] private Button campaignInfoButton = null!;
    [Authored(Required = true)] private ShopOfferRecord epicPassOfferRecord = null!;
    [Authored(Required = true)] private ShopOfferRecord legendaryPassOfferRecord = null!;
    [Authored(Required = true)] private Sprite battlePassClaimRewardIcon = null!;
    [Authored] private string infoText = "";

    public void Construct(
        RewardPassService passes, ShopOfferService offers, ShopSystem shopSystem, PopupsManager popups, UIManager uiManager, InfoPopupFactory infoPopups,
        ScreenManager screens, CancellationToken session)
    {
        (_passes, _offers, _shopSystem, _session) = (passes, offers, shopSystem, session);
        (_popups, _uiManager, _infoPopups, _screens) = (popups, uiManager, infoPopups, screens);
    }

    /// <summary>Call it while the page is hidden.</summary>
    public void SetContent(IRewardPassEntity pass)
    {
        // Disabling detaches from whatever pass is stored here. Replacing it on an enabled page
        // would leave the handler on the old pass and not attach it to the new one.
        _pass = pass;
        (titleLabel.Text, campaignDescriptionLabel.Text) = (pass.Title, pass.Description);
        epicValueLabel.Text = $"{"Item_15".ToSpriteTag()} {pass.Tiers[Epic].TotalFund}";
        legendaryValueLabel.Text = $"{"Item_15".ToSpriteTag()} {pass.Tiers[Legendary].TotalFund}";
        // A bonus of 250 reads "250%" in the larger size, with "Value" on the line below.
        passPecentValueLabel.Text = PERCENT_VALUE.Replace("{0}", $"{pass.Tiers[Legendary].BonusPercentage}%");
        timerUI.Timer = pass.Timer;
        timerUI.Object.SetActive(pass.Timer is not null);
        lockedOverlay.EnableUnlockButton(pass.PurchasableLevels);
    }

    [Callable]
    public void OnClickBuyEpic() => OpenOffer(Epic);

    [Callable]
    public void OnClickBuyLegendary() => OpenOffer(Legendary);

    [Callable]
    public void OnClickUnlock() => _popups.Open<UnlockPopup>(new OpenRequest { Context = new UnlockPopupContext(_pass, () => Refresh(_pass)) });

    [Callable]
    public void OnClickInfo() => _uiManager.ShowHint(new HintUIRequest(
        "Info", infoText, PreferredWidth: 711, HintType: HintType.Brown, HintPivotType: HintPivotType.Vertical, Button: campaignInfoButton));

    protected override void Enabling()
    {
        _pass.OnUpdate += Refresh;
        _shopSystem.OnPurchasesUpdated += UnlockBoughtTiers;
        uiRewardManager.Show(_pass, cell => OnClickClaimAll(cell).Forget());
        Refresh(_pass);
        UnlockBoughtTiers();
    }

    protected override void Disabling()
    {
        _pass.OnUpdate -= Refresh;
        _shopSystem.OnPurchasesUpdated -= UnlockBoughtTiers;
    }

    private ShopOfferId OfferOf(int tier) => new((tier == Epic ? epicPassOfferRecord : legendaryPassOfferRecord).Id);

    private bool Bought(int tier) => _offers.Purchased(OfferOf(tier));

    private void Refresh(IRewardPassEntity pass)
    {
        currentLevelLabel.Text = $"{pass.Progress} / {pass.MaxProgress}";
        // The cast keeps the fraction: 3 of 10 gives 0.3, where integer division would give 0
        // until the last level.
        progressBar.SetProgressInstant((float)pass.Progress / pass.MaxProgress);
        // The button follows the purchase of the offer, not the tier's unlock, so a refresh hides
        // it even while the unlock is still being retried.
        buyEpicButton.Object.SetActive(!Bought(Epic));
        buyLegendaryButton.Object.SetActive(!Bought(Legendary));
        uiRewardManager.Refresh();
    }

    private void OpenOffer(int tier)
    {
        // Nothing opens while another popup is present or when the service has no offer for the
        // tier, so a repeated press can't stack a second one.
        if (!_popups.Empty || _offers.GetOffer(OfferOf(tier)) is not { } offer) return;
        _shopSystem.TriggerOfferAsync([offer], _session).Forget();
        var context = new ShopOfferPopupContext(offer, FormatStringValues: [[$"{_pass.Tiers[tier].LevelsUnlock}"]]);
        _popups.Open<ShopOfferPopup>(new OpenRequest { Context = context, SkipQueue = true });
    }

    /// <summary>It also runs whenever the page is shown, which repairs a purchase whose unlock never reached the server.</summary>
    private void UnlockBoughtTiers()
    {
        // Only tiers that are bought but still locked are sent: with both bought and Epic already
        // unlocked, the list holds just 2. The pass is kept in a local because the page may be
        // given another one while the retries run.
        var (pass, tiers) = (_pass, new List<int> { Epic, Legendary }.FindAll(tier => Bought(tier) && !_pass.Tiers[tier].Unlocked));
        if (tiers.Count > 0) Retry.UntilDone(token => _passes.Unlock(pass, tiers, token), _session).Forget();
    }

    private async Task OnClickClaimAll(BattlePassCell cell)
    {
        if (_claiming) return;
        // The flag is set before the first await, so a second press can't get past the check
        // above.
        cell.ShowWaiting(_claiming = true);
        try
        {
            var items = await _passes.ClaimAsync(_pass, _session);
            // The rewards are presented even if the page was closed during the wait. The error
            // text below needs a visible page, because it is placed above the cell.
            ClaimRewardPopup.Present(_screens, items, battlePassClaimRewardIcon);
        }
        catch (RpcException)
        {
            if (ActiveAndEnabled) _infoPopups.CreateAbove(cell.RectTransform, CLAIM_FAILED_TEXT);
        }
        finally
        {
            // This block also runs for exceptions that aren't caught here, such as a cancellation,
            // so the page can claim again. The cell may have been destroyed during the await,
            // hence the check before it is touched.
            _claiming = false;
            if (cell.IsAlive()) cell.ShowWaiting(false);
        }
    }
}
