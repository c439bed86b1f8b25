/*
 * Shows a triggered offer as a button that reopens its popup. Show settles which offer the button
 * stands for, then sets its icon and breadcrumb; OnClick later opens the popup for that stored
 * offer, so Show has to run before a click. The subclasses differ in which offer of a category
 * they pick, and the timed one also displays a countdown.
 */
using System.Collections.Generic;
using Corvane.Tickwell;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Breadcrumbs;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ShopOffer;

namespace Tarnwick.Shop.UI;

/// <summary>A side button that keeps a triggered offer, or a category of them, within reach after its popup has closed.</summary>
public abstract class ShopOfferButton : CanvasComponent
{
    private ShopManager _shopManager = null!;
    private ScreenManager _screenManager = null!;
    private ISatellite _satellite = null!;
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private Image icon = null!;
    [Authored(Required = true)] private SceneObject wifiObject = null!;
    [Authored(Required = true)] private BreadcrumbActivator breadcrumbActivator = null!;

    public ShopOfferEntity ShopOfferEntity { get; private set; } = null!;

    /// <summary>
    /// Null when the button stands for a single offer; OnClick passes it on to the popup either
    /// way.
    /// </summary>
    public ShopOfferCategory? OfferCategory { get; private set; }

    public void Construct(ShopManager shopManager, ScreenManager screenManager, ISatellite satellite, AssetManager assetManager) =>
        (_shopManager, _screenManager, _satellite, _assetManager) = (shopManager, screenManager, satellite, assetManager);

    /// <summary>With a category, the button chooses which of its offers it shows.</summary>
    public virtual void Show(ShopOfferEntity offer, ShopOfferCategory? category)
    {
        (ShopOfferEntity, OfferCategory) = (offer = category is null ? offer : Choose(category.Offers), category);
        Object.Name = offer.Id;
        // A single offer borrows the picture of its popup record, and without one the icon keeps
        // its present sprite.
        if (category is not null) category.Category.Icon.Apply(icon);
        else icon.Sprite = _assetManager.FindPopupRecord(offer)?.RenderSprite?.Sprite ?? icon.Sprite;
        breadcrumbActivator.ShowAmount = category is not null;
        breadcrumbActivator.NodeName = category is null ? _shopManager.GetBreadcrumbLeaf(offer) : _shopManager.GetCategoryBreadcrumbLeaf(offer);
    }

    [Callable]
    public void OnClick()
    {
        // Clicks are ignored until a hub screen has fully opened, and also while an offer popup is
        // already active there.
        if (_screenManager.Active is not { ScreenOpened: true } screen || !HubScreenService.IsHub(screen)) return;
        if (screen.Popups.TryGetActive<ShopOfferPopup>(out _)) return;
        // The breadcrumb is marked as viewed only after both checks, so an ignored click leaves it
        // in place.
        _shopManager.ViewBreadcrumb(ShopOfferEntity);
        var context = new ShopOfferPopupContext(ShopOfferEntity, ShopOfferCategory: OfferCategory);
        screen.Popups.Open<ShopOfferPopup>(new OpenRequest { Context = context, SkipQueue = true });
    }

    /// <param name="offers">The newest offer comes first.</param>
    protected abstract ShopOfferEntity Choose(List<ShopOfferEntity> offers);

    protected override void Starting()
    {
        new Subscriptions(this).AddConnection(_satellite, ShowConnection);
        // Sets the icon for the present connection state, without waiting for a change.
        ShowConnection();
    }

    private void ShowConnection() => wifiObject.SetActive(!_satellite.Connected);
}

public sealed class SpecialOfferButton : ShopOfferButton
{
    /// <summary>
    /// Takes the last entry, which is the oldest: from C, B, A it shows A. The list must not be
    /// empty.
    /// </summary>
    protected override ShopOfferEntity Choose(List<ShopOfferEntity> offers) => offers[^1];
}

public sealed class TimedOfferButton : ShopOfferButton
{
    [Authored(Required = true)] private TimerUI timerUI = null!;

    public override void Show(ShopOfferEntity offer, ShopOfferCategory? category)
    {
        base.Show(offer, category);
        // Reads the property and not the parameter, since the base call may have chosen another
        // offer of the category. It must therefore come after that call.
        timerUI.Timer = ShopOfferEntity.Timer;
    }

    /// <summary>
    /// Takes the newest offer: from C, B, A it shows C, and the countdown follows that one. An
    /// empty list would throw here too.
    /// </summary>
    protected override ShopOfferEntity Choose(List<ShopOfferEntity> offers) => offers[0];
}
