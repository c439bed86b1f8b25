using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

public sealed partial class ShopManager
{
    public event Action<ShopOfferEntity>? OnOfferTriggered;

    /// <summary>Raised in place of <see cref="OnOfferTriggered"/> when the player has asked for the offer.</summary>
    public event Action<ShopOfferEntity>? OnOfferAsked;

    /// <summary>The lifetime of a timed offer, or the cool-down of any other, has ended.</summary>
    public event Action<ShopOfferEntity>? OnOfferExpired;

    /// <summary>Unlocks an offer and has it shown in the way that its appearance asks for.</summary>
    /// <param name="asked">The player has pressed a button for this offer, so it opens at once. Any other waits until he has time.</param>
    public void Trigger(string id, bool asked = false)
    {
        if (Find(new ShopOfferId(id)) is not { } offer)
        {
            logger.Warning($"Cannot trigger offer {id} entity was not found.");
            return;
        }
        if (offer is { Claimed: true, OfferType: not ShopOfferType.Reoccurring }) return;
        if (offer is { Appearance: ShopOfferAppearance.Timed, Timer: not null })
        {
            logger.Warning($"Cannot trigger offer {offer.Id} it is already active.");
            return;
        }
        if (offer is { Appearance: ShopOfferAppearance.Timed, Duration: > 0 }) StartTimedOfferExpiry(offer);
        offer.Unlocked = true;
        (asked ? OnOfferAsked : OnOfferTriggered).TryInvoke(offer);
        // An offer on demand is only seen in its popup. If the player closes the game before that opens, the offer must come again.
        if (offer.Appearance is not ShopOfferAppearance.OnDemand) Remember(offer);
    }

    /// <summary>Keeps on the server that the offer has been triggered.</summary>
    public void Remember(ShopOfferEntity offer) =>
        Retry.UntilDone(canceller => shopSystem.TriggerOfferAsync([offer], canceller), sessionCanceller).Forget();

    /// <summary>Starts the countdown that the player sees. The server starts its own when the offer is triggered.</summary>
    public void StartTimedOfferExpiry(ShopOfferEntity offer)
    {
        offer.Unlocked = true;
        offer.Timer = timers.Start(offer.Id, offer.Duration);
    }

    /// <summary>Renewals happen here and not in the views, so they also happen while the shop is closed.</summary>
    private void OnTimerEnded(string id)
    {
        if (Array.Find(Offers, offer => offer.Id.Value == id) is { } offer) OfferTimerEnded(offer);
        else if (Array.Find(Modules, module => module.Id.Value == id) is { } module) Renew(canceller => RenewAsync(module, canceller));
        else Renew(RestockOffers);
    }

    private void OfferTimerEnded(ShopOfferEntity offer)
    {
        offer.Timer = null;
        if (offer.Appearance is not ShopOfferAppearance.Timed) Renew(canceller => RenewAsync(offer, canceller));
        HandleBreadcrumb(offer);
        OnOfferExpired.TryInvoke(offer);
    }

    private void Renew(Func<CancellationToken, Task> call) => Retry.UntilDone(call, sessionCanceller).Forget();

    private async Task RenewAsync(ShopModuleEntity module, CancellationToken canceller)
    {
        await shopSystem.ResetPurchaseAsync([.. OffersOf(module).Select(offer => offer.Id.Value)], canceller);
        shopSystem.UpdateModule(module.Id);
    }

    /// <summary>The timers are read first. If the server's one still runs, the reply names it and the countdown starts again.</summary>
    private async Task RenewAsync(ShopOfferEntity offer, CancellationToken canceller)
    {
        await timerSystem.RefreshAsync(canceller);
        await shopSystem.ResetPurchaseAsync(GetOfferSequenceIds(offer.FirstOfferId ?? offer.Id), canceller);
    }
}
