using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Ads;
using Tarnwick.AssetManagement;
using Tarnwick.Breadcrumbs;
using Tarnwick.Businesses;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Quotas;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Timers;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

/// <summary>
/// What views and the story use of the shop. This file holds its offers, modules and prices; the other parts hold
/// purchases, triggers with their countdowns, and badges.
/// </summary>
public sealed partial class ShopManager(
    ILogger logger, ISatellite satellite, AssetManager assetManager, IPurchaseService purchaseService, Lazy<AdsManager> adsManager,
    ShopOfferService offerService, ShopModuleService moduleService, ShopModuleMiddleware moduleMiddleware, ShopTimers timers, ShopSystem shopSystem,
    TimerSystem timerSystem, InventorySystem inventorySystem, EconomySystem economySystem, BackendEnergiesSystem energiesSystem,
    BreadcrumbService breadcrumbs, FeatureService featureService, LevelManager levelManager, BusinessService businessService, QuotasRepository quotas,
    Supervisor supervisor, CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    public const string LimitReachedText = "one gift a day";

    /// <summary>The story has opened the shop.</summary>
    public event Action? OnUnlocked;

    public bool Unlocked => featureService.Unlocked(FeatureConstants.SHOP);

    public ShopOfferEntity[] Offers => field ??= offerService.GetOffers();

    public ShopModuleEntity[] Modules => field ??= moduleService.GetModules();

    public void Initialize()
    {
        purchaseService.OnPurchaseSuccessful += HandleSuccessfulPurchase;
        purchaseService.OnPurchaseFailure += HandleFailedPurchase;
        purchaseService.OnPurchasePending += HandlePurchasePending;
        levelManager.OnLoaded += OnLevelLoaded;
        businessService.OnUpgradeCompleted += OnBusinessUpgraded;
        timers.OnEnded += OnTimerEnded;
        offerService.OnUpdated += RefreshBreadcrumbs;
        if (!Unlocked) featureService.OnUnlocked += OnFeatureUnlocked;
        foreach (var module in Modules)
        {
            foreach (var offer in OffersOf(module)) offer.SetShopCategory(module.Category);
            if (module is { DrawsCards: true, CardIndexes: [] }) shopSystem.UpdateModule(module.Id);
            module.OnIndexesUpdated += RefreshBreadcrumbs;
        }
        UnlockModules();
    }

    public void Dispose()
    {
        purchaseService.OnPurchaseSuccessful -= HandleSuccessfulPurchase;
        purchaseService.OnPurchaseFailure -= HandleFailedPurchase;
        purchaseService.OnPurchasePending -= HandlePurchasePending;
        timers.OnEnded -= OnTimerEnded;
        offerService.OnUpdated -= RefreshBreadcrumbs;
    }

    public bool Purchased(ShopOfferId id) => offerService.Purchased(id);

    /// <summary>Returns the text for the offer's button.</summary>
    public string GetPrice(ShopOfferId id) => offerService.GetOffer(id) switch
    {
        { ProductType: ShopProductType.Consumable or ShopProductType.NonConsumable } offer => LimitOf(offer) switch
        {
            null => purchaseService.GetLocalizedProductPriceById(id),
            { Available: true } => "TODAY'S GIFT",
            var limit => $"<size=85%>next gift in {supervisor.GetRemainingDuration(limit.ResetTimer).ToTimer(offset: 0)}</size>",
        },
        not null when IsClaimedOffer(id) => "CLAIMED",
        { ProductType: ShopProductType.Free or ShopProductType.WatchAd } => "FREE",
        { Cost: { } cost } => $"{cost.Item?.Sprite.Name.ToSpriteTag()}{cost.Amount}",
        _ => "",
    };

    /// <summary>Tells whether the player has had his share of such offers for now.</summary>
    public bool LimitReached(ShopOfferEntity offer) => LimitOf(offer) is { Available: false };

    /// <summary>Returns the least amount of the offer's first reward.</summary>
    public int GetRewardAmount(ShopOfferId id) => offerService.GetOffer(id)?.RewardDefinition.TotalItems.Values.FirstOrDefault().Min ?? 0;

    /// <summary>Finds the offers that sell an item.</summary>
    public bool TryGetShopOfferRecords(ItemId itemId, out IEnumerable<ShopOfferRecord> records)
    {
        var pair = assetManager.References.ItemOffers.FirstOrDefault(pair => pair.ItemRecord.Id == itemId.Value);
        records = pair.ShopOfferRecords ?? [];
        return pair.ItemRecord is not null;
    }

    public Task RestockOffers(CancellationToken canceller) => shopSystem.RefreshAsync(ShopGetRequest.Catalogs, canceller);

    /// <summary>Returns the offer and those that are chained behind it. A loop of links ends at the first offer that is met twice.</summary>
    public List<ShopOfferEntity> GetOfferSequence(ShopOfferId id)
    {
        var sequence = new List<ShopOfferEntity>();
        for (var offer = offerService.GetOffer(id); offer is not null && !sequence.Contains(offer); offer = Find(offer.NextOfferId))
        {
            if (sequence.Count > 0 && offer.SequenceFirstOffer()) break;
            sequence.Add(offer);
        }
        return sequence;
    }

    public string[] GetOfferSequenceIds(ShopOfferId id) => [.. GetOfferSequence(id).Select(offer => offer.Id.Value)];

    /// <summary>
    /// Returns what the card of a listed offer shows now: the first offer of its chain that isn't claimed. After the last one
    /// a refreshing chain shows the claimed offer, and any other shows nothing.
    /// </summary>
    public ShopOfferEntity? GetCardOffer(ShopOfferId listed)
    {
        var chain = GetOfferSequence(listed);
        var next = chain.Find(offer => !offer.Claimed || offer.OfferType is ShopOfferType.Reoccurring);
        if (next is not null) return next.Visible() ? next : null;
        return chain is [.., { OfferType: ShopOfferType.Refreshing }] ? Find(new ShopOfferId(assetManager.References.ClaimedShopOfferRecord.Id)) : null;
    }

    public bool IsClaimedOffer(ShopOfferId id) => id.Value == assetManager.References.ClaimedShopOfferRecord.Id;

    public bool HasSomethingToShow(ShopModuleEntity module) => module.RefreshCardDuration > 0 || module.Type is ShopModuleType.Pack
        || module.RecordsOnShow.Any(record => GetCardOffer(new ShopOfferId(record.Id)) is not null);

    public void DebugUnlockModules()
    {
        foreach (var module in Modules) module.Unlocked = true;
        RefreshBreadcrumbs();
    }

    private QuotaEntity? LimitOf(ShopOfferEntity offer) => offer.Quota is { Length: > 0 } quota ? quotas.Get(quota) : null;

    private ShopOfferEntity? Find(ShopOfferId? id) => id is null ? null : offerService.GetOffer(id);

    /// <summary>Returns the module's offers together with their chains, packs and daily chests.</summary>
    private IEnumerable<ShopOfferEntity> OffersOf(ShopModuleEntity module) => module.ShopOfferRecords.OfType<ShopOfferRecord>()
        .SelectMany(record => GetOfferSequence(new ShopOfferId(record.Id)))
        .SelectMany(offer => offer.OfferPacks.Append(offer.DailyOfferId).Select(Find).Prepend(offer))
        .OfType<ShopOfferEntity>();

    private void OnFeatureUnlocked(string feature)
    {
        if (feature != FeatureConstants.SHOP) return;
        featureService.OnUnlocked -= OnFeatureUnlocked;
        OnUnlocked.TryInvoke();
    }

    private void OnLevelLoaded(Level level) => UnlockModules();

    private void OnBusinessUpgraded(BusinessEntity business) => UnlockModules();

    private void UnlockModules()
    {
        foreach (var module in Modules) moduleMiddleware.Execute(module);
        RefreshBreadcrumbs();
    }
}
