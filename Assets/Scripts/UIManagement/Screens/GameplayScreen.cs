/*
 * Runs the screen shown over the city and decides when its town-only controls appear. While open
 * it listens for loaded levels, and each load passes through ShowButtonsOf, which switches the
 * town buttons and offers or withdraws the bag's fly pivot at the UIManager. The pause button is
 * wired once on waking and leads to the settings screen.
 */
using System;
using Engine;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups.Businesses;

namespace Tarnwick.UIManagement.Screens;

/// <summary>What the player sees over the city while playing. The counters belong to the <see cref="UIManager"/>.</summary>
public sealed class GameplayScreen : UIScreen
{
    private LevelManager _levelManager = null!;

    [Authored(Required = true)] private Button pauseButton = null!;
    [Authored(Required = true)] private InventoryFlyPivot inventoryFlyPivot = null!;

    /// <summary>The parent of the inventory, shop, calendar and overview buttons, none of which is shown during a run.</summary>
    [Authored(Required = true)] private SceneObject townButtons = null!;

    [Authored(Required = true)] public RectTransform OffscreenIndicatorParent { get; private set; } = null!;
    [Authored(Required = true)] public GameplayScreenCityLevelHandler HeistHandler { get; private set; } = null!;
    [Authored(Required = true)] public GameplayScreenBoosterHandler BoosterHandler { get; private set; } = null!;
    [Authored(Required = true)] public DynamicButton ShopButton { get; private set; } = null!;
    [Authored(Required = true)] public DynamicButton OverviewButton { get; private set; } = null!;

    public void Construct(LevelManager levelManager) => _levelManager = levelManager;

    public void OnClickPauseButton()
    {
        // Checked before anything closes, so a missing settings screen throws and leaves an open
        // business popup as it was.
        if (!ScreenManager.TryGet<SettingsScreen>(out _)) throw new InvalidOperationException("Settings Screen not loaded");
        Popups.Close<BusinessPopup>(animate: true);
        ScreenManager.Open<SettingsScreen>(animate: true);
    }

    protected override void Waking() => pauseButton.OnClick.Add(OnClickPauseButton);

    protected override void Open()
    {
        base.Open();
        WhileOpen.Add(() => _levelManager.OnLoaded += ShowButtonsOf, () => _levelManager.OnLoaded -= ShowButtonsOf);
        // The event reports only later loads, so the level that is already active is applied by
        // hand.
        ShowButtonsOf(_levelManager.Active);
    }

    protected override void Close()
    {
        base.Close();
        // Withdraws the pivot, which ShowButtonsOf may have offered during the visit.
        UIManager.OfferBag(inventoryFlyPivot, false);
    }

    private void ShowButtonsOf(Level? level)
    {
        // A null level, or one without an entity, also counts as town, because null fails the type
        // test.
        var inTown = level?.Entity is not ICityLevelEntity;
        townButtons.SetActive(inTown);
        UIManager.OfferBag(inventoryFlyPivot, inTown && ScreenOpened);
    }
}
