using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.Shop;
using Tarnwick.Shop.UI;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.PageCounter;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.ShopOffer;

/// <param name="ShopOfferCategory">With more than one offer in it, the popup pages through them.</param>
/// <param name="FormatStringValues">Each array fills the placeholders of one formatted text of the popup's record, in order.</param>
public readonly record struct ShopOfferPopupContext(
    ShopOfferEntity ShopOfferEntity, Action? OnClose = null, ShopOfferCategory? ShopOfferCategory = null, IReadOnlyList<string[]>? FormatStringValues = null)
    : IPopupContext;

/// <summary>Presents one offer with the look of its <see cref="ShopPopupRecord"/>.</summary>
public sealed class ShopOfferPopup : UIPopup
{
    // The player may still be tapping when the popup appears, so a tap beside it closes it only after this time.
    private const float OutsideCloseSeconds = 1;

    private readonly List<(ParticleImage Template, ParticleImage Effect)> _effects = [];
    private ShopOfferPopupContext _context;
    private AssetManager _assetManager = null!;
    private ShopManager _shopManager = null!;
    private UIFactory _uiFactory = null!;
    private ILogger _logger = null!;
    private ShopOfferEntity[] _pages = [];
    private bool _bought;

    [Authored(Required = true)] private Button invisibleCloseButton = null!;
    [Authored(Required = true)] private OfferBuyButton buyButton = null!;
    [Authored(Required = true)] private SceneObject navigation = null!;
    [Authored(Required = true)] private PageCounter pageCounter = null!;
    [Authored(Required = true)] private TimerUI timerUI = null!;
    [Authored(Required = true)] private Image timerBackground = null!;
    [Authored(Required = true)] private Image background = null!;
    [Authored(Required = true)] private Image render = null!;
    [Authored(Required = true)] private Image renderGlow = null!;
    [Authored(Required = true)] private Image panelTitleBackground = null!;
    [Authored(Required = true)] private Label[] textLabels = [];
    [Authored(Required = true)] private ShopCardPanelContainer[] panelContainers = [];
    [Authored(Required = true)] private ParticleSystem uiParticle = null!;
    [Authored] private Image[] backgroundOverlays = [];
    [Authored] private Image[] additionalImages = [];
    [Authored] private float popupCloseDelay = 0.5f;

    public ShopOfferEntity ShopOfferEntity { get; private set; } = null!;

    public void Construct(ShopOfferPopupContext context, AssetManager assetManager, ShopManager shopManager, UIFactory uiFactory, ILogger logger) =>
        (_context, _assetManager, _shopManager, _uiFactory, _logger) = (context, assetManager, shopManager, uiFactory, logger);

    public void SetOfferPage(int index) => Show(_pages[pageCounter.SetPage(index)]);

    [Callable]
    public void OnClickNextPage() => Turn(pageCounter.NextPage);

    [Callable]
    public void OnClickPreviousPage() => Turn(pageCounter.PreviousPage);

    public override void OnClickClose()
    {
        if (!_bought) base.OnClickClose();
    }

    protected override void Open()
    {
        base.Open();
        _pages = _context.ShopOfferCategory is { Offers.Count: > 1 } category ? [.. category.Offers] : [_context.ShopOfferEntity];
        navigation.SetActive(_pages.Length > 1);
        pageCounter.Setup(_pages.Length);
        SetOfferPage(0);
        invisibleCloseButton.Interactable = false;
        Tweens.Later(OutsideCloseSeconds, () => invisibleCloseButton.Interactable = true).Unscaled().For(this);
        WhileOpen.Add(() => buyButton.OnBought += Celebrate, () => buyButton.OnBought -= Celebrate);
        WhileOpen.Add(() => _shopManager.OnOfferExpired += OnOfferExpired, () => _shopManager.OnOfferExpired -= OnOfferExpired);
    }

