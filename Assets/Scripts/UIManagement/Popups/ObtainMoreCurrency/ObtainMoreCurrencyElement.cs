/*
 * Dresses one offer panel from a shop card record and connects its buy button. Setup looks up the
 * offer and its reward amount, then applies the card's images and texts to the authored ones by
 * position.
 */
using System;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Shop;
using Tarnwick.Shop.UI;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Popups.ObtainMoreCurrency;

/// <summary>One offer in the popup, with the look that its card has in the shop.</summary>
public sealed class ObtainMoreCurrencyElement : CanvasComponent
{
    private const string REWARD_AMOUNT_TAG = "<REWARD>";

    private ShopManager _shopManager = null!;
    private ShopOfferService _offerService = null!;

    [Authored(Required = true)] private Image cardBackgroundImage = null!;
    [Authored(Required = true)] private SceneObject bestValueObject = null!;
    [Authored(Required = true)] private Label[] texts = [];
    [Authored(Required = true)] private Image[] images = [];
    [Authored(Required = true)] private DynamicButton visualButton = null!;

    [Authored(Required = true)] public OfferBuyButton BuyButton { get; private set; } = null!;

    public void Construct(ShopManager shopManager, ShopOfferService offerService) => (_shopManager, _offerService) = (shopManager, offerService);

    public void Setup(ShopCardRecord card, bool bestValue)
    {
        // A card whose offer is unknown is a content error, so it throws before anything on the
        // panel changes.
        var offer = _offerService.GetOffer(new ShopOfferId(card.Offer.Id)) ?? throw new ContentException($"The store doesn't sell {card.Offer.Id}");
        var amount = _shopManager.GetRewardAmount(offer.Id).ToSuffixed();
        Object.Name = offer.Id;
        // The story unlocks some offers later.
        Object.SetActive(offer.Visible());
        cardBackgroundImage.Sprite = card.Background;
        bestValueObject.SetActive(bestValue);
        // Zip stops at the shorter list: with three entries and two images, the third entry is
        // dropped.
        foreach (var (entry, image) in card.Images.Zip(images)) entry.Apply(image);
        // The tag matches in any case, so "<reward> Gems" with an amount of "1.5K" reads "1.5K
        // Gems". Titles without the tag stay as they are.
        foreach (var (entry, label) in card.Text.Zip(texts))
            entry.Apply(label, entry.Title.Replace(REWARD_AMOUNT_TAG, amount, StringComparison.OrdinalIgnoreCase));
        visualButton.SetGlowActive(card.ButtonGlow);
        BuyButton.Show(offer, card.ButtonType);
    }
}
