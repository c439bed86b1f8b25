/*
 * Drives the one screen that lies over both the drone's view and the map. What it shows is worked
 * out from the player's place and the map's selection, which other services hold, and not from a
 * state of its own. Open paints everything once and then subscribes, so that a change of place,
 * selection, popups, features or showcase repaints the part that depends on it. OnClickCity and
 * OnClickClose ask the place service for leave before they start a flight, which EnterCityAsync,
 * ExitCityAsync and LandAsync carry out.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Drone;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Features;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Players;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.DistrictProgress;
using Tarnwick.UIManagement.Tabs;
using Tarnwick.Utility.Showcases;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.UIManagement.Screens;

/// <summary>What the player sees over the drone's view and over the map. It changes between the two, and leads back down to the street.</summary>
public sealed class OverviewScreen : UIScreen
{
    private DroneManager _drone = null!;
    private WorldManager _worldManager = null!;
    private Showcase _showcase = null!;
    private FeatureService _features = null!;
    private CameraManager _cameras = null!;
    /// <summary>
    /// The source of OnMap. While the destination is Gacha, the current place counts instead, so a
    /// player who sets out for it from the map is still on the map as long as Current says so.
    /// </summary>
    private PlayerPlaceService _place = null!;
    private SidePanelService _sidePanels = null!;
    private ObjectivePanelUI _objectivePanel = null!;
    private CancellationToken _session;

    [Authored(Required = true)] private Button backButton = null!;
    [Authored(Required = true)] private Button closeButton = null!;
    [Authored(Required = true)] private Button cityButton = null!;
    [Authored(Required = true)] private FooterButton gachaFooterButton = null!;
    [Authored(Required = true)] private FooterButton raidFooterButton = null!;
    [Authored(Required = true)] private CityProfitHUDButton profitButton = null!;
    [Authored(Required = true)] private Button campaignStoreButton = null!;
    [Authored(Required = true)] private FooterToggleButton toggleButton = null!;
    [Authored(Required = true)] private TabGroup tabs = null!;
    [Authored(Required = true)] private InventoryFlyPivot inventoryFlyPivot = null!;
    [Authored(Required = true)] private PlayerStatsPanel playerStatsPanel = null!;

    [Authored(Required = true)] public Button ShopButton { get; private set; } = null!;

    /// <summary>The counters that show while the map is open.</summary>
    [Authored] public IReadOnlyList<ItemRecord> WorldResourcePanelOverrides { get; private set; } = [];

    private Worlds.World World => _worldManager.World;

    /// <summary>The start card of a heist, riot or mission is open on the map, with the player's own stats above it.</summary>
    public bool ShowsLocation => OnMap && World.SelectionHandler.SelectedLocation is not null;

    /// <summary>From the start of the flight to the map until the start of the flight back.</summary>
    private bool OnMap => (_place.Destination is PlayerPlace.Gacha ? _place.Current : _place.Destination) is PlayerPlace.Map;

    public void Construct(
        DroneManager drone, WorldManager worldManager, Showcase showcase, FeatureService features, CameraManager cameras,
        PlayerPlaceService place, SidePanelService sidePanels, ObjectivePanelUI objectivePanel, CancellationToken session)
    {
        (_drone, _worldManager, _showcase, _features) = (drone, worldManager, showcase, features);
        (_cameras, _place, _sidePanels, _objectivePanel, _session) = (cameras, place, sidePanels, objectivePanel, session);
    }

    /// <summary>Shows where the objective is. From the map, that is a district or the way back to the town. The raids are at hand everywhere.</summary>
    public void Showcase(ObjectiveEntity objective)
    {
        // The order of the cases matters. A district with a refusal only has its reason told, and
        // one without is selected. With no district, the player is led back to town, unless the
        // objective is a raid that isn't completed, and then nothing happens.
        if (!OnMap) _drone.Showcase();
        else if (World.ObjectiveDistrict is { Refusal: { } refusal }) _objectivePanel.SayBelow(refusal);
        else if (World.ObjectiveDistrict is { } district) World.SelectionHandler.SelectedDistrict = district;
        else if (!objective.IsRaid || objective.Completed) OnClickCity();
    }

    public override void ShowCounters()
    {
        if (OnMap) UIManager.UIResourcePanel.ShowOnly(WorldResourcePanelOverrides);
        else base.ShowCounters();
    }

    [Callable]
    public void OnClickBack() => World.SelectionHandler.TryDeselectDistrict();

    [Callable]
    public void OnClickClose()
    {
        // From the drone's view the drone can close at once. From the map, the flight back has to
        // come first.
        if (!OnMap) _drone.Close();
        else if (_place.TryLeave(PlayerPlace.Drone)) LandAsync().Forget();
    }

    [Callable]
    public void OnClickCity()
    {
        // Read before TryLeave, because OnMap follows the destination, which may change when the
        // player leaves. Asked afterwards, it could pick the wrong flight.
        var exit = OnMap;
        if (_place.TryLeave(exit ? PlayerPlace.Drone : PlayerPlace.Map)) (exit ? ExitCityAsync() : EnterCityAsync()).Forget();
    }

    protected override void Open()
    {
        base.Open();
        tabs.SelectFirstTab();
        UIManager.OfferBag(inventoryFlyPivot, true);
        ShowLocks();
        ShowButtons();
        FollowShowcase();
        // Starts from hidden stats, whatever the last use of the screen left, and shows them again
        // only if a start card is open.
        playerStatsPanel.HideInstant();
        if (ShowsLocation) playerStatsPanel.ShowStats();
        // If the screen opens while the player is on the map, the world's OnOpen may have been
        // raised already, so its handler is called by hand.
        if (OnMap) OnWorldOpen();

        // Kept in locals, so that each handler is removed from the same world and selection it was
        // added to, even if the manager holds another world by then.
        var (world, selection) = (World, World.SelectionHandler);
        WhileOpen.Add(() => world.OnOpen += OnWorldOpen, () => world.OnOpen -= OnWorldOpen);
        WhileOpen.Add(() => _place.OnChanged += FollowPlace, () => _place.OnChanged -= FollowPlace);
        WhileOpen.Add(() => Popups.OnOpen += OnPopup, () => Popups.OnOpen -= OnPopup);
        WhileOpen.Add(() => Popups.OnClose += OnPopup, () => Popups.OnClose -= OnPopup);
        WhileOpen.Add(() => world.OnClosed += OnWorldClosed, () => world.OnClosed -= OnWorldClosed);
        WhileOpen.Add(() => selection.OnBaseDistrictClicked += OnBaseDistrictClicked, () => selection.OnBaseDistrictClicked -= OnBaseDistrictClicked);
        WhileOpen.Add(() => selection.OnSelectedDistrictChange += OnDistrictSelected, () => selection.OnSelectedDistrictChange -= OnDistrictSelected);
        WhileOpen.Add(() => selection.OnSelectedLocationChange += OnLocationSelected, () => selection.OnSelectedLocationChange -= OnLocationSelected);
        WhileOpen.Add(() => _showcase.OnActivate += FollowShowcase, () => _showcase.OnActivate -= FollowShowcase);
        WhileOpen.Add(() => _showcase.OnDeactivated += FollowShowcase, () => _showcase.OnDeactivated -= FollowShowcase);
        WhileOpen.Add(() => _features.OnUnlocked += OnFeatureUnlocked, () => _features.OnUnlocked -= OnFeatureUnlocked);
    }

    protected override void Close()
    {
        base.Close();
        // Takes back the offer that Open made for the same pivot.
        UIManager.OfferBag(inventoryFlyPivot, false);
    }

    private static void SetVisible(Button button, bool visible)
    {
        if (visible) button.ShowInstant();
        else button.HideInstant();
    }

    /// <summary>
    /// Clears the popups, the showcase and the drone away before the map opens. As the drone is
    /// already off by then, a failed opening must go through ReturnToDrone to switch it on again.
    /// </summary>
    private Task EnterCityAsync()
    {
        Popups.CloseAll(animate: true);
        _showcase.Deactivate();
        _drone.Deactivate();
        return _worldManager.OpenAsync(new WorldManagerOpenRequest(Refresh: true, OnFailure: ReturnToDrone), _session);
    }

    private async Task ExitCityAsync()
    {
        // The drone is prepared before the map closes, and takes over only after the await, when
        // the map is gone.
        _drone.PrepareCityExit();
        await _worldManager.CloseAsync(_session, _cameras.DroneCamera);
        ReturnToDrone();
    }

    /// <summary>
    /// Goes through the whole exit first, so that the drone's view is back before the drone closes.
    /// </summary>
    private async Task LandAsync()
    {
        await ExitCityAsync();
        _drone.Close();
    }

    private void ReturnToDrone()
    {
        // The session may have ended during the flight, and then the drone must not start again.
        if (_session.IsCancellationRequested) return;
        _drone.OnCityExit();
        _drone.Activate();
    }

    /// <summary>
    /// Both the buttons and the counters depend on OnMap, which changes with the place.
    /// </summary>
    private void FollowPlace()
    {
        ShowButtons();
        ShowCounters();
    }

    private void OnWorldOpen()
    {
        // Removes a banner that may be left from before, so that the new one shows the claimable
        // district of the city that is active now.
        CloseDistrictBanner();
        var context = new DistrictProgressPopupContext(World.ActiveCity.ClaimableDistrict, OnProgressBarFilled: StepBack);
        Popups.Open<DistrictProgressPopup>(new OpenRequest { Context = context, SkipQueue = true, Instant = true, OnOpen = CloseIfLate });

        // The task panel, which tells how to go on after a heist, shows over the whole map only.
        void StepBack()
        {
            if (OnMap && !ShowsLocation) World.SelectionHandler.TryDeselectDistrict();
        }

        // The banner has no button, so it would stay for good if the map closed while it loaded.
        void CloseIfLate(UIPopup banner)
        {
            if (!OnMap) CloseDistrictBanner();
        }
    }

    private void CloseDistrictBanner() => Popups.Close<DistrictProgressPopup>(animate: false);

    private void OnWorldClosed()
    {
        playerStatsPanel.HideInstant();
        CloseDistrictBanner();
    }

    private void OnBaseDistrictClicked()
    {
        // With a district selected, a click on the base does nothing. Only from the whole map does
        // it lead back to town.
        if (OnMap && World.SelectionHandler.SelectedDistrict is null) OnClickCity();
    }

    private void OnDistrictSelected(DistrictSelectionArgs change) => ShowButtons(change.SelectedDistrict);

    private void OnLocationSelected(LocationSelectionArgs change)
    {
        _sidePanels.Refresh();
        // From no location to A the stats appear, from A to B they stay as they are, and from B to
        // none they hide.
        if (change.SelectedLocation is null) playerStatsPanel.HideStats();
        else if (change.DeselectedLocation is null) playerStatsPanel.ShowStats();
    }

    /// <summary>
    /// Serves both the opening and the closing of popups, since the close button depends on whether
    /// any is open.
    /// </summary>
    private void OnPopup(UIPopup popup) => ShowButtons();

    /// <summary>
    /// The name of the feature isn't needed, as all three locks are read again.
    /// </summary>
    private void OnFeatureUnlocked(string feature) => ShowLocks();

    /// <summary>
    /// A default request means that no showcase is running. During one, the player can't close the
    /// view or change it with these two buttons.
    /// </summary>
    private void FollowShowcase() => closeButton.Interactable = cityButton.Interactable = _showcase.Request == default;

    private void ShowLocks()
    {
        toggleButton.Locked = !_features.Unlocked(FeatureConstants.WORLD);
        gachaFooterButton.OverrideLockedState(!_features.Unlocked(FeatureConstants.GACHA));
        raidFooterButton.OverrideLockedState(!_features.Unlocked(FeatureConstants.RAIDS));
    }

    /// <summary>
    /// Away from the map, a district that is still selected there doesn't count.
    /// </summary>
    private void ShowButtons() => ShowButtons(OnMap ? World.SelectionHandler.SelectedDistrict : null);

    /// <summary>
    /// Over the drone's view only the close button can show. The whole map shows the store and the
    /// profit, and a selected district swaps these for the back button. Tabs come only with a
    /// claimed district that has no riot, and no selection fails that test too.
    /// </summary>
    private void ShowButtons(District? selected)
    {
        toggleButton.Toggled = OnMap;
        // A popup has a close button of its own.
        SetVisible(closeButton, !OnMap && !Popups.AnyOpen);
        SetVisible(backButton, selected is not null);
        SetVisible(campaignStoreButton, OnMap && selected is null);
        profitButton.Object.SetActive(OnMap && selected is null);
        tabs.Object.SetActive(selected?.Entity is { State: DistrictState.Claimed, Rioting: false });
    }
}
