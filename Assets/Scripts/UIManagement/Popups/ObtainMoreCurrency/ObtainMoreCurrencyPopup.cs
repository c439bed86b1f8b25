using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Shop;

namespace Tarnwick.UIManagement.Popups.ObtainMoreCurrency;

public sealed class ObtainMoreCurrencySettings : Asset
{
    [Authored] public IReadOnlyList<ShopCardRecord> OfferCardRecords { get; private set; } = [];

    /// <summary>With -1 no card is marked.</summary>
    [Authored] public int BestValueIndex { get; private set; } = -1;
}

/// <summary>Offers a fixed list of cards when the player is short of something, and closes after a purchase. Each list is a popup file of its own.</summary>
public sealed class ObtainMoreCurrencyPopup : UIPopup
{
    [Authored(Required = true)] private ObtainMoreCurrencySettings settings = null!;
    [Authored(Required = true)] private ObtainMoreCurrencyElement[] offerPanels = [];

    protected override void Open()
    {
        base.Open();
        foreach (var (index, panel) in offerPanels.Index())
        {
            var card = settings.OfferCardRecords.ElementAtOrDefault(index);
            panel.Object.SetActive(card is not null);
            if (card is null) continue;
            panel.Setup(card, bestValue: index == settings.BestValueIndex);
            WhileOpen.Add(() => panel.BuyButton.OnBought += OnClickClose, () => panel.BuyButton.OnBought -= OnClickClose);
        }
    }
}
