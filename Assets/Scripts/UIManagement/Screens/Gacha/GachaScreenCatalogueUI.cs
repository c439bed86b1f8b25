/*
 * Presents one GachaEntity and turns clicks on its offers into roll requests. Setup fills in what
 * stays fixed and must run before Enable, which reads the entity for the guarantee and the quota.
 * While enabled, the panel redraws its free roll every second, when the cooldown ends and when the
 * quota is patched; Disable drops all these subscriptions. A click goes through Request, which
 * either raises OnRollRequestMade or offers the missing currency.
 */
using System;
using System.Linq;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Misc;
using Tarnwick.Gacha;
using Tarnwick.Quotas;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.BuyCurrency;
using Tarnwick.UIManagement.Popups.GachaCatalogueInfo;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Gacha;

/// <summary>The panel of one gacha: its guarantee, its free rolls and its three roll buttons. It only asks the screen to roll.</summary>
public sealed class GachaScreenCatalogueUI : CanvasComponent
{
    private UIScreen _screen = null!;
    private Supervisor _supervisor = null!;
    private Inventory _inventory = null!;
    private ITicker _ticker = null!;
    private ShopManager _shopManager = null!;
    private QuotasService _quotasService = null!;

    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private Image glow = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private Label pityTitle = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;
    [Authored(Required = true)] private Label freeRollTimerText = null!;
    [Authored(Required = true)] private Label freeRollText = null!;
    [Authored(Required = true)] private DynamicButton freeRollButton = null!;
    [Authored(Required = true)] private DynamicButton singleRollButton = null!;
    [Authored(Required = true)] private DynamicButton bulkRollButton = null!;
    [Authored(Required = true)] private Label singleButtonLabel = null!;
    [Authored(Required = true)] private Label bulkButtonLabel = null!;
    [Authored(Required = true)] private Label bulkAmountLabel = null!;

    /// <summary>A lesson's pointer lives here. It is active only on the panel of <see cref="tutorialGachaRecord"/>.</summary>
    [Authored] private SceneObject? tutorial;
    [Authored] private GachaRecord? tutorialGachaRecord;

    public event Action<GachaModuleRollRequest>? OnRollRequestMade;

    [Authored(Required = true)] public RectTransform RollButtons { get; private set; } = null!;

    public GachaEntity GachaEntity { get; private set; } = null!;

    public bool FreeRollAvailable => Quota.Available;

    private QuotaEntity Quota => GachaEntity.Quota;

    /// <summary>
    /// Created on first use, so Disable may run before the panel was ever enabled.
    /// </summary>
    private Subscriptions WhileEnabled => field ??= new Subscriptions(this);

    public void Construct(UIScreen screen, Supervisor supervisor, Inventory inventory, ITicker ticker, ShopManager shopManager, QuotasService quotasService) =>
        (_screen, _supervisor, _inventory, _ticker, _shopManager, _quotasService) = (screen, supervisor, inventory, ticker, shopManager, quotasService);

    public void Setup(GachaEntity gacha)
    {
        GachaEntity = gacha;
        Object.Name = gacha.Id;
        title.Text = gacha.TitleKey;
        icon.SetSprite(gacha.Sprite);
        glow.Color = gacha.Color;
        // Lists the rarities by rising priority, so the one with the highest priority is named
        // last.
        var rarities = gacha.SingleOffer.RewardDefinition.PossibleRarities.OrderBy(rarity => rarity.Priority);
        description.Text = "get " + string.Join(", ", rarities.Select(Coloured));
        singleButtonLabel.Text = PriceOf(gacha.SingleOffer);
        bulkButtonLabel.Text = PriceOf(gacha.BulkOffer);
        bulkAmountLabel.Text = $"x{gacha.BulkOffer.RewardDefinition.MaxRolls}";
        // With no tutorial record assigned, the ids don't match and the pointer stays off.
        tutorial?.SetActive(tutorialGachaRecord?.Id == gacha.Id);
    }

    /// <summary>Makes the buttons usable, and keeps the free roll's state current from now on.</summary>
    public void Enable()
    {
        SetInteractable(true);
        // The counter is read only here. It is current after a roll because the screen enables its
        // panels again when the claim popup closes.
        ShowPity();
        FollowQuota();
    }

    public void Disable()
    {
        SetInteractable(false);
        WhileEnabled.Clear();
    }

    [Callable]
    public void OnClickFree() => Request(GachaEntity.FreeOffer);

    [Callable]
    public void OnClickSingle() => Request(GachaEntity.SingleOffer);

