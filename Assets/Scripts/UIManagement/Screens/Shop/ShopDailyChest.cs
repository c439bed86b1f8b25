/*
 * Presents the daily free offer as a chest whose sprite, glow, button and title all follow the
 * offer's Claimed flag. Construct comes first, then Initialize stores the screen and offer and
 * draws the chest. A press sends a purchase request through the screen, and its success callback
 * redraws the chest and opens the reward popup.
 */
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;

namespace Tarnwick.UIManagement.Screens;

/// <summary>The free chest beside a bundle. It is closed while it can be taken, and stands open during its cool-down.</summary>
public sealed class ShopDailyChest : CanvasComponent
{
    private const string DAILY_CHEST_TITLE = "FREE";

    private ShopManager _shopManager = null!;
    private ShopScreen _screen = null!;
    /// <summary>
    /// Kept as a reference, so that Refresh reads Claimed and Timer anew at each call. It is null
    /// until Initialize, which must therefore precede a press.
    /// </summary>
    private ShopOfferEntity _offer = null!;

    [Authored(Required = true)] private Image dailyChestImage = null!;
    [Authored(Required = true)] private SceneObject dailyChestGlow = null!;
    [Authored(Required = true)] private Sprite dailyChestClosedSprite = null!;
    [Authored(Required = true)] private Sprite dailyChestOpenedSprite = null!;
    [Authored(Required = true)] private Sprite chestRewardSprite = null!;
    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private DynamicButton visualButton = null!;
    [Authored(Required = true)] private Label dailyChestTimerTitle = null!;
    [Authored(Required = true)] private ShopCountdown countdown = null!;
    [Authored(Required = true)] private BreadcrumbActivator breadcrumbActivator = null!;

    public void Construct(ShopManager shopManager) => _shopManager = shopManager;

    public void Initialize(ShopScreen screen, ShopOfferEntity offer)
    {
        (_screen, _offer) = (screen, offer);
        breadcrumbActivator.NodeName = _shopManager.GetBreadcrumbLeaf(offer);
        Refresh();
    }

    [Callable]
    public void OnClickDailyOffer()
    {
        // A claimed chest ignores the press. Flies is false because OnBought shows the items in a
        // popup, and they would otherwise be presented twice.
        if (!_offer.Claimed) _screen.OnCardClicked(new ShopPurchaseRequest(_offer, visualButton.RectTransform, OnBought, Flies: false));
    }

    private void Refresh()
    {
        dailyChestImage.Sprite = _offer.Claimed ? dailyChestOpenedSprite : dailyChestClosedSprite;
        dailyChestGlow.SetActive(!_offer.Claimed);
        button.Key = _offer.Claimed ? ButtonKey.None : ButtonKey.Continue;
        visualButton.SetType(_offer.Claimed ? ButtonType.Disabled : ButtonType.Positive);
        dailyChestTimerTitle.Text = _offer.Claimed ? "CLAIMED" : DAILY_CHEST_TITLE;
        // Without a timer the countdown writes nothing, so its label keeps its text.
        countdown.Show(_offer.Timer);
    }

    private void OnBought()
    {
        // The chest is redrawn first, so that it is up to date behind the popup.
        Refresh();
        // The popup gets the offer's reward items, with the chest's own sprite as banner.
        var context = new ClaimRewardPopupContext(_offer.Reward.Items) { Banner = chestRewardSprite };
        _screen.Popups.Open<ClaimRewardPopup>(new OpenRequest { Context = context, SkipQueue = true });
    }
}
