/*
 * Adds a second button to the claim popup that repeats the roll just made. Open shows it only if
 * the context has a cost. A press either rolls through the gacha screen or, if the inventory falls
 * short, offers the missing currency. ButtonEnabled is shared with the base class, so that closing
 * and rolling again shut each other out.
 */
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Gacha;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.BuyCurrency;
using Tarnwick.UIManagement.Screens.Gacha;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.ClaimReward;

/// <summary>The claim popup after a gacha roll. It also offers the same roll again.</summary>
public sealed class GachaClaimRewardPopup : ClaimRewardPopup
{
    private OpenMoreContext _openMore;
    private Inventory _inventory = null!;
    private ShopManager _shopManager = null!;

    [Authored(Required = true)] private ServerButton openMoreButton = null!;
    [Authored(Required = true)] private Label openMoreTitleLabel = null!;
    [Authored(Required = true)] private Label openMoreButtonLabel = null!;

    public void Construct(GachaClaimRewardPopupContext context, Inventory inventory, ShopManager shopManager) =>
        (_openMore, _inventory, _shopManager) = (context.OpenMoreContext, inventory, shopManager);

    [Callable]
    public void OnClickOpenMore()
    {
        // Rolling needs the gacha screen as host. On another screen, or without a cost, the press
        // does nothing.
        if (!ButtonEnabled || Screen is not GachaScreen gacha || _openMore.RollCost is not { } cost) return;
        if (_inventory.Enough(cost)) RollAgainAsync(gacha, cost).Forget();
        else Screen.Popups.OfferCurrency(_shopManager, cost.ItemId!);
    }

    protected override void Open()
    {
        base.Open();
        openMoreButton.Object.SetActive(_openMore.RollCost is not null);
        if (_openMore.RollCost is not { } cost) return;
        // The sprite of the item itself comes first, and that of its record stands in when there
        // is no item.
        openMoreButtonLabel.Text = $"{(cost.Item?.Sprite ?? cost.ItemRecord?.Sprite)?.Name.ToSpriteTag()} {cost.Amount}";
        var offer = _openMore.CatalogueUI?.GachaEntity.Offers.FirstOrDefault(each => each.Id.Value == _openMore.RollOfferId);
        // The title takes MaxRolls from the matching offer. Without a catalogue or a match it
        // falls back on the cost, so a cost of 10 reads "10x Order".
        openMoreTitleLabel.Text = $"{offer?.RewardDefinition.MaxRolls ?? cost.Amount}x Order";
    }

    /// <summary>The screen goes on with the new roll, so the context's OnClaim doesn't run.</summary>
    private async Task RollAgainAsync(GachaScreen gacha, ItemContainer cost)
    {
        // Set before the await, so that neither button reacts while the roll is running.
        ButtonEnabled = false;
        var request = new GachaModuleRollRequest(_openMore.RollOfferId, _openMore.CatalogueUI?.GachaEntity, cost, _openMore.CatalogueUI);
        // A true result keeps the buttons off, as the popup is on its way out. After false they
        // work again, and the player can retry or close.
        ButtonEnabled = !await openMoreButton.RunAsync(canceller => gacha.Roll(request, canceller), () => ClaimAndClose(onClaim: null));
    }
}