    [Callable]
    public void OnClickBulk() => Request(GachaEntity.BulkOffer);

    [Callable]
    public void OnClickInfo()
    {
        // The three roll buttons are switched together, so any one tells whether the panel is
        // enabled. The bulk button serves here as that flag, which keeps the info popup shut
        // during a roll.
        if (!bulkRollButton.Interactable) return;
        _screen.Popups.Open<GachaCatalogueInfoPopup>(new OpenRequest { Context = new GachaCatalogueInfoPopupContext(GachaEntity.SingleOffer) });
    }

    private static string Coloured(Rarity rarity) => rarity.TitleKey.Color("#" + rarity.Color.ToHex());

    /// <summary>
    /// An offer without a cost gives no sprite and no amount, only the space between them.
    /// </summary>
    private static string PriceOf(ShopOfferEntity offer) => $"{offer.Cost?.Item?.Sprite.Name.ToSpriteTag()} {offer.Cost?.Amount}";

    private void Request(ShopOfferEntity offer)
    {
        // An offer without a cost skips the inventory check and goes straight to the screen. If
        // the player can't pay, no request is raised, so the screen isn't locked and no call is
        // made to roll.
        if (offer.Cost is { } cost && !_inventory.Enough(cost)) _screen.Popups.OfferCurrency(_shopManager, cost.ItemId!);
        else OnRollRequestMade.TryInvoke(new GachaModuleRollRequest(offer.Id, GachaEntity, offer.Cost, this));
    }

    private void SetInteractable(bool usable) => freeRollButton.Interactable = singleRollButton.Interactable = bulkRollButton.Interactable = usable;

    private void ShowPity()
    {
        // Only the first guarantee is shown. With none, FirstOrDefault gives a null pity, and the
        // title and bar are hidden.
        var (rarity, pity) = GachaEntity.Pity.FirstOrDefault();
        pityTitle.Object.SetActive(pity is not null);
        progressBar.Object.SetActive(pity is not null);
        if (pity is null) return;
        pityTitle.Text = $"Guaranteed {Coloured(rarity)} every {pity.Limit} orders";
        progressBar.Title?.Text = $"{pity.Counter} / {pity.Limit}";
        // The cast keeps the fraction: 7 orders out of 10 fill the bar to 0.7, where a
        // whole-number division would give 0.
        progressBar.SetProgressInstant((float)pity.Counter / pity.Limit);
    }

    /// <summary>A timer forgets its handlers when it completes, so this runs again after every patch of the quota.</summary>
    private void FollowQuota()
    {
        // This method is itself the OnUpdated handler, so it first drops the previous round of
        // subscriptions. Otherwise each patch would add another set and ShowFreeRoll would run
        // several times a second.
        WhileEnabled.Clear();
        WhileEnabled.Add(() => Quota.OnUpdated += FollowQuota, () => Quota.OnUpdated -= FollowQuota);
        WhileEnabled.Add(() => Quota.UsageCooldownTimer.OnCompleted += ShowFreeRoll, () => Quota.UsageCooldownTimer.OnCompleted -= ShowFreeRoll);
        WhileEnabled.Add(() => Quota.ResetTimer.OnCompleted += OnQuotaReset, () => Quota.ResetTimer.OnCompleted -= OnQuotaReset);
        WhileEnabled.AddEverySecond(_ticker, ShowFreeRoll);
        ShowFreeRoll();
    }

    /// <summary>
    /// Repeats the refresh until it succeeds, bound to this component's lifetime. The patched quota
    /// then comes back through OnUpdated to FollowQuota.
    /// </summary>
    private void OnQuotaReset() => Retry.UntilDone(_ => _quotasService.RefreshAsync(), Lifetime).Forget();

    private void ShowFreeRoll()
    {
        // The free button and the single button take turns, while the bulk button stays in both
        // cases.
        freeRollButton.Object.SetActive(FreeRollAvailable);
        singleRollButton.Object.SetActive(!FreeRollAvailable);
        // While uses are left, only the cooldown stands in the way; with none left, the player
        // waits for the reset. With 2 of 3 left and the cooldown running, the text counts down the
        // cooldown above 2/3; at 0/3 it counts down to the reset. A completed timer leaves the
        // text empty.
        var timer = Quota.AvailableUsages > 0 ? Quota.UsageCooldownTimer : Quota.ResetTimer;
        freeRollTimerText.Text = timer.Completed ? "" : $"Free in {_supervisor.GetRemainingDuration(timer).ToClock()}";
        freeRollText.Text = $"{Quota.AvailableUsages}/{Quota.Limit} daily free";
    }
}
