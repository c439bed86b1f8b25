/*
 * Turns the shop manager's offer events into popups, flying particles and side buttons.
 * OnOfferTriggered chooses by the offer's appearance and by whether a hub screen is open.
 * Scheduled popups wait until the player is free, and the callback they carry sends a particle to
 * the button, which is created or updated when the particle lands. Buttons and categories sit in
 * two dictionaries under the same key, so RemoveButton can hand a button on to the next offer of
 * its category. Construct must run before Starting, which subscribes and shows the offers that
 * already run.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ShopOffer;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop.UI;

/// <summary>Presents triggered offers outside the shop, and owns the side buttons of the timed and special offers that still run.</summary>
public sealed class ShopOfferUIManager : CanvasComponent
{
    private const float BurstSeconds = 2;

    /// <summary>A player who has stopped for less may only have changed his way.</summary>
    private const float RestSeconds = 1;

    // The offers of one category and appearance share a button. Any other offer has one of its own.
    private readonly Dictionary<(string, ShopOfferAppearance), ShopOfferButton> _buttons = [];
    /// <summary>
    /// Entries stay when their last offer goes, so a later offer with the same key joins the same
    /// category object.
    /// </summary>
    private readonly Dictionary<(string, ShopOfferAppearance), ShopOfferCategory> _categories = [];
    private Container _container = null!;
    private ShopManager _shopManager = null!;
    private ShopOfferService _offerService = null!;
    private ScreenManager _screenManager = null!;
    private AssetManager _assetManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private PlayerPlaceService _place = null!;
    private UIFactory _uiFactory = null!;
    private UIFly _uiFly = null!;
    private UIFlyParticleSequence _flySequence = null!;

    [Authored(Required = true)] private TimedOfferButton timedOfferButtonTemplate = null!;
    [Authored(Required = true)] private SpecialOfferButton specialOfferButtonTemplate = null!;
    [Authored(Required = true)] private UIFlyerParticle uiFlyerParticleTemplate = null!;
    [Authored(Required = true)] private ParticleSystem flyEndParticleTemplate = null!;

    /// <summary>The place where the next button will appear.</summary>
    [Authored(Required = true)] private RectTransform bottomPivot = null!;

    /// <summary>Null while no screen with a shop button is open.</summary>
    public RectTransform? ShopButtonRect => _screenManager.Active switch
    {
        GameplayScreen street => street.ShopButton.RectTransform,
        OverviewScreen overview => overview.ShopButton.RectTransform,
        _ => null,
    };

    /// <summary>
    /// False as well while no screen is active.
    /// </summary>
    private bool OnHub => _screenManager.Active is { } screen && HubScreenService.IsHub(screen);

    /// <summary>
    /// Also false while no player is spawned, so scheduled popups wait for one.
    /// </summary>
    private bool PlayerHasTime => _place.FreeInTown && _playerSpawner.Player is { Busy: false };

    public void Construct(
        Container container, ShopManager shopManager, ShopOfferService offerService, ScreenManager screenManager, AssetManager assetManager,
        PlayerSpawner playerSpawner, PlayerPlaceService place, UIFactory uiFactory, UIFly uiFly, UIFlyParticleSequence flySequence)
    {
        (_container, _shopManager, _offerService, _screenManager, _assetManager) = (container, shopManager, offerService, screenManager, assetManager);
        (_playerSpawner, _place, _uiFactory, _uiFly, _flySequence) = (playerSpawner, place, uiFactory, uiFly, flySequence);
    }

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _shopManager.OnOfferTriggered += OnOfferTriggered, () => _shopManager.OnOfferTriggered -= OnOfferTriggered);
        subscriptions.Add(() => _shopManager.OnOfferAsked += OnOfferAsked, () => _shopManager.OnOfferAsked -= OnOfferAsked);
        subscriptions.Add(() => _shopManager.OnOfferExpired += RemoveButton, () => _shopManager.OnOfferExpired -= RemoveButton);
        subscriptions.Add(() => _shopManager.OnPurchaseSuccessful += RemoveButton, () => _shopManager.OnPurchaseSuccessful -= RemoveButton);
        subscriptions.Add(() => _offerService.OnUpdated += RefreshButtons, () => _offerService.OnUpdated -= RefreshButtons);
        // Offers that were triggered before the subscription raise no event here, so their buttons
        // are made now. ShowButton leaves out those no longer available.
        foreach (var offer in _shopManager.Offers.Where(WantsButton)) ShowButton(offer);
    }

    private static bool WantsButton(ShopOfferEntity offer) => offer.Appearance is ShopOfferAppearance.Timed or ShopOfferAppearance.Special;

    /// <summary>
    /// An offer without a category falls back to its own id and so shares with no other. Two Timed
    /// offers of category "x" both get ("x", Timed), while a Special one of "x" gets ("x", Special)
    /// and a second button.
    /// </summary>
    private static (string, ShopOfferAppearance) KeyOf(ShopOfferEntity offer) => (offer.ScreenCategory?.Id ?? offer.Id.Value, offer.Appearance);

    private void OnOfferTriggered(ShopOfferEntity offer)
    {
        // Without a category, a button under this key means that this very offer is already on
        // show. With one, the button may stand for another offer, so the new one must still be
        // presented.
        if (offer.ScreenCategory is null && _buttons.ContainsKey(KeyOf(offer))) return;
        // Runs before the choice below, so it also happens for offers that match no case, such as
        // a Popup offer away from the hub or a Silent one without a player.
        _shopManager.HandleBreadcrumb(offer);
        switch (offer.Appearance)
        {
            case ShopOfferAppearance.Silent when _playerSpawner.Player is { } player:
                Fly(player.Pawn.Transform, ShopButtonRect);
                break;
            case ShopOfferAppearance.OnDemand:
                SchedulePopup(new ShopOfferPopupContext(offer));
                break;
            case ShopOfferAppearance.Popup when OnHub:
                SchedulePopup(new ShopOfferPopupContext(offer, () => FlyFromPopup(offer, ShopButtonRect)));
                break;
            case ShopOfferAppearance.Timed or ShopOfferAppearance.Special when OnHub:
                // A category that already has a button receives the particle there; otherwise it
                // flies to where the new button will appear. The target is chosen now but used
                // after the popup, so Fly checks again that it is alive.
                var target = _buttons.GetValueOrDefault(KeyOf(offer))?.RectTransform ?? bottomPivot;
                // The offer joins its category at once, so the category is complete when the popup
                // opens, but the button waits for the particle to land.
                SchedulePopup(new ShopOfferPopupContext(offer, () => FlyFromPopup(offer, target, () => ShowButton(offer)), AddToCategory(offer)));
                break;
            case ShopOfferAppearance.Timed or ShopOfferAppearance.Special:
                // A popup would interrupt this screen, but the offer must not run out unseen.
                ShowButton(offer);
                break;
        }
    }

    /// <summary>
    /// Skips the wait for a free player and asks to be put ahead of queued popups, because this
    /// offer was asked for.
    /// </summary>
    private void OnOfferAsked(ShopOfferEntity offer) => OpenPopup(new ShopOfferPopupContext(offer), overOthers: true);

    private void SchedulePopup(ShopOfferPopupContext context) => SchedulePopupAsync(context).Forget();

    /// <summary>Waits until the player has time. Another offer that has waited may take it first.</summary>
    private async Task SchedulePopupAsync(ShopOfferPopupContext context)
    {
        // The record can lengthen the rest but not shorten it: 0.5 gives 1 second, 3 gives 3, and
        // a missing record gives 1.
        var delay = Math.Max(RestSeconds, _assetManager.FindPopupRecord(context.ShopOfferEntity)?.AppearanceDelay ?? 0);
        do
        {
            // The player must be free before the delay and again after it. If he is busy when it
            // ends, the loop waits for him anew and then repeats the full delay.
            await Tasks.WaitUntil(() => PlayerHasTime, Lifetime);
            await Tasks.Delay(delay, Lifetime);
        }
        while (!PlayerHasTime);
        // The one that was here first may still be loading.
        OpenPopup(context, overOthers: false);
    }

    /// <summary>The player may have bought the offer in the shop meanwhile.</summary>
    private void OpenPopup(ShopOfferPopupContext context, bool overOthers)
    {
        var offer = context.ShopOfferEntity;
        var onDemand = offer.Appearance is ShopOfferAppearance.OnDemand;
        // Checked when opening, not when scheduling, since the wait can be long. On-demand offers
        // are judged only by whether they were purchased, the others by their availability.
        if (onDemand ? _shopManager.Purchased(offer.Id) : !offer.Available()) return;
        // Passed on as OnOpen instead of being called here, so that an offer is remembered for its
        // popup opening and not for the mere request.
        Action<UIPopup>? remember = onDemand ? _ => _shopManager.Remember(offer) : null;
        _screenManager.Active!.Popups.Open<ShopOfferPopup>(new OpenRequest { Context = context, SkipQueue = overOthers, OnOpen = remember });
    }

    private void FlyFromPopup(ShopOfferEntity offer, RectTransform? target, Action? onLanded = null)
    {
        // When the offer is no longer available after the popup, nothing flies and onLanded
        // doesn't run, so no button appears for it.
        if (offer.Available() && _screenManager.Active is { } screen) Fly(screen.Transform, target, onLanded);
    }

    private void Fly(Transform start, RectTransform? target, Action? onLanded = null)
    {
        // The target may be gone by now. A flight with onLanded must still end somewhere, or its
        // button would never show, so it goes to the bottom pivot. One without it is only
        // decoration and is dropped.
        if (!target.IsAlive()) target = onLanded is null ? null : bottomPivot;
        if (target is null) return;
        var settings = new UIFlySettings(flySequence: _flySequence, autoConfirm: true) { OnComplete = Land };
        _uiFly.Run(new UIFlyRequest(start, target, new UIFlyerParticleDto(uiFlyerParticleTemplate), 1, settings));

        void Land()
        {
            // The target can also vanish during the flight. Only the burst depends on it; onLanded
            // runs either way.
            if (target.IsAlive()) BurstAt(target);
            onLanded.TryInvoke();
        }
    }

    private void BurstAt(RectTransform target)
    {
        var burst = _uiFactory.Spawn(flyEndParticleTemplate, _uiFly.Transform);
        burst.Transform.Position = target.Position;
        burst.Play();
        // Counted in unscaled time, so a paused or slowed game doesn't keep the burst from going
        // back to the factory.
        Tweens.Later(BurstSeconds, () => _uiFactory.Return(flyEndParticleTemplate, burst)).Unscaled().For(burst);
    }

    /// <summary>
    /// Returns null for an offer without a category. It can be called repeatedly for one offer: the
    /// popup path does so before the popup, and ShowButton again after landing.
    /// </summary>
    private ShopOfferCategory? AddToCategory(ShopOfferEntity offer)
    {
        if (offer.ScreenCategory is not { } record) return null;
        if (!_categories.TryGetValue(KeyOf(offer), out var category)) _categories[KeyOf(offer)] = category = new ShopOfferCategory(record);
        // The newest goes first: A and then B give [B, A]. RemoveButton relies on this order when
        // it picks the next offer to show.
        if (!category.Offers.Contains(offer)) category.Offers.Insert(0, offer);
        return category;
    }

    private void ShowButton(ShopOfferEntity offer)
    {
        // The offer may have run out or been bought while its popup was open or its particle was
        // flying.
        if (!offer.Available()) return;
        if (!_buttons.TryGetValue(KeyOf(offer), out var button))
        {
            ShopOfferButton template = offer.Appearance is ShopOfferAppearance.Timed ? timedOfferButtonTemplate : specialOfferButtonTemplate;
            _buttons[KeyOf(offer)] = button = _container.Instantiate(template, Transform);
            // Taking the pivot's index pushes the pivot one place on, from 3 to 4 for example, so
            // the next button lands after this one.
            button.Transform.SiblingIndex = bottomPivot.SiblingIndex;
        }
        button.Show(offer, AddToCategory(offer));
    }

    /// <summary>The server's reply can replace an offer's countdown, or tell of a purchase whose own reply was lost.</summary>
    private void RefreshButtons()
    {
        // Copied first, because RemoveButton can take entries out of the dictionary during the
        // loop.
        foreach (var offer in _buttons.Values.Select(button => button.ShopOfferEntity).ToArray())
        {
            if (offer.Available()) ShowButton(offer);
            else RemoveButton(offer);
        }
    }

    private void RemoveButton(ShopOfferEntity offer)
    {
        var category = _categories.GetValueOrDefault(KeyOf(offer));
        // Done before looking for a button, because an offer whose popup is still waiting is in
        // its category without having a button yet.
        category?.Offers.Remove(offer);
        // Purchases of all appearances arrive here, and many such offers have no button.
        if (!_buttons.TryGetValue(KeyOf(offer), out var button)) return;
        // From [B, A], removing B leaves the button to A. It is destroyed only when the category
        // is empty or the offer has none.
        if (category is { Offers: [var other, ..] }) button.Show(other, category);
        else if (_buttons.Remove(KeyOf(offer))) button.Object.Destroy();
    }
}
