/*
 * Runs the raid list from its first opening to the start or rush of a raid. The screen's open
 * event spawns the panels and shows them again on later visits; a click on a panel moves
 * SelectedPanel, and a click on its start or rush button goes through CheckReady to a server call.
 * StartingRaid and RushingRaid are raised around those calls, and as the screen derives
 * Interactable from them, the click handlers here turn presses away meanwhile. Initialize has to
 * run before the screen opens, or nothing fills the list.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Core;
using Tarnwick.Core.Loading;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.CityLevelEnded;
using Tarnwick.UIManagement.Popups.Refuel;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Locations.Raids;

namespace Tarnwick.UIManagement.Screens.Raids;

/// <summary>Fills the raid screen's list, and starts or rushes the selected raid.</summary>
public sealed class RaidScreenPanelHandler(
    ILogger logger, RaidScreen screen, RaidList list, UIFactory uiFactory, InfoPopupFactory infoPopups, WorldManager worldManager,
    WorldService worldService, WorldRepository worldRepository, LevelManager levelManager, ObjectiveService objectiveService,
    BreadcrumbService breadcrumbs, LoadingGraphicsHandler loadingGraphics) : IInitialize, IDisposable
{
    public const string CITY_ID = "city-0";
    public const string TUTORIAL_RAID_ID = "raid-crowbar";

    private const float RushLeaveDelay = 1;

    /// <summary>Raised when a panel becomes selected, but not when it is deselected.</summary>
    public event Action<RaidPanel>? OnSelected;

    /// <summary>
    /// Empty until an opening finds the city. Later openings reuse the same panels.
    /// </summary>
    public RaidPanel[] Panels { get; private set; } = [];

    /// <summary>True from the press until the start has failed or the screen has closed.</summary>
    public bool StartingRaid { get; private set; }

    public bool RushingRaid { get; private set; }

    /// <summary>
    /// The old panel is deselected before the new one is selected, so two are not selected at once.
    /// Null stops after the deselection: nothing is preloaded and no event is raised.
    /// </summary>
    public RaidPanel? SelectedPanel
    {
        get;
        set
        {
            field?.Deselect();
            field = value;
            if (value is null) return;
            value.Select();
            loadingGraphics.Preload(value.Entity.LevelRecord.LoadingGraphicsRecord);
            OnSelected.TryInvoke(value);
        }
    }

    public void Initialize()
    {
        screen.OnOpenPersistent += OnOpen;
        screen.OnClosedPersistent += OnClosed;
    }

    public void Dispose()
    {
        screen.OnOpenPersistent -= OnOpen;
        screen.OnClosedPersistent -= OnClosed;
    }

    private void OnOpen()
    {
        // An empty array means that nothing has been spawned yet, so a city that was missing last
        // time is looked for again.
        if (Panels is []) SpawnPanels();
        list.Content.AnchoredPosition = Vector2.Zero;
        foreach (var (index, panel) in Panels.Index()) panel.Show(index);
    }

    private void OnClosed()
    {
        // Goes through the property, so that the panel is deselected and the next visit starts
        // with none.
        SelectedPanel = null;
        // A successful start leaves StartingRaid raised, so without this reset the screen would
        // still refuse presses when it opens again.
        StartingRaid = RushingRaid = false;
    }

    /// <summary>
    /// Districts go by their Order, and raids keep their place within the district: if a district
    /// of order 2 holds C and one of order 1 holds A and B, the list reads A, B, C.
    /// </summary>
    private void SpawnPanels()
    {
        if (!worldRepository.TryGet(CITY_ID, out var city))
        {
            logger.Error($"[RaidScreen] City not found: {CITY_ID}");
            return;
        }
        Panels = [.. from district in city.Districts orderby district.Order from raid in district.Raids select Spawn(new RaidPanelFillRequest(raid, district))];
    }

    private RaidPanel Spawn(RaidPanelFillRequest request)
    {
        var panel = uiFactory.CreateRaidPanel(list.Template, list.Content);
        panel.Fill(request);
        if (request.RaidEntity.Id.Value == TUTORIAL_RAID_ID) panel.EnableTutorial();
        panel.OnClickedPanel += OnClickedPanel;
        panel.OnClickedStart += OnClickedStart;
        panel.OnClickedRush += OnClickedRush;
        return panel;
    }

    private void OnClickedPanel(RaidPanel panel)
    {
        // A press on the selected panel closes it before its state is looked at. A locked panel
        // only explains its condition and leaves the selection as it was.
        if (!screen.Interactable) return;
        if (panel == SelectedPanel) SelectedPanel = null;
        else if (panel.State is RaidPanelState.Locked) infoPopups.CreateAbove(panel.ConditionPlace, panel.Condition);
        else
        {
            breadcrumbs.Dismiss(panel.BreadcrumbPath);
            SelectedPanel = panel;
        }
    }

    /// <summary>Returns the vehicle if the player can set off, and otherwise tells him why not.</summary>
    private VehicleItemEntity? CheckReady(ServerButton button, bool enoughEnergy)
    {
        // A press that comes during another start or rush ends here, before either message is
        // considered. The vehicle is checked before the energy, so a player who lacks both hears
        // about the vehicle first.
        if (!screen.Interactable || !button.CheckReady()) return null;
        if (screen.VehicleEntity is null) button.Refuse("Vehicle Required");
        else if (!enoughEnergy) RefuelPopup.Offer(screen, button.Button);
        else return screen.VehicleEntity;
        return null;
    }

    /// <summary>
    /// The lookups are joined by a short-circuit, so a missing primary objective is logged alone
    /// and the secondary isn't looked up.
    /// </summary>
    private void OnClickedStart(RaidPanel panel)
    {
        var raid = panel.Entity;
        if (CheckReady(panel.StartButton, raid.EnoughEnergy) is not { } vehicle) return;
        // The objectives are looked up first, so that a missing one costs no fuel.
        if (Find("Primary", ObjectiveCatalogues.HEIST) is { } primary && Find("Secondary", ObjectiveCatalogues.CHEST) is { } secondary)
            StartAsync(panel, LoadCityLevelRequest.For(raid, LevelFeatures.Saving | LevelFeatures.Analytics, vehicle, primary, secondary)).Forget();
        else panel.StartButton.Fail("Start Failed");

        ObjectiveEntity? Find(string rank, string catalogue)
        {
            if (objectiveService.TryGetCurrent(raid.LevelRecord.Id, catalogue, out var objective)) return objective;
            logger.Error($"[RaidScreen] Start failed:\n{rank} objective not found in {raid.LevelRecord.Id}, catalogue: {catalogue}");
            return null;
        }
    }

    private async Task StartAsync(RaidPanel panel, LoadCityLevelRequest request)
    {
        // Raised before the first await, so a second press is refused from this moment. After a
        // success it stays raised while the level loads, and OnClosed drops it.
        StartingRaid = true;
        if (await panel.StartButton.RunAsync(session => worldService.StartRaidAsync(panel.Entity, session)))
            levelManager.Load(request with { OnLoadHidden = OnLevelLoad }, LevelLoadingSettings.SkipScreenZoomOut);
        else StartingRaid = false;
    }

    /// <summary>
    /// Passed to the level loader as OnLoadHidden. Popups and world close without animation, and a
    /// world that is neither opening nor opened is left alone.
    /// </summary>
    private void OnLevelLoad()
    {
        screen.Popups.CloseAll(animate: false);
        if (worldManager.World.State is WorldState.Opening or WorldState.Opened) worldManager.CloseImmediately();
    }

    /// <summary>
    /// A rush has its own energy requirement, taken from RushConfig. The vehicle must be there as
    /// well, but is not passed on.
    /// </summary>
    private void OnClickedRush(RaidPanel panel)
    {
        if (CheckReady(panel.RushButton, panel.Entity.RushConfig.EnoughEnergy) is not null) RushAsync(panel).Forget();
    }

    private async Task RushAsync(RaidPanel panel)
    {
        // The lambda hands the reward out through this variable. It stays null when the server
        // call brings none, and then no result is shown.
        Reward? reward = null;
        RushingRaid = true;
        await panel.RushButton.RunAsync(async session => reward = await worldService.RushRaidAsync(panel.Entity, session));
        RushingRaid = false;
        if (reward is { } granted) ShowResult(panel.Entity, granted);
    }

    /// <summary>
    /// A rush has no level to play, so its objectives count as completed and the exit button only
    /// closes the popup.
    /// </summary>
    private void ShowResult(RaidLocationEntity raid, Reward reward)
    {
        var context = new CityLevelEndedPopupContext(raid.Id, [.. reward.Items], raid.Title, RushLeaveDelay)
        {
            ObjectivesCompleted = true,
            OnClickExit = () => screen.Popups.Close<CityLevelEndedPopup>(animate: true),
        };
        screen.Popups.Open<CityLevelEndedPopup>(new OpenRequest { Context = context, SkipQueue = true });
    }
}
