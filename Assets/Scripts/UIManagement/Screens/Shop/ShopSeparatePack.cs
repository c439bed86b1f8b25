/*
 * Fills a shop card from one offer and turns a tap on it into a purchase request. Construct has to
 * run first, because Initialize reads the price from the shop manager and the theme from the asset
 * database. Initialize also stores the screen that OnClick passes the request to, so a tap needs
 * an initialized card.
 */
using System;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>One pack of a bundle, which can also be bought alone.</summary>
public sealed class ShopSeparatePack : CanvasComponent
{
    private ShopManager _shopManager = null!;
    private AssetManager _assetManager = null!;
    private ShopScreen _screen = null!;

    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Image chestImage = null!;
    [Authored(Required = true)] private Label descriptionLabel = null!;
    [Authored(Required = true)] private Label ribbonLabel = null!;
    [Authored(Required = true)] private ShopCardPanelContainer rewardPanel = null!;
    [Authored] private ShopCardPanel rewardLayout = new();
    [Authored(Required = true)] private DynamicButton purchaseButton = null!;
    [Authored(Required = true)] private Label priceLabel = null!;
    [Authored(Required = true)] private ParticleSystem successFeedbackFx = null!;

    public event Action? OnBought;

    public ShopOfferEntity? OfferEntity { get; private set; }

    public void Construct(ShopManager shopManager, AssetManager assetManager) => (_shopManager, _assetManager) = (shopManager, assetManager);

    public void Initialize(ShopScreen screen, ShopOfferEntity offer)
    {
        _screen = screen;
        purchaseButton.Subject = offer;
        // The look is rebuilt when the offer is a different one, while price and button are set on
        // each call. Calling this again with the same offer after a claim therefore shows CLAIMED
        // and disables the button.
        if (OfferEntity != offer) ShowLook(offer);
        priceLabel.Text = offer.Claimed ? "CLAIMED" : _shopManager.GetPrice(offer.Id);
        purchaseButton.SetType(offer.Claimed ? ButtonType.Disabled : ButtonType.Yellow);
        purchaseButton.Interactable = !offer.Claimed;
    }

    /// <summary>
    /// The callback is handed over with the request and does not run here; the effect and OnBought
    /// wait until the receiver invokes it.
    /// </summary>
    [Callable]
    public void OnClick() => _screen.OnCardClicked(new ShopPurchaseRequest(OfferEntity!, purchaseButton.RectTransform, () =>
    {
        successFeedbackFx.Play();
        OnBought.TryInvoke();
    }));

    private void ShowLook(ShopOfferEntity offer)
    {
        (OfferEntity, Object.Name) = (offer, offer.Id);
        rewardPanel.UpdatePanel(offer.Reward.Items, rewardLayout);
        // A theme is optional. Without a record for the offer's id, the images and both texts stay
        // as they are.
        if (!_assetManager.Database.TryGet<SeparatePackRecord>($"theme.{offer.Id.Value}", out var theme)) return;
        (chestImage.Sprite, backgroundImage.Sprite) = (theme.Chest, theme.Background);
        (descriptionLabel.Text, ribbonLabel.Text) = (theme.Description, theme.RibbonText);
    }
}
