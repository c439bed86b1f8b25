/*
 * Draws one offer as a row and hands the purchase itself to the OfferBuyButton.
 */
using Engine;
using Tarnwick.Shop;
using Tarnwick.Shop.UI;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.BuyCurrency;

/// <summary>One row of the popup: what the player gets, and its price.</summary>
public sealed class BuyCurrencyPanel : CanvasComponent
{
    [Authored(Required = true)] private OfferBuyButton button = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Image background = null!;
    [Authored(Required = true)] private Sprite[] backgroundSprites = [];
    [Authored] private ParticleSystem? particle;

    public void Rebuild(ShopOfferEntity offer)
    {
        Object.Name = offer.Id;
        // The title names the first item of the reward; an empty reward falls back to the offer's
        // name.
        title.Text = offer.Reward.Items is [var first, ..]
            ? $"get {first.Amount}{"180%".ToSizeTag()}{first.Item?.Sprite.Name.ToSpriteTag()}"
            : offer.OfferName;
        // Backgrounds repeat by row: with three sprites, the row at index 3 gets sprite 0 again.
        // The array needs at least one sprite.
        background.Sprite = backgroundSprites[Transform.SiblingIndex % backgroundSprites.Length];
        button.Show(offer);
    }

    protected override void Starting() => button.OnBought += () => particle?.Play();
}
