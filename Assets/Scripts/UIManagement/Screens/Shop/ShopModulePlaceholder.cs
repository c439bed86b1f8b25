using System.Collections.Generic;
using System.Linq;
using Corvane.Tickwell;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>
/// Shows one module: its title, its countdown, and its cards or packs. It keeps no state of an offer, but fills its cards
/// again whenever the server has sent something. The screen reuses it from tab to tab.
/// </summary>
public sealed class ShopModulePlaceholder : CanvasComponent
{
    private readonly List<ShopCardPlaceholder> _cards = [];
    private readonly List<ShopCardPackPlaceholder> _packs = [];
    private ShopManager _shopManager = null!;
    private ShopOfferService _offerService = null!;
    private AssetManager _assetManager = null!;
    private UIFactory _uiFactory = null!;
    private ITicker _ticker = null!;
    private Subscriptions _whileShown = null!;
    private ShopScreen _screen = null!;

    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label note = null!;
    [Authored(Required = true)] private ShopModuleTimer timer = null!;

    /// <summary>The line of the note or the countdown.</summary>
    [Authored(Required = true)] private SceneObject line = null!;

    /// <summary>In a wide window it takes the place of the missing line, so that the cards of all modules begin at the same height.</summary>
    [Authored(Required = true)] private SceneObject noLine = null!;
    [Authored(Required = true)] private ShopModuleGridHandler gridHandler = null!;
    [Authored(Required = true)] private RectTransform packParent = null!;
    [Authored(Required = true)] private ShopCardPlaceholder cardTemplate = null!;
    [Authored(Required = true)] private ShopCardPackPlaceholder packTemplate = null!;

    [Authored(Required = true)] public ShopAnimations Animations { get; private set; } = null!;

    public ShopModuleEntity? Entity { get; private set; }

    public void Construct(ShopManager shopManager, ShopOfferService offerService, AssetManager assetManager, UIFactory uiFactory, ITicker ticker)
    {
        (_shopManager, _offerService, _assetManager, _uiFactory, _ticker) = (shopManager, offerService, assetManager, uiFactory, ticker);
        _whileShown = new Subscriptions(this);
    }

    public void Initialize(ShopScreen screen, ShopModuleEntity entity)
    {
        (_screen, Entity, title.Text, note.Text) = (screen, entity, entity.Title, entity.Record.Note);
        _whileShown.Add(() => entity.OnIndexesUpdated += UpdateCards, () => entity.OnIndexesUpdated -= UpdateCards);
        _whileShown.Add(() => _offerService.OnUpdated += UpdateCards, () => _offerService.OnUpdated -= UpdateCards);
        _whileShown.AddEverySecond(_ticker, CountDown);
        UpdateCards();
    }

    public void Unload()
    {
        _whileShown.Clear();
        Entity = null;
        _cards.ForEach(card => card.Unload());
        _packs.ForEach(pack => pack.Unload());
        Object.SetActive(false);
    }

    private void CountDown()
    {
        if (_cards.Exists(card => card.CountsDown)) UpdateCards();
    }

    private void UpdateCards()
    {
        if (Entity is not { } entity) return;
        Object.SetActive(true);
        timer.SetTimer(entity);
        line.SetActive(entity.RefreshCardDuration > 0 || note.Text != "");
        noLine.SetActive(!line.ActiveSelf);
        var offers = entity.RecordsOnShow.Select(record => new ShopOfferId(record.Id)).ToList();
        var shown = entity.Type is ShopModuleType.Pack ? ShowPacks(offers) : ShowCards(offers);
        gridHandler.Arrange(entity.Record);
        Object.SetActive(shown > 0 || entity.RefreshCardDuration > 0);
    }

    private int ShowPacks(List<ShopOfferId> offers)
    {
        var bundles = offers.Select(_offerService.GetOffer).OfType<ShopOfferEntity>().ToList();
        while (_packs.Count < bundles.Count) _packs.Add(_uiFactory.Spawn(packTemplate, packParent));
        foreach (var (pack, bundle) in _packs.Zip(bundles)) pack.Initialize(_screen, bundle);
        return bundles.Count;
    }

    /// <summary>Each offer of the module keeps its own card, so that a card can move along its chain.</summary>
    private int ShowCards(List<ShopOfferId> offers)
    {
        while (_cards.Count < offers.Count) AddCard();
        foreach (var (index, card) in _cards.Index())
        {
            // A card that is on its way out asks for an update when it has left.
            if (card.Leaving) continue;
            if (index < offers.Count && FindCard(offers[index]) is { } record) card.Initialize(_screen, record, offers[index]);
            else card.Unload();
        }
        return _cards.Count(card => card.Object.ActiveSelf);
    }

    private void AddCard()
    {
        var card = _uiFactory.Spawn(cardTemplate, gridHandler.Transform);
        card.OnHide += UpdateCards;
        _cards.Add(card);
    }

    private ShopCardRecord? FindCard(ShopOfferId listed)
    {
        if (_shopManager.GetCardOffer(listed) is not { } offer) return null;
        if (_assetManager.Database.TryGet<ShopCardRecord>(ShopCardRecord.IdOf(offer.Id), out var record)) return record;
        Log.Error($"Card record with ID: {ShopCardRecord.IdOf(offer.Id)} not found!", this);
        return null;
    }
}
