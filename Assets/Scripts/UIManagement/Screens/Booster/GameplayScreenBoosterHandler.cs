using Engine;
using Tarnwick.Features;
using Tarnwick.Players;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Decides whether the gameplay screen has a booster button, and offers the permanent booster after a free one has run out.</summary>
public sealed class GameplayScreenBoosterHandler : Component
{
    private PlayerSpawner _playerSpawner = null!;
    private FeatureService _featureService = null!;
    private ShopOfferService _offerService = null!;
    private ShopManager _shopManager = null!;
    private Subscriptions _subscriptions = null!;
    private PlayerBooster? _playerBooster;

    [Authored(Required = true)] public DynamicButton BoosterButton { get; private set; } = null!;

    public bool Available => PlexoraConfig.remoteConfig.toolBooster.enabled && _playerBooster is { Permanent: false };

    public void Construct(PlayerSpawner playerSpawner, FeatureService featureService, ShopOfferService offerService, ShopManager shopManager) =>
        (_playerSpawner, _featureService, _offerService, _shopManager) = (playerSpawner, featureService, offerService, shopManager);

    /// <summary>Offers it once, when the player can have it.</summary>
    public void OfferPaidBooster()
    {
        if (_playerBooster is null || _offerService.GetOffer(_playerBooster.PermanentOfferId) is not { Unlocked: false } offer) return;
        if (!_shopManager.LimitReached(offer)) _shopManager.Trigger(offer.Id);
    }

    protected override void Starting()
    {
        _subscriptions = new Subscriptions(this);
        _subscriptions.Add(() => _playerSpawner.OnSpawned += OnSpawned, () => _playerSpawner.OnSpawned -= OnSpawned);
        _subscriptions.Add(() => _featureService.OnUnlocked += OnUnlocked, () => _featureService.OnUnlocked -= OnUnlocked);
        TakeBooster();
    }

    private void OnSpawned(Player player) => TakeBooster();

    private void OnUnlocked(string feature) => TakeBooster();

    /// <summary>Does nothing until the player has spawned and the feature is unlocked.</summary>
    private void TakeBooster()
    {
        if (_playerBooster is not null || !_playerSpawner.Spawned || !_featureService.Unlocked(FeatureConstants.TOOL_BOOSTER)) return;
        var booster = _playerBooster = _playerSpawner.Player.Booster;
        if (!Available) return;
        BoosterButton.ShowInstant();
        if (booster.FreeCompleted) OfferPaidBooster();
        _subscriptions.Add(() => booster.OnTimerEnd += OnTimerEnd, () => booster.OnTimerEnd -= OnTimerEnd);
        _subscriptions.Add(() => booster.OnActivatePermanent += BoosterButton.Hide, () => booster.OnActivatePermanent -= BoosterButton.Hide);
    }

    /// <summary>The button pops in again, and takes its new look when it is enabled.</summary>
    private void OnTimerEnd()
    {
        BoosterButton.HideInstant();
        BoosterButton.Show();
        OfferPaidBooster();
    }
}
