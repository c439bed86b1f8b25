/*
 * Looks up the authored offer, starts its countdown if that is due, and shows it in a popup that
 * skips the queue. The countdown is started before the popup gets the offer. The server is told in
 * the background, and the popup does not wait for the answer.
 */
using System.Threading;
using Engine;
using Tarnwick.Drone;
using Tarnwick.Server.Shop;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ShopOffer;
using Tarnwick.Utility;

namespace Tarnwick.Interactions.ClickActions;

/// <summary>Presents an offer. A timed one starts its countdown the first time that it is shown.</summary>
public sealed class OpenShopOfferAction : Component, IAction
{
    private ScreenManager _screenManager = null!;
    private ShopManager _shopManager = null!;
    private ShopOfferService _offers = null!;
    private ShopSystem _shopSystem = null!;
    private DroneManager _drone = null!;
    private CancellationToken _session;

    [Authored(Required = true)] private ShopOfferRecord offerRecord = null!;

    public void Construct(
        ScreenManager screenManager, ShopManager shopManager, ShopOfferService offers, ShopSystem shopSystem, DroneManager drone, CancellationToken session) =>
        (_screenManager, _shopManager, _offers, _shopSystem, _drone, _session) = (screenManager, shopManager, offers, shopSystem, drone, session);

    [Callable]
    public void Execute()
    {
        // An unknown offer throws here, before a countdown is started or a popup opened.
        var offer = _offers.GetOffer(new ShopOfferId(offerRecord.Id)) ?? throw new ContentException($"The server lacks the offer {offerRecord.Id}");
        // A timed offer with a duration of 3600 and no timer passes; once it has a timer, a press
        // only shows the popup. A duration of 0 starts no countdown.
        if (offer is { Appearance: ShopOfferAppearance.Timed, Duration: > 0, Timer: null })
        {
            _shopManager.StartTimedOfferExpiry(offer);
            // Tied to the session and not to this component's lifetime, so destroying the building
            // does not cancel the retries.
            Retry.UntilDone(canceller => _shopSystem.TriggerOfferAsync([offer], canceller), _session).Forget();
        }
        _screenManager.OpenPopup<ShopOfferPopup>(new OpenRequest { Context = new ShopOfferPopupContext(offer), SkipQueue = true });
        _drone.SelectableBuildingManager.DeselectActiveBuilding();
    }
}