    protected override void Close()
    {
        base.Close();
        _context.OnClose.TryInvoke();
    }

    protected override void Closed()
    {
        ReturnEffects();
        base.Closed();
    }

    private static void Apply(ShopCardImage? entry, Image image)
    {
        if (entry is null) image.Object.SetActive(false);
        else entry.Apply(image);
    }

    private void Turn(Func<int> turn)
    {
        if (_bought || buyButton.Waiting) return;
        Show(_pages[turn()]);
        _shopManager.ViewBreadcrumb(ShopOfferEntity);
    }

    private void OnOfferExpired(ShopOfferEntity offer)
    {
        if (_pages.Contains(offer)) OnClickClose();
    }

    private void Celebrate()
    {
        _bought = true;
        buyButton.Object.SetActive(false);
        uiParticle.Play();
        Audio(Sounds.InputFeedback.CompletePurchase);
        Tweens.Later(popupCloseDelay, base.OnClickClose).Unscaled().For(this);
    }

    private void Show(ShopOfferEntity offer)
    {
        ShopOfferEntity = offer;
        buyButton.Show(offer);
        timerBackground.Object.SetActive(offer.Timer is not null);
        timerUI.Timer = offer.Timer;
        if (_assetManager.FindPopupRecord(offer) is { } record) ShowLook(record);
        else _logger.Warning($"{offer.Id.Value} record could not be found");
    }

    private void ShowLook(ShopPopupRecord record)
    {
        background.Sprite = record.Background ?? background.Sprite;
        timerBackground.Sprite = record.TimerBackground ?? timerBackground.Sprite;
        Apply(record.RenderSprite, render);
        Apply(record.RenderGlow, renderGlow);
        foreach (var (index, image) in backgroundOverlays.Index()) Apply(record.BackgroundOverlays.ElementAtOrDefault(index), image);
        foreach (var (index, image) in additionalImages.Index()) Apply(record.AdditionalImages.ElementAtOrDefault(index), image);
        ShowReward(record);
        ShowTexts(record);
        ReturnEffects();
        foreach (var entry in record.UiFx.OrderByDescending(entry => entry.PlacementInHierarchy))
        {
            var effect = _uiFactory.Spawn(entry.Particle, background.Transform);
            effect.Transform.SiblingIndex = entry.PlacementInHierarchy;
            entry.ParticleRectSettings?.Apply(effect.RectTransform);
            _effects.Add((entry.Particle, effect));
        }
    }

    private void ShowReward(ShopPopupRecord record)
    {
        var items = ShopOfferEntity.Reward.Items;
        foreach (var container in panelContainers) container.Unload();
        foreach (var (container, panel) in panelContainers.Zip(record.Panel).Take(items.Length)) container.UpdatePanel(items, panel);
        Apply(items.Length > 0 && record.Panel.Count > 0 ? record.PanelTitleBackground : null, panelTitleBackground);
    }

    private void ShowTexts(ShopPopupRecord record)
    {
        foreach (var label in textLabels) label.Object.SetActive(false);
        var formatted = 0;
        foreach (var (entry, label) in record.Text.Zip(textLabels))
        {
            var values = entry.ApplyStringFormat ? _context.FormatStringValues?.ElementAtOrDefault(formatted++) : null;
            entry.Apply(label, values is null ? null : string.Format(CultureInfo.InvariantCulture, entry.Title, [.. values]));
        }
    }

    private void ReturnEffects()
    {
        foreach (var (template, effect) in _effects) _uiFactory.Return(template, effect);
        _effects.Clear();
    }
}

public static class ShopPopupRecordExt
{
    public static ShopPopupRecord? FindPopupRecord(this AssetManager assetManager, ShopOfferEntity offer)
    {
        var id = $"popup_{offer.Id.Value}";
        return assetManager.Database.Contains(id) && assetManager.Database.TryGet<ShopPopupRecord>(id, out var record) ? record : null;
    }
}
