/*
 * Draws a single shop offer and takes it through its purchase. Initialize splits the work in two:
 * ShowLook builds the record's fixed appearance when the record has changed, and ShowState updates
 * price, timers and button each time. A press goes to the screen as a request, whose callback
 * reaches OnBought if the card still shows that offer. OnBought raises OnHide, at once or after an
 * exit animation, and the owning module answers by filling its cards again.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Shows one offer as its <see cref="ShopCardRecord"/> says. After a purchase it stays, moves on in its chain or leaves.</summary>
public sealed class ShopCardPlaceholder : CanvasComponent
{
    private const string REWARD_AMOUNT_TAG = "<REWARD>";

    /// <summary>
    /// Each effect is kept with its template, because the factory needs both to take it back.
    /// </summary>
    private readonly List<(ParticleImage Template, ParticleImage Effect)> _effects = [];
    private ShopManager _shopManager = null!;
    private ShopOfferService _offerService = null!;
    private UIFactory _uiFactory = null!;
    private ShopScreen _screen = null!;
    /// <summary>
    /// Its timer feeds the chain cool-down once the shown offer has been claimed.
    /// </summary>
    private ShopOfferId _listed = null!;

    // A record may change any of this, so it is put back before the next record is shown.
    private Action? _restoreLayout;

    [Authored(Required = true)] private Image cardBackgroundImage = null!;
    [Authored(Required = true)] private Image glow = null!;
    [Authored(Required = true)] private Image[] images = [];
    [Authored(Required = true)] private Label[] texts = [];
    [Authored(Required = true)] private ShopCardPanelContainer panelContainer = null!;
    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private DynamicButton visualButton = null!;
    [Authored(Required = true)] private Label buttonText = null!;
    [Authored(Required = true)] private ShopCountdown cooldown = null!;
    [Authored(Required = true)] private ShopCountdown chainCooldown = null!;
    [Authored(Required = true)] private SceneObject adsIcon = null!;
    [Authored(Required = true)] private SceneObject offerBreadcrumb = null!;
    [Authored(Required = true)] private Label offerBreadcrumbCount = null!;
    [Authored(Required = true)] private BreadcrumbActivator breadcrumbActivator = null!;
    [Authored(Required = true)] private RectTransform idleEffectParent = null!;
    [Authored(Required = true)] private ParticleSystem celebration = null!;
    [Authored(Required = true)] private ShopAnimations animations = null!;

    /// <summary>The card is done with the offer that was bought, and wants its next one.</summary>
    public event Action? OnHide;

    public ShopCardRecord? Card { get; private set; }

    public ShopOfferEntity? OfferEntity { get; private set; }

    /// <summary>The card still shows the offer that was bought, while it slides out or shrinks.</summary>
    public bool Leaving { get; private set; }

    /// <summary>The player has had his share, and the button counts down to the next one.</summary>
    public bool CountsDown { get; private set; }

    /// <summary>
    /// False without an offer, while its timer is set, during the exit and after the claim. The
    /// purchase limit is not part of it: ShowState checks that separately, and a press at the limit
    /// still reaches the purchase handler, which answers with a message.
    /// </summary>
    private bool Buyable => OfferEntity is { Timer: null } offer && !Leaving && !_shopManager.IsClaimedOffer(offer.Id);

    public void Construct(ShopManager shopManager, ShopOfferService offerService, UIFactory uiFactory) =>
        (_shopManager, _offerService, _uiFactory) = (shopManager, offerService, uiFactory);

    /// <param name="listed">The offer that the module lists. The record may belong to a later offer of its chain.</param>
    public void Initialize(ShopScreen shopScreen, ShopCardRecord cardRecord, ShopOfferId listed)
    {
        (_screen, _listed) = (shopScreen, listed);
        var offer = OfferEntity = _offerService.GetOffer(new ShopOfferId(cardRecord.Offer.Id))!;
        Object.SetActive(true);
        // The module calls this on every update, so the look, with its spawned effects, is rebuilt
        // only for a different record. Unload sets Card to null, which forces a rebuild at the
        // next showing.
        if (Card != cardRecord) ShowLook(cardRecord, offer);
        ShowState(cardRecord, offer);
    }

    public void Unload()
    {
        // Clearing the look also returns the effects to the factory. Leaving is reset with it, or
        // the module would go on skipping this card when it is used again.
        ClearLook();
        (OfferEntity, Leaving) = (null, false);
        Object.SetActive(false);
    }

    [Callable]
    public void OnClick()
    {
        if (!Buyable || animations.Arriving) return;
        var offer = OfferEntity!;
        _screen.OnCardClicked(new ShopPurchaseRequest(offer, visualButton.RectTransform, () =>
        {
            // The shop may have been left and opened again meanwhile, and then the card shows something else.
            if (OfferEntity == offer) OnBought();
        }));
    }

    private void ShowLook(ShopCardRecord record, ShopOfferEntity offer)
    {
        // This must come before Card is set, since it resets Card to null, and before the record
        // is applied, since it puts the authored layout back.
        ClearLook();
        Card = record;
        Object.Name = offer.Id;
        cardBackgroundImage.Sprite = record.Background;
        (record.RenderGlow ?? new ShopCardImage()).Apply(glow);
        // Zip stops at the shorter side. With two entries and four images, the last two stay
        // hidden, as ClearLook left them.
        foreach (var (entry, image) in record.Images.Zip(images)) entry.Apply(image);
        // The tag is matched in either case: with a reward amount of 500, "<reward> GEMS" becomes
        // "500 GEMS".
        foreach (var (entry, label) in record.Text.Zip(texts))
            entry.Apply(label, entry.Title.Replace(REWARD_AMOUNT_TAG, $"{_shopManager.GetRewardAmount(offer.Id)}", StringComparison.OrdinalIgnoreCase));
        if (record.Panel is { } panel) panelContainer.UpdatePanel(offer.Reward.Items, panel);
        if (record.IdleParticles is { } idle) Spawn(idle, idleEffectParent);
        foreach (var entry in record.UiFx)
        {
            var effect = Spawn(entry.Particle, cardBackgroundImage.Transform);
            // The effect was spawned under the background, and this index sets its place among the
            // background's children, and so its drawing order.
            effect.SiblingIndex = entry.PlacementInHierarchy;
            entry.ParticleRectSettings?.Apply(effect);
        }
    }

    private void ShowState(ShopCardRecord record, ShopOfferEntity offer)
    {
        // Set before the lines that read it. The module also looks at it each second and updates
        // its cards while one of them counts down.
        CountsDown = _shopManager.LimitReached(offer);
        var available = Buyable && !CountsDown;
        buttonText.Text = _shopManager.GetPrice(offer.Id);
        cooldown.Show(offer.Timer);
        // A claimed offer shows the timer of the listed offer, not its own. In other cases null is
        // passed, which stops the countdown from writing to its label.
        chainCooldown.Show(_shopManager.IsClaimedOffer(offer.Id) ? _offerService.GetOffer(_listed)?.Timer : null);
        button.Subject = offer;
        button.Key = available && offer.ProductType is ShopProductType.Free ? ButtonKey.Continue : ButtonKey.None;
        visualButton.SetType(CountsDown ? ButtonType.Disabled : record.ButtonType);
        visualButton.SetActivated(!available);
        visualButton.SetGlowActive(record.ButtonGlow && available);
        idleEffectParent.Object.SetActive(available);
        adsIcon.SetActive(offer.ProductType is ShopProductType.WatchAd);
        breadcrumbActivator.NodeName = _shopManager.GetBreadcrumbLeaf(offer);

        // The shown offer is taken off the count: a sequence of four gives "3 more", and a
        // sequence of one gives 0, which hides the breadcrumb.
        var offersLeft = _shopManager.GetOfferSequence(offer.Id).Count - 1;
        offerBreadcrumb.SetActive(record.ShowBreadcrumb && offersLeft > 0 && Buyable);
        offerBreadcrumbCount.Text = $"{offersLeft} more";
    }

    private void ClearLook()
    {
        Card = null;
        // The layout is captured on the first call only, before a record has been applied.
        // Captured later, it would hold the look of some record and bring that back as the
        // default.
        _restoreLayout ??= (Action)Delegate.Combine([.. images.Append(glow).Concat<Graphic>(texts).Select(Remember)])!;
        _restoreLayout();
        panelContainer.Unload();
        _effects.ForEach(spawned => _uiFactory.Return(spawned.Template, spawned.Effect));
        _effects.Clear();
    }

    /// <summary>
    /// Reads the part's values now and returns an action that writes them back later. That action
    /// also hides the part, so whatever the next record doesn't fill stays out of sight.
    /// </summary>
    private static Action Remember(Graphic part)
    {
        var (rect, color, label) = (ShopCardRectSettings.Of(part.RectTransform), part.Color, part as Label);
        var letters = new ShopCardText { FontSize = label?.FontSize, AlignmentOptions = label?.Alignment };
        return () =>
        {
            if (label is not null) letters.Apply(label);
            rect.Apply(part.RectTransform);
            part.Color = color;
            part.Object.SetActive(false);
        };
    }

    private RectTransform Spawn(ParticleImage template, Transform parent)
    {
        var effect = _uiFactory.Spawn(template, parent);
        _effects.Add((template, effect));
        return effect.RectTransform;
    }

    private void OnBought()
    {
        celebration.Play();
        // An offer that isn't one-time stays on its card, so the module is asked for an update at
        // once and the card just pops.
        if (OfferEntity is not { OfferType: ShopOfferType.OneTime } bought)
        {
            OnHide.TryInvoke();
            animations.Pop();
            return;
        }
        // From here the module passes over this card and Buyable is false, so an update from the
        // server can't swap the offer in the middle of the animation.
        Leaving = true;
        // The last offer of a chain shrinks away. One with a successor slides out, is refilled
        // through Leave, and then slides in with the new content.
        if (bought.NextOfferId is null) animations.Hide(Leave);
        else animations.SlideOut(() =>
        {
            Leave();
            animations.SlideIn();
        });
    }

    private void Leave()
    {
        // Leaving must be cleared before the event. The module's update runs from OnHide and skips
        // cards that are leaving, so in the other order the old offer would remain.
        Leaving = false;
        OnHide.TryInvoke();
    }
}
