/*
 * Takes a roll from order to claim. Open builds the catalogue panels once and slides them in; a
 * panel's request leads to Roll, which locks browsing, asks the server and hands PlayShow and
 * SkipShow to the room as the chest's callbacks. After the show, the player's taps throw the items
 * one by one until OpenRewardClaim, and closing the popup brings the panels back. _currentRequest,
 * _rewardItems and _rewardsThrown carry the roll between these callbacks, so Roll resets them
 * first.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Gacha;
using Tarnwick.Quotas;
using Tarnwick.Rewards;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.UIManagement.Screens.Gacha;

/// <summary>Lets the player order from the gachas, directs the chest's show in the room, and ends each roll with the claim popup.</summary>
public sealed class GachaScreen : UIScreen
{
    private readonly List<GachaScreenCatalogueUI> _catalogueUIs = [];
    private GachaTransitionManager _transition = null!;
    private Container _container = null!;
    private RewardService _rewardService = null!;
    private RewardRepository _repository = null!;
    private QuotasService _quotasService = null!;
    private AssetManager _assetManager = null!;
    private InfoPopupFactory _infoPopups = null!;
    private CancellationToken _session;
    private GachaModuleRollRequest _currentRequest;
    private ItemContainer[] _rewardItems = [];
    /// <summary>
    /// Serves as the index of the next item to throw and as the count on the label, so it runs from
    /// 0 to _rewardItems.Length.
    /// </summary>
    private int _rewardsThrown;
    private Tween? _panelSlide;
    private Tween? _show;

    [Authored(Required = true)] private GachaScreenSettings screenSettings = null!;
    [Authored(Required = true)] private Button backButton = null!;
    [Authored(Required = true)] private GachaRecord[] gachaRecords = [];
    [Authored(Required = true)] private GachaRewardFlyController rewardFlyController = null!;
    [Authored(Required = true)] private GachaScreenCatalogueUI catalogueUITemplate = null!;
    [Authored(Required = true)] private RectTransform panelRect = null!;
    [Authored(Required = true)] private RectTransform contentRect = null!;
    [Authored(Required = true)] private SceneObject chestContinueTriggerPanel = null!;
    [Authored(Required = true)] private SceneObject chestSkipTriggerPanel = null!;
    [Authored(Required = true)] private Label chestCountLabel = null!;

    public event Action<Sounds.Gacha>? AudioResponseGacha;

    public override bool HideObjectivePanel => true;

    /// <summary>From the order to the claim of its pieces.</summary>
    public override bool Busy => !backButton.Interactable;

    private GachaRoom Room => _transition.GachaRoom ?? throw new InvalidOperationException("Only the GachaTransitionManager may open the gacha screen");

    /// <summary>
    /// The sort is stable and a missing rarity counts as 0, so priorities 1, 3, 3 come out as 3, 3,
    /// 1. Throws don't use this order; they follow _rewardItems.
    /// </summary>
    private IEnumerable<ItemContainer> BestFirst => _rewardItems.OrderByDescending(line => line.Item?.Rarity?.Priority ?? 0);

    public void Construct(
        GachaTransitionManager transition, Container container, RewardService rewardService, RewardRepository repository, QuotasService quotasService,
        AssetManager assetManager, InfoPopupFactory infoPopups, CancellationToken session)
    {
        (_transition, _container, _rewardService, _repository) = (transition, container, rewardService, repository);
        (_quotasService, _assetManager, _infoPopups, _session) = (quotasService, assetManager, infoPopups, session);
    }

    /// <summary>Rolls on the server and starts the chest's show. The task ends when the server has answered.</summary>
    public async Task<Reward> Roll(GachaModuleRollRequest request, CancellationToken canceller)
    {
        (_currentRequest, _rewardItems, _rewardsThrown) = (request, [], 0);
        // Locks the back button and the panels before the first await, so they can't place a
        // second order while the server works.
        SetBrowsing(false);
        try
        {
            var reward = await _rewardService.RollAsync(request.Id, canceller);
            _rewardItems = reward.Items;
            // A screen that was closed during the wait must not start a show in the room, but the
            // caller still gets the reward.
            if (_rewardItems.Length > 0 && ScreenOpened) Room.SpawnChest(request.GachaEntity!.ChestTemplate, PlayShow, SkipShow);
            return reward;
        }
        finally
        {
            // The items were cleared at the start, so they are empty here after an exception, a
            // cancellation or an empty reward. Only then is browsing unlocked at once; otherwise
            // it stays locked until the claim popup closes.
            if (_rewardItems.Length == 0 && this.IsAlive()) SetBrowsing(true);
        }
    }

    [Callable]
    public void ChestContinueTriggered()
    {
        // A tap first finishes a flight in progress. With 3 items, PlayShow throws the first, two
        // taps on a resting item throw the others, and the next tap opens the claim.
        if (rewardFlyController.IsPlaying()) rewardFlyController.CompleteInstant();
        else if (_rewardsThrown >= _rewardItems.Length) OpenRewardClaim();
        else
        {
            Room.GachaChest!.ChestNextItem();
            AudioResponseGacha.TryInvoke(Sounds.Gacha.ChestItem);
            ThrowReward();
        }
    }

    [Callable]
    public void ChestSkipTriggered() => OpenRewardClaim();

    [Callable]
    public void OnClickBackButton()
    {
        if (backButton.Interactable) _transition.Close();
    }

    protected override void Open()
    {
        base.Open();
        WhileOpen.Add(() => rewardFlyController.OnRewardThrow += UpdateCountLabel, () => rewardFlyController.OnRewardThrow -= UpdateCountLabel);
        rewardFlyController.HideReward();
        SetRevealControls(false);
        // Disabled panels don't follow their quota, so a reset that ran out while the screen was
        // closed reached no handler. Reopening therefore asks for a refresh.
        if (_catalogueUIs.Count == 0) CreateCatalogues();
        else if (_catalogueUIs.Exists(panel => panel.GachaEntity.Quota.ResetTimer.Completed)) _quotasService.RefreshAsync().Forget();
        ShowPanel(screenSettings.PanelShowDelay);
    }

    protected override void Close()
    {
        base.Close();
        // Without this, the remaining steps of the show would go on opening the chest and throwing
        // an item after the screen has closed.
        _show?.Kill();
        _panelSlide?.Kill();
        SetBrowsing(false);
        SetRevealControls(false);
        _transition.GachaRoom?.HideOverlayInstant();
    }

    private void CreateCatalogues()
    {
        // OfType drops nulls and other entities, so a record without a gacha behind its id gets no
        // panel.
        foreach (var gacha in gachaRecords.Select(record => _repository.Get(record.Id)).OfType<GachaEntity>())
        {
            var panel = _container.Instantiate(catalogueUITemplate, contentRect);
            panel.OnRollRequestMade += request => RollFromPanelAsync(request).Forget();
            panel.Setup(gacha);
            _catalogueUIs.Add(panel);
        }
    }

    /// <summary>
    /// Nobody awaits this task, so a roll that the server refuses has to be shown to the player
    /// here. Other exceptions go on to Forget.
    /// </summary>
    private async Task RollFromPanelAsync(GachaModuleRollRequest request)
    {
        try
        {
            await Roll(request, _session);
        }
        catch (RpcException)
        {
            // The server system has already logged the reason.
            _infoPopups.CreateAbove(request.CatalogueUI!.RollButtons, "failed", failed: true);
            Audio(Sounds.InputFeedback.Unavailable);
        }
    }

    /// <summary>
    /// Each Wait begins after the step before it, so the times add up. With a drop delay of 1 s, a
    /// drop of 0.5 s and a shake of 2 s, chest.Open runs at 1.5 s and OpenSuccess at 3.5 s. The tap
    /// panels appear last, so a tap on them can't overtake the show.
    /// </summary>
    private void PlayShow()
    {
        var chest = Room.GachaChest!;
        SlidePanel(-panelRect.Size.Y, screenSettings.PanelHideDuration).Ease(screenSettings.PanelHideEase).OnComplete(() => panelRect.Object.SetActive(false));
        Room.SetChestCamera();
        AudioResponseGacha.TryInvoke(Sounds.Gacha.DropChest);
        _show = new Sequence()
            .Wait(Room.GachaSequenceSettings.ChestDropDelay).Call(() =>
            {
                Room.OwlSuccess();
                chest.Object.SetActive(true);
                chest.Dropdown();
            })
            .Wait(chest.DropDuration).Call(() =>
            {
                chest.Open();
                AudioResponseGacha.TryInvoke(Sounds.Gacha.OpenChestAttempt);
                // The effects take the look of the best item in the roll, which need not be the
                // one thrown first.
                Room.SpawnChestEffects(LookOf(BestFirst.First()));
            })
            .Wait(chest.ShakeDuration).Call(() =>
            {
                chest.OpenSuccess();
                ThrowReward();
                Room.ShowOverlay();
                AudioResponseGacha.TryInvoke(Sounds.Gacha.ChestOpenSuccess);
            })
            .Wait(chest.ChestOpenSuccessDuration).Call(() => SetRevealControls(true))
            .Unscaled().For(this);
    }

    /// <summary>The player has paid, so the items are presented even when their chest can't be loaded.</summary>
    private void SkipShow(Exception failure)
    {
        Log.Exception(failure);
        OpenRewardClaim();
    }

    private void ThrowReward()
    {
        // The counter rises before the throw, because the label reads it when OnRewardThrow is
        // raised: the first of 3 items shows 1/3.
        var line = _rewardItems[_rewardsThrown++];
        Room.SpawnItemEffect(LookOf(line));
        rewardFlyController.ThrowReward(line, LookOf(line));
    }

    private ItemRarityUIRecord LookOf(ItemContainer line) =>
        _assetManager.References.ItemRarityConfigRecord.FindRarityRecordByID(line.Item?.Rarity?.Id ?? Rarity.Common);

    private void UpdateCountLabel() => chestCountLabel.Text = $"{_rewardsThrown}/{_rewardItems.Length}";

    /// <summary>
    /// Reached by the tap after the last item, by the skip panel and by a chest that failed to
    /// load. The popup gets the whole of _rewardItems, so skipping loses nothing that wasn't thrown
    /// yet.
    /// </summary>
    private void OpenRewardClaim()
    {
        SetRevealControls(false);
        rewardFlyController.HideReward();
        var (id, gacha, cost, panel) = _currentRequest;
        var context = new GachaClaimRewardPopupContext([.. BestFirst], new OpenMoreContext(cost, id, panel), gacha!.TitleKey, OnRewardClose)
        {
            BannerReference = gacha.OpenSprite,
        };
        Popups.Open<GachaClaimRewardPopup>(new OpenRequest { Context = context });
        Room.HideOverlay();
        Room.HideChest();
    }

    private void OnRewardClose()
    {
        Room.SetOwlCamera();
        ShowPanel(0);
    }

    private void ShowPanel(float delay)
    {
        panelRect.Object.SetActive(true);
        SetBrowsing(true);
        // The panel starts one height below its resting place at 0, so one that is 800 high slides
        // from -800 to 0.
        panelRect.AnchoredPosition = new Vector2(0, -panelRect.Size.Y);
        SlidePanel(0, screenSettings.PanelShowDuration).Delay(delay).Ease(screenSettings.PanelShowEase);
    }

    private Tween SlidePanel(float y, float seconds)
    {
        // Showing and hiding move the same rect. An older slide left running would fight over the
        // position, and a late hide could switch off a panel that was just shown.
        _panelSlide?.Kill();
        var end = new Vector2(0, y);
        return _panelSlide = Tweens.To(panelRect, rect => rect.AnchoredPosition, (rect, to) => rect.AnchoredPosition = to, end, seconds).Unscaled();
    }

    private void SetBrowsing(bool browsing)
    {
        backButton.Interactable = browsing;
        foreach (var panel in _catalogueUIs)
        {
            if (browsing) panel.Enable();
            else panel.Disable();
        }
    }

    private void SetRevealControls(bool shown)
    {
        chestContinueTriggerPanel.SetActive(shown);
        chestSkipTriggerPanel.SetActive(shown);
        chestCountLabel.Enabled = shown;
    }
}
