using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.UIManagement.Fly;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Sorry;

/// <summary>An apology with a gift of gold. It only shows the coins flying; the server has to grant them.</summary>
public sealed class SorryPopup : UIPopup
{
    private const int GOLD_COIN_AMOUNT = 200;

    private CurrencyItemRecord _gold = null!;
    private ItemRepository _items = null!;
    private UIFly _uiFly = null!;
    private ILogger _logger = null!;

    [Authored(Required = true)] private SceneObject claimButton = null!;
    [Authored(Required = true)] private Label rewardAmountText = null!;

    public void Construct(AssetManager assetManager, ItemRepository items, UIFly uiFly, ILogger logger) =>
        (_gold, _items, _uiFly, _logger) = (assetManager.Data.GoldCoin, items, uiFly, logger);

    [Callable]
    public void OnClickClaim()
    {
        if (_items.Get<IItemEntity>(new ItemId(_gold.Id)) is not { } gold)
        {
            _logger.Error("Cannot claim gold coins. Gold coin resource not found.");
            return;
        }
        _uiFly.Run(new UIFlyItemDto(new ItemContainer(gold, GOLD_COIN_AMOUNT), claimButton.Transform, new UIFlySettings(autoConfirm: true)));
        claimButton.SetActive(false);
        OnClickClose();
    }

    protected override void Open()
    {
        base.Open();
        rewardAmountText.Text = $"{_gold.Sprite.Name.ToSpriteTag()} {GOLD_COIN_AMOUNT}";
    }
}
