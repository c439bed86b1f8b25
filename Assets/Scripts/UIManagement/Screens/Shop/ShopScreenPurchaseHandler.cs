using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.DeficitViewer;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.InfoPopups;
using Utility.Exceptions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>What the player has pressed to buy.</summary>
/// <param name="Source">Rewards fly from this rectangle, and a refusal is shown above it.</param>
/// <param name="OnBought">It lets the pressed view celebrate.</param>
/// <param name="Flies">It is false when the view presents the reward by itself.</param>
public sealed record ShopPurchaseRequest(ShopOfferEntity Offer, RectTransform Source, Action OnBought, bool Flies = true);

/// <summary>Runs the purchases of the shop screen, one at a time, behind a busy cover that leaves however the purchase ends.</summary>
public sealed class ShopScreenPurchaseHandler : Component
{
    private const string FAILED_PURCHASE_MESSAGE = "PURCHASE FAILED";

    private ShopManager _shopManager = null!;
    private ResourceDeficitViewer _deficitViewer = null!;
    private InfoPopupFactory _infoPopups = null!;
    private UIFly _uiFly = null!;
    private CancellationToken _session;
    private bool _busy;

    [Authored(Required = true)] private SceneObject processing = null!;

    public void Construct(ShopManager shopManager, ResourceDeficitViewer deficitViewer, InfoPopupFactory infoPopups, UIFly uiFly, CancellationToken session) =>
        (_shopManager, _deficitViewer, _infoPopups, _uiFly, _session) = (shopManager, deficitViewer, infoPopups, uiFly, session);

    public void Purchase(ShopPurchaseRequest request)
    {
        if (_busy) return;
        if (_shopManager.LimitReached(request.Offer)) _infoPopups.CreateAbove(request.Source, ShopManager.LimitReachedText);
        else if (request.Offer.Cost is { } cost && _deficitViewer.ResourceInDeficit(cost))
            _infoPopups.CreateAbove(request.Source, ResourceDeficitViewer.Refusal(cost));
        else PurchaseAsync(request).Forget();
    }

    private async Task PurchaseAsync(ShopPurchaseRequest request)
    {
        var outcome = new TaskCompletionSource();
        _busy = true;
        processing.SetActive(true);
        _shopManager.OnPurchaseSuccessful += OnSuccess;
        _shopManager.OnPurchaseFailed += OnFailure;
        try
        {
            await _shopManager.PurchaseAsync(request.Offer.Id, _session, buyer: this);
            // The call ends before an advert has been watched.
            await outcome.Task.WaitAsync(_session);
        }
        catch (RpcException)
        {
            // The failure was logged, and its event has told the player.
        }
        finally
        {
            _shopManager.OnPurchaseSuccessful -= OnSuccess;
            _shopManager.OnPurchaseFailed -= OnFailure;
            _busy = false;
            if (this.IsAlive()) processing.SetActive(false);
        }

        void OnSuccess(ShopOfferEntity offer)
        {
            if (Ends(offer)) Celebrate(request);
        }

        void OnFailure(ShopOfferEntity offer)
        {
            if (Ends(offer)) _infoPopups.CreateAbove(request.Source, FAILED_PURCHASE_MESSAGE, failed: true);
        }

        // The player may have left the shop meanwhile, and then there is nothing to show.
        bool Ends(ShopOfferEntity offer) =>
            offer == request.Offer && outcome.TrySetResult() && request.Source.IsAlive() && request.Source.Object.ActiveInHierarchy;
    }

    private void Celebrate(ShopPurchaseRequest request)
    {
        if (request.Flies)
            foreach (var item in request.Offer.Reward.Items) _uiFly.Run(new UIFlyItemDto(item, request.Source, new UIFlySettings(autoConfirm: true)));
        request.OnBought();
    }
}
