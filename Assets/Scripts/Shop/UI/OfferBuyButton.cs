using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.DeficitViewer;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Shop.UI;

/// <summary>The price button of an offer outside the shop screen. It offers what the player is short of, buys, and lets the reward fly.</summary>
public sealed class OfferBuyButton : CanvasComponent
{
    private ShopManager _shopManager = null!;
    private ResourceDeficitViewer _deficitViewer = null!;
    private UIFly _uiFly = null!;
    private ITicker _ticker = null!;
    private ShopOfferEntity _offer = null!;

    /// <summary>The button's colour while it sells.</summary>
    private ButtonType? _look;

    [Authored(Required = true)] private ServerButton serverButton = null!;
    [Authored(Required = true)] private Label priceLabel = null!;

    /// <summary>Raised when the purchase is done and wallet and inventory show it.</summary>
    public event Action? OnBought;

    public bool Waiting => serverButton.Waiting;

    public void Construct(ShopManager shopManager, ResourceDeficitViewer deficitViewer, UIFly uiFly, ITicker ticker) =>
        (_shopManager, _deficitViewer, _uiFly, _ticker) = (shopManager, deficitViewer, uiFly, ticker);

    /// <param name="look">The button's colour, if its view chooses that. Views never set it at the button itself, which turns grey and back.</param>
    public void Show(ShopOfferEntity offer, ButtonType? look = null)
    {
        (_offer, _look) = (offer, look ?? _look);
        serverButton.Button.Subject = offer;
        ShowPrice();
    }

    [Callable]
    public void OnClick()
    {
        if (!serverButton.CheckReady()) return;
        if (_shopManager.LimitReached(_offer)) serverButton.Refuse(ShopManager.LimitReachedText);
        else if (_offer.Cost is { } cost && _deficitViewer.ResourceInDeficit(cost)) serverButton.Refuse(ResourceDeficitViewer.Refusal(cost));
        else serverButton.Run(BuyAsync, () => OnBought.TryInvoke());
    }

    /// <summary>The price can be the time until the next gift.</summary>
    protected override void Starting() => new Subscriptions(this).AddEverySecond(_ticker, ShowPrice);

    private void ShowPrice()
    {
        priceLabel.Text = _shopManager.GetPrice(_offer.Id);
        if (serverButton.Button is not DynamicButton button) return;
        _look ??= button.ButtonType;
        button.SetType(_shopManager.LimitReached(_offer) ? ButtonType.Disabled : _look.Value);
    }

    private async Task BuyAsync(CancellationToken canceller)
    {
        var offer = _offer;
        var outcome = new TaskCompletionSource<bool>();
        _shopManager.OnPurchaseSuccessful += OnSuccess;
        _shopManager.OnPurchaseFailed += OnFailure;
        try
        {
            await _shopManager.PurchaseAsync(offer.Id, canceller, buyer: this);
            // An offer that costs an advert is decided only after the call has returned.
            if (!await outcome.Task.WaitAsync(canceller)) throw new RpcException($"{offer.Id.Value} was not bought");
        }
        finally
        {
            _shopManager.OnPurchaseSuccessful -= OnSuccess;
            _shopManager.OnPurchaseFailed -= OnFailure;
        }

        void OnSuccess(ShopOfferEntity bought)
        {
            if (bought == offer && outcome.TrySetResult(true) && this.IsAlive())
                _uiFly.Run([.. offer.Reward.Items.Select(line => new UIFlyItemDto(line, Transform, new UIFlySettings(autoConfirm: true)))]);
        }

        void OnFailure(ShopOfferEntity refused)
        {
            if (refused == offer) outcome.TrySetResult(false);
        }
    }
}
