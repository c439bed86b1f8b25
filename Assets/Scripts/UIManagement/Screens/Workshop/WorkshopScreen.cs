/*
 * Runs the workshop screen from the workshop entity that the service returns. Open spawns the
 * recipe tiles, gives each panel its workspace, and then follows the entity's events until the
 * screen closes. Those events lead to Refresh, which updates labels and tile states in place, or
 * to RespawnRecipes, which rebuilds the tiles after an upgrade. The worker preview loads
 * separately, and its workers are connected to the panels once its environment is set. Tiles
 * report taps back here, and panels call in to move the experience bar and to offer locked
 * workspaces.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Workshop.WorkshopCraft;
using Tarnwick.UIManagement.Popups.Workshop.WorkshopInfo;
using Tarnwick.UIManagement.Popups.Workshop.WorkshopUpgrade;
using Tarnwick.Utility.Extensions;
using Tarnwick.Workshops;
using ProgressBar = Tarnwick.UIManagement.Components.ProgressBar.ProgressBar;

namespace Tarnwick.UIManagement.Screens.Workshop;

/// <summary>Shows the workshop's level, its workers and its recipes.</summary>
public sealed class WorkshopScreen : UIScreen
{
    private const string NO_XP_LABEL = "not enough xp";

    /// <summary>
    /// The tiles now in the grid, in display order. It is empty after closing, which is how Refuse
    /// notices that its tile is gone.
    /// </summary>
    private readonly List<WorkshopScreenRecipeElement> _tiles = [];
    private WorkshopService _workshops = null!;
    private UIFactory _uiFactory = null!;
    private InfoPopupFactory _infoPopups = null!;
    /// <summary>
    /// Whether the last progress update offered the upgrade, kept so that OnUpgradeButtonShow is
    /// raised on the change and not on each update.
    /// </summary>
    private bool _upgradeOffered;

    [Authored(Required = true)] private ProgressBar secondaryProgressBar = null!;
    [Authored(Required = true)] private Label levelLabel = null!;
    [Authored(Required = true)] private DynamicButton upgradeButton = null!;
    [Authored(Required = true)] private Transform recipeGrid = null!;
    [Authored(Required = true)] private WorkshopScreenRecipeElement recipeTemplate = null!;
    [Authored(Required = true)] private LoadablePreview loadablePreview = null!;
    [Authored(Required = true)] private AssetReference workshopWorkerPreview;
    [Authored(Required = true)] private ParticleSystem levelUpTextFX = null!;
    [Authored] private WorkshopWorkerPanelUI[] workshopWorkerPanels = [];
    [Authored] private float shineFxDelay = 0.05f;

    /// <summary>The bag that other screens use would slide over the recipes.</summary>
    [Authored(Required = true)] private InventoryFlyPivot bag = null!;

    public event Action? OnUpgradeButtonShow;

    [Authored(Required = true)] public ProgressBar ProgressBar { get; private set; } = null!;

    /// <summary>Where flying experience lands.</summary>
    [Authored(Required = true)] public Transform ProgressBarSpritePivot { get; private set; } = null!;

    public WorkshopEntity Entity => _workshops.Get();

    public void Construct(WorkshopService workshops, UIFactory uiFactory, InfoPopupFactory infoPopups) =>
        (_workshops, _uiFactory, _infoPopups) = (workshops, uiFactory, infoPopups);

    [Callable]
    public void OnClickBack() => ScreenManager.OpenPrevious(animate: true);

    [Callable]
    public void OnClickInfo() => Popups.Open<WorkshopInfoPopup>(new OpenRequest());

    [Callable]
    public void OnClickUpgrade()
    {
        // Without an available upgrade, a missing NextUpgrade means the top level is reached;
        // otherwise the experience does not suffice yet.
        if (Entity.UpgradeAvailable) Popups.Open<WorkshopUpgradePopup>(new OpenRequest());
        else _infoPopups.CreateAbove(upgradeButton.RectTransform, Entity.NextUpgrade is null ? "max level" : NO_XP_LABEL);
    }

    /// <summary>Acts like a tap on the recipe that makes this item. For the callback of who opens the screen.</summary>
    public void OpenRecipe(ItemContainer item)
    {
        if (_tiles.Find(tile => tile.Recipe.Output.Items[0] == item) is not { } wanted) return;
        // An active tile answers with a popup that is not placed by the tile, so it can be tapped
        // at once.
        if (wanted.State == RecipeElementState.Active) wanted.OnRecipeClick();
        else OnOpened += () => Refuse(wanted);
    }

    /// <summary>Offers the first workspace that is still locked. It returns false if the player has them all.</summary>
    public bool OfferWorkspace()
    {
        // Panels are searched in array order, so that order decides which workspace is offered
        // first. The panels need their workspaces from Open before this is called.
        var locked = Array.Find(workshopWorkerPanels, panel => panel.Workspace.State == WorkshopWorkspaceState.Locked);
        locked?.TriggerOffer();
        return locked is not null;
    }

    /// <summary>
    /// The experience is a parameter because the bar may trail the entity while flyers are still
    /// landing.
    /// </summary>
    public void UpdateProgressBar(int experience, bool instant)
    {
        var required = Entity.RequiredExperience;
        ProgressBar.Title!.Text = $"{WorkshopTexts.ExperienceIcon} {experience}/{required}";
        // The cast keeps the fraction: 80 of 100 gives 0.8, where integer division would give 0.
        if (instant) ProgressBar.SetProgressInstant((float)experience / required);
        else ProgressBar.SetProgress((float)experience / required);

        // The shown experience has to reach the requirement too. With 80 of 100 on the bar the
        // button stays disabled, even if the entity already allows the upgrade.
        var offered = Entity.UpgradeAvailable && experience == required;
        upgradeButton.SetType(offered ? ButtonType.Neutral : ButtonType.Disabled);
        upgradeButton.SetAnimationType(offered ? ButtonAnimationType.Highlight : ButtonAnimationType.Disabled);
        // Raised when the offer appears during a gradual update. Opening the screen updates
        // instantly, so an upgrade that was already there is recorded below without an event.
        if (offered && !_upgradeOffered && !instant) OnUpgradeButtonShow.TryInvoke();
        _upgradeOffered = offered;
    }

    public void PlayRecipeShineFX()
    {
        // Index counts after the filter, so inactive tiles leave no gap in the wave. With a delay
        // of 0.05 the active tiles start at 0, 0.05 and 0.1 seconds.
        foreach (var (index, tile) in _tiles.Where(tile => tile.State == RecipeElementState.Active).Index()) tile.PlayShineFX(index * shineFxDelay);
    }

    public void RespawnRecipes()
    {
        ReturnTiles();
        var available = Entity.AvailableRecipes;
        // Available recipes come first, by falling rarity priority, and a missing rarity counts as
        // 0. The rest share int.MinValue and follow by unlock level. Priorities 3 and 1 with locks
        // at levels 7 and 4 give 3, 1, level 4, level 7. The sort is stable, so ties keep the
        // entity's order.
        var recipes = Entity.Recipes
            .OrderByDescending(recipe => available.Contains(recipe) ? recipe.Product.Rarity?.Priority ?? 0 : int.MinValue)
            .ThenBy(recipe => available.Contains(recipe) ? 0 : recipe.UnlockedAtLevel);
        foreach (var recipe in recipes)
        {
            var tile = _uiFactory.Spawn(recipeTemplate, recipeGrid);
            tile.Initialize(recipe);
            tile.OnClick += OnRecipeClick;
            _tiles.Add(tile);
        }
    }

    protected override void Open()
    {
        base.Open();
        RespawnRecipes();
        // The handlers are added to and removed from this one object, whatever Entity returns
        // later.
        var workshop = Entity;
        // Zip stops at the shorter side, so surplus panels or workspaces are left out.
        foreach (var (panel, workspace) in workshopWorkerPanels.Zip(workshop.Workspaces)) panel.Initialize(workspace, WhileOpen);
        UpdateProgressBar(workshop.Experience, instant: true);
        Refresh();

        WhileOpen.Add(() => UIManager.OfferBag(bag, true), () => UIManager.OfferBag(bag, false));
        WhileOpen.Add(() => workshop.OnStarted += OnStarted, () => workshop.OnStarted -= OnStarted);
        WhileOpen.Add(() => workshop.OnClaimed += Refresh, () => workshop.OnClaimed -= Refresh);
        WhileOpen.Add(() => workshop.OnUpgraded += OnUpgraded, () => workshop.OnUpgraded -= OnUpgraded);
        WhileOpen.Add(() => workshop.OnRecipesUpdated += OnReloaded, () => workshop.OnRecipesUpdated -= OnReloaded);
        WhileOpen.Add(() => loadablePreview.OnEnvironmentSet += SetUpWorkers, () => loadablePreview.OnEnvironmentSet -= SetUpWorkers);
        // Set last: SetUpWorkers must already be subscribed when the environment arrives, and it
        // reads the workspaces that the panels received above.
        loadablePreview.Asset = workshopWorkerPreview;
    }

    protected override void Closed()
    {
        base.Closed();
        loadablePreview.Release();
        ReturnTiles();
    }

    private void SetUpWorkers()
    {
        var workers = loadablePreview.Environment!.Target!.Get<WorkshopWorkerPreviews>()!.WorkerPreviews;
        foreach (var (worker, panel) in workers.Zip(workshopWorkerPanels)) worker.Setup(panel.Workspace, panel);
    }

    private void ReturnTiles()
    {
        foreach (var tile in _tiles)
        {
            // A returned tile must stop reporting here. RespawnRecipes subscribes again, so a
            // handler left on a reused tile would answer one tap twice.
            tile.OnClick -= OnRecipeClick;
            _uiFactory.Return(recipeTemplate, tile);
        }

        _tiles.Clear();
    }

    private void Refresh()
    {
        levelLabel.Text = $"{Entity.Level}";
        // Adds the experience still being crafted to what is already earned. 70 and 50 of 100
        // would be 1.2, which is cut to a full bar.
        secondaryProgressBar.SetProgress(Math.Min(1, (float)(Entity.Experience + Entity.CraftingExperience) / Entity.RequiredExperience));
        foreach (var tile in _tiles) tile.RefreshState();
    }

    private void OnStarted(WorkshopWorkspaceEntity workspace) => Refresh();

    private void OnReloaded()
    {
        UpdateProgressBar(Entity.Experience, instant: false);
        Refresh();
    }

    private void OnUpgraded()
    {
        levelUpTextFX.Play();
        RespawnRecipes();
        // The new tiles already have their unlocked state, so the effect first puts the locked
        // look back on those of the level just reached. The refresh that follows does not disturb
        // it, because their state no longer changes.
        foreach (var tile in _tiles.Where(tile => tile.Recipe.UnlockedAtLevel == Entity.Level)) tile.PlayUnlockFX();
        OnReloaded();
    }

    private void OnRecipeClick(WorkshopScreenRecipeElement tile)
    {
        switch (tile.State)
        {
            case RecipeElementState.Active:
                Popups.Open<WorkshopCraftPopup>(new OpenRequest { Context = new WorkshopCraftPopupContext(tile.Recipe) });
                break;
            case RecipeElementState.Inactive:
                _infoPopups.CreateAbove(tile.RectTransform, "in the works");
                break;
            case RecipeElementState.LevelLocked:
                _infoPopups.CreateAbove(tile.RectTransform, $"unlocks at<br>workshop lvl {tile.Recipe.UnlockedAtLevel}");
                break;
            case RecipeElementState.BlueprintLocked:
                _infoPopups.CreateAbove(tile.RectTransform, "blueprint<br>required");
                break;
        }
    }

    /// <summary>The text belongs above the tile, which is on its way until the screen has opened. It is gone if the screen closed before that.</summary>
    private void Refuse(WorkshopScreenRecipeElement tile)
    {
        if (_tiles.Contains(tile)) tile.OnRecipeClick();
    }
}
