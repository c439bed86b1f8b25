/*
 * Presents a district's mission, the city's worker slots and the loot, and sends the request to
 * start. Open reads whether the extra slot is owned, hooks up the events and then loads the worker
 * preview. UpdateGraphics is the one place that redraws slots, indicator and buttons; it runs on
 * opening, when a mission completes, after a purchase and once the preview has loaded. A
 * successful start closes the popup and opens a notification in its place.
 */
using System;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.UIManagement.Popups.Missions;

/// <param name="MaxActive">How many missions may run at once without the extra slot.</param>
public sealed record MissionPopupContext(DistrictEntity SelectedDistrictEntity, CityEntity CityEntity, int MaxActive) : IPopupContext
{
    /// <summary>Runs when the notification of the start leaves.</summary>
    public Action? OnStarted { get; init; }

    /// <summary>
    /// Runs when the player closes the popup, but not when a successful start does.
    /// </summary>
    public Action? OnClickedClose { get; init; }
}

/// <summary>Shows a district's mission with its loot and the city's workers, and starts it.</summary>
public sealed class MissionPopup : UIPopup
{
    private MissionPopupContext _context = null!;
    private ILogger _logger = null!;
    private WorldService _worldService = null!;
    private ShopManager _shopManager = null!;
    /// <summary>
    /// Null until the preview has loaded, so UpdateGraphics skips it until then.
    /// </summary>
    private MissionWorkerPreview? _workers;
    private bool _extraSlotAvailable;

    [Authored(Required = true)] private Label districtLabel = null!;
    [Authored(Required = true)] private LoadablePreview preview = null!;
    [Authored(Required = true)] private AssetReference workerAssetReference;
    [Authored(Required = true)] private MissionWorkerPanel[] workerPanels = [];
    [Authored(Required = true)] private RectTransform selectedWorkerIndicator = null!;
    [Authored(Required = true)] private Button extraSlotButton = null!;
    [Authored(Required = true)] private ShopOfferRecord extraSlotOfferRecord = null!;
    [Authored(Required = true)] private LootGrid loot = null!;
    [Authored(Required = true)] private ScrollView lootScrollRect = null!;
    [Authored] private int minRewardCountForScroll = 6;
    [Authored(Required = true)] private Label descriptionLabel = null!;
    [Authored(Required = true)] private ServerButton startButton = null!;
    [Authored(Required = true)] private Label startButtonLabel = null!;
    [Authored] private AssetReference bannerSpriteReference;

    private MissionLocationEntity SelectedMission => _context.SelectedDistrictEntity.MissionEntity;
    /// <summary>
    /// With MaxActive 2 and two missions running no worker is free; owning the extra slot raises
    /// the limit to 3, and one is.
    /// </summary>
    private bool WorkerAvailable => _context.CityEntity.ActiveMissions.Length < _context.MaxActive + (_extraSlotAvailable ? 1 : 0);

    public void Construct(MissionPopupContext context, ILogger logger, WorldService worldService, ShopManager shopManager) =>
        (_context, _logger, _worldService, _shopManager) = (context, logger, worldService, shopManager);

    [Callable]
    public void OnClickStart()
    {
        // The checks go from the button to the mission to the workers, so a started mission is
        // named as the reason even when no worker is free either.
        if (!startButton.CheckReady()) return;
        if (SelectedMission.Started) startButton.Refuse("Mission Already Started");
        else if (!WorkerAvailable) startButton.Refuse("No Worker Available");
        else startButton.Run(session => _worldService.StartMissionAsync(SelectedMission, session), OnStarted);
    }

    [Callable]
    public void OnClickExtraSlot()
    {
        if (!_extraSlotAvailable) _shopManager.Trigger(extraSlotOfferRecord.Id, asked: true);
    }

    [Callable]
    public override void OnClickClose()
    {
        // Closing is ignored while the start request is under way, so that its result still finds
        // the popup open. The check for Closed keeps OnClickedClose from running again.
        if (startButton.Waiting || State == UIPopupState.Closed) return;
        base.OnClickClose();
        _context.OnClickedClose.TryInvoke();
    }

