/*
 * Shows the first reward of a shop offer and reports its purchase. Construct finds the offer by
 * the authored record's id, Starting fills the title and the button from it, and a purchase plays
 * the optional particles before OnClickSuccess is raised.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Shop;
using Tarnwick.Shop.UI;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Refuel;

/// <summary>The card of one offer of fuel, which costs either currency or an advert.</summary>
public sealed class RefuelPopupRewardPanel : CanvasComponent
{
    private ShopOfferEntity _offer = null!;

    [Authored(Required = true)] private ShopOfferRecord shopOfferRecord = null!;
    [Authored(Required = true)] private OfferBuyButton button = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored] private ParticleSystem? particles;

    public event Action? OnClickSuccess;

    /// <summary>
    /// A missing offer throws at once, so Starting can use the field without a check.
    /// </summary>
    public void Construct(ShopOfferService offerService) =>
        _offer = offerService.GetOffer(new ShopOfferId(shopOfferRecord.Id)) ?? throw new ContentException($"The server has no offer {shopOfferRecord.Id}");

    protected override void Starting()
    {
        var (item, amount) = _offer.RewardDefinition.TotalItems.First();
        title.Text = $"{item.Sprite.Name.ToSpriteTag()} {amount.Min} {item.Name}";
        button.Show(_offer);
        button.OnBought += OnBought;
    }

    private void OnBought()
    {
        particles?.Play();
        OnClickSuccess.TryInvoke();
    }
}