    protected override void Open()
    {
        base.Open();
        _extraSlotAvailable = _shopManager.Purchased(new ShopOfferId(extraSlotOfferRecord.Id));
        districtLabel.Text = SelectedMission.Title;
        descriptionLabel.Text = $"Completion time: {"Item_31".ToSpriteTag()} {SelectedMission.Duration.ToTimer(offset: 0)}";
        // Each pass has its own mission variable, so the second action unsubscribes from the same
        // mission that the first subscribed to.
        foreach (var mission in _context.CityEntity.ActiveMissions)
            WhileOpen.Add(() => mission.OnCompleted += UpdateGraphics, () => mission.OnCompleted -= UpdateGraphics);
        WhileOpen.Add(() => _shopManager.OnPurchaseSuccessful += OnPurchaseSuccessful, () => _shopManager.OnPurchaseSuccessful -= OnPurchaseSuccessful);
        WhileOpen.Add(() => preview.OnEnvironmentSet += OnPreviewLoaded, () => preview.OnEnvironmentSet -= OnPreviewLoaded);
        // Draws the panels at once, without waiting for the preview; OnPreviewLoaded calls it
        // again for the workers.
        UpdateGraphics();
        ShowLoot();
        // Comes after the subscription to OnEnvironmentSet, so that a preview that is ready at
        // once isn't missed.
        preview.Asset = workerAssetReference;
    }

    protected override void Closed()
    {
        preview.Release();
        loot.Clear();
        base.Closed();
    }

    private void UpdateGraphics()
    {
        var active = _context.CityEntity.ActiveMissions;
        // Turns the list of missions into one entry for each panel, null where the slot is free.
        // With three panels and one mission in slot 1 this gives null, mission, null.
        var slots = workerPanels.Select((_, slot) => Array.Find(active, mission => mission.SlotIndex == slot)).ToArray();
        foreach (var (panel, mission) in workerPanels.Zip(slots)) panel.Mission = mission;
        _workers?.Show(slots, _extraSlotAvailable);
        // The button takes the place of the worker that it hires.
        extraSlotButton.Object.SetActive(!_extraSlotAvailable);
        // The last panel stands for the extra slot, in the same way as the last worker of the
        // preview.
        workerPanels[^1].Object.SetActive(_extraSlotAvailable);

        var started = SelectedMission.Started;
        // Points at the mission's own worker, else at the first free slot, else at the first
        // panel. With slots 0 and 2 taken, IndexOf gives 1. It gives -1 when no slot is null, so
        // the limit in WorkerAvailable must not exceed the number of panels.
        var selected = started ? SelectedMission.SlotIndex : WorkerAvailable ? Array.IndexOf(slots, null) : 0;
        selectedWorkerIndicator.AnchoredPosition = selectedWorkerIndicator.AnchoredPosition with { X = workerPanels[selected].PositionX };
        startButtonLabel.Text = started ? "Mission In Progress" : "Start Mission";
        descriptionLabel.Object.SetActive(!started);
        ((DynamicButton)startButton.Button).SetType(started || !WorkerAvailable ? ButtonType.Disabled : ButtonType.Positive);
    }

    private void ShowLoot()
    {
        var items = SelectedMission.RewardDefinition.TotalItems;
        // An empty mission is only logged; the popup still opens, with an empty grid.
        if (items.Count == 0) _logger.Error($"No loot found in {SelectedMission.Id}");
        loot.Show(items.OrderByDescending(line => line.Key.Rarity?.Priority).Select(line => new ItemContainer(line.Key, line.Value.Max)));
        // A short row is centred in the view. A long one starts at its left edge and scrolls.
        var grid = loot.Get<GridLayout>()!;
        // Six items with cells 100 wide and a spacing of 10 make the row 660 wide. Below the
        // minimum the width stays as it is.
        lootScrollRect.Enabled = items.Count >= minRewardCountForScroll;
        if (lootScrollRect.Enabled) loot.RectTransform.SizeDelta = loot.RectTransform.SizeDelta with { X = items.Count * (grid.CellSize.X + grid.Spacing.X) };
    }

    private void OnPreviewLoaded()
    {
        _workers = preview.Environment?.Target?.Get<MissionWorkerPreview>();
        if (_workers is null) _logger.Error("[MissionPopup] Failed to load worker preview");
        UpdateGraphics();
    }

    private void OnPurchaseSuccessful(ShopOfferEntity offer)
    {
        // Purchases of other offers arrive here too. The |= keeps a slot that is already owned
        // when one of them comes in.
        _extraSlotAvailable |= offer.Id.Value == extraSlotOfferRecord.Id;
        UpdateGraphics();
    }

    private void OnStarted()
    {
        // Calls the base method to get past the override above, which would refuse while the
        // button waits and would run OnClickedClose.
        base.OnClickClose();
        var news = new NotificationPopupContext("Mission Started", _context.SelectedDistrictEntity.Title, bannerSpriteReference, _context.OnStarted);
        Screen.Popups.Open<NotificationPopup>(new OpenRequest { Context = news, SkipQueue = true });
    }
}
