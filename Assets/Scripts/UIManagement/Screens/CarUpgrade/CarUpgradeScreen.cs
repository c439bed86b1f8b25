/*
 * Shows a vehicle's next upgrade and carries it out. Open fills in the parts that stay fixed while
 * the screen is up, then ShowNextStep draws those that change with each upgrade, ending with the
 * cost and the business requirement. Inventory changes redraw only the cost. A press on the
 * upgrade button either refuses with a reason or runs the upgrade service, with Celebrate as the
 * follow-up that redraws the screen. VehicleEntity is the shared state that all of this reads.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Businesses;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.StarProgressBar;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.CarUpgrade;

/// <summary>Upgrades a vehicle one step at a time: by a level, or by a star once the levels of the present star are used up.</summary>
public sealed class CarUpgradeScreen : UIScreen
{
    /// <summary>
    /// Used only for the text of starUpValueLabel. This class does not apply it to the vehicle.
    /// </summary>
    private const int CAPACITY_PER_STAR = 15;

    private Inventory _inventory = null!;
    private ItemUpgradeService _upgrades = null!;
    private ResourceDeficitViewer _deficits = null!;
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private Label rarityLabel = null!;
    [Authored(Required = true)] private Label levelLabel = null!;
    [Authored(Required = true)] private StarProgressBar starProgressBar = null!;
    [Authored(Required = true)] private CarStatsPanel carStatsPanel = null!;
    [Authored(Required = true)] private LoadablePreview carLoadablePreview = null!;
    [Authored(Required = true)] private ParticleSystem levelUpParticle = null!;

    [Authored(Required = true)] private SceneObject maxLevelLabelGameObject = null!;
    [Authored(Required = true)] private SceneObject flameObject = null!;
    [Authored(Required = true)] private SceneObject starUpInfo = null!;
    [Authored(Required = true)] private Label starUpValueLabel = null!;
    [Authored(Required = true)] private SceneObject businessRequirementBlock = null!;
    [Authored(Required = true)] private Label businessRequirementLabel = null!;
    [Authored(Required = true)] private Label businessLevelRequirementLabel = null!;
    [Authored(Required = true)] private ServerButton upgradeButton = null!;
    [Authored(Required = true)] private Label upgradeButtonLabel = null!;

    public event Action? OnUpgrade;

    /// <summary>Set it before the screen opens.</summary>
    public VehicleItemEntity VehicleEntity { get; set; } = null!;

    public override bool HideObjectivePanel => true;

    private bool MaxedOut => VehicleEntity.Level >= VehicleEntity.MaxLevel;

    /// <summary>The first business that the next level or star still waits for. When it waits for none, the last one that it asks for.</summary>
    private BusinessUpgradeBusinessRequirement? BusinessRequirement
    {
        get
        {
            // Requirements are matched by the level the vehicle has now, not the one it is going
            // to.
            var required = VehicleEntity.UpgradeBusinessRequirements.FirstOrDefault(entry => entry.UpgradeLevel == VehicleEntity.Level).BusinessUpgrade;
            // Also guards the line below, where required[^1] is evaluated even if an unfinished
            // business is found, and would throw on an empty array.
            if (MaxedOut || required is not { Length: > 0 }) return null;
            // With A done and B and C not, this gives B. With all three done it gives C, whose
            // Completed is true, so it is displayed but does not block the upgrade.
            return required.FirstOrDefault(business => !business.Completed, required[^1]);
        }
    }

    /// <summary>Returns false while the screen is not loaded. It loads as soon as the player has a vehicle.</summary>
    public static bool TryOpen(ScreenManager screenManager, VehicleItemEntity vehicle)
    {
        if (!screenManager.TryGet<CarUpgradeScreen>(out var screen)) return false;
        // Set before Open, which reads the vehicle straight away.
        screen.VehicleEntity = vehicle;
        screenManager.Open<CarUpgradeScreen>(animate: true);
        return true;
    }

    public void Construct(Inventory inventory, ItemUpgradeService upgrades, ResourceDeficitViewer deficits, AssetManager assetManager) =>
        (_inventory, _upgrades, _deficits, _assetManager) = (inventory, upgrades, deficits, assetManager);

    [Callable]
    public void OnClickBackButton() => ScreenManager.OpenPrevious(animate: true);

    [Callable]
    public void OnClickUpgradeButton()
    {
        if (!upgradeButton.CheckReady()) return;
        // Read before the upgrade runs, because afterwards the vehicle may already describe the
        // step that follows. Celebrate needs the kind of step that was bought.
        var levelUp = VehicleEntity.RegularLevelUpgrade;
        // The first reason that applies is the one shown: the maximum level, then a missing
        // business level, then missing resources. The upgrade runs only when none of them holds.
        if (MaxedOut) upgradeButton.Refuse("Maxed out");
        else if (BusinessRequirement is { Completed: false } missing) upgradeButton.Refuse($"{TitleOf(missing)} level {missing.Level} required");
        else if (_deficits.ResourceInDeficit(VehicleEntity.UpgradeCost))
            upgradeButton.Refuse(ResourceDeficitViewer.Refusal(_inventory.Missing(VehicleEntity.UpgradeCost)));
        else upgradeButton.Run(token => _upgrades.UpgradeAsync(VehicleEntity, token), () => Celebrate(levelUp));
    }

    protected override void Open()
    {
        base.Open();
        titleLabel.Text = VehicleEntity.Name;
        rarityLabel.Text = VehicleEntity.Rarity?.TitleKey ?? "";
        starUpValueLabel.Text = $"{"Icon_15".ToSpriteTag()}+{CAPACITY_PER_STAR}";
        carLoadablePreview.Asset = VehicleEntity.VisualTemplate;
        starProgressBar.SetProgressInstant(VehicleEntity.StarLevel);
        ShowNextStep();
        // Held in a local so that the handlers are removed from the same object they were added
        // to.
        var owned = _inventory.Entity;
        WhileOpen.Add(() => owned.OnAdded += ShowCost, () => owned.OnAdded -= ShowCost);
        WhileOpen.Add(() => owned.OnUpdated += ShowCost, () => owned.OnUpdated -= ShowCost);
        WhileOpen.Add(() => owned.OnRemoved += ShowCost, () => owned.OnRemoved -= ShowCost);
    }

    protected override void Closed()
    {
        // Pairs with the asset that Open gave to the preview.
        carLoadablePreview.Release();
        base.Closed();
    }

    private static string TitleOf(BusinessUpgradeBusinessRequirement requirement) => requirement.Business?.Title ?? "Business";

    private void Celebrate(bool levelUp)
    {
        // The upgrade is asynchronous, so the player may have left by now. In that case nothing is
        // redrawn and OnUpgrade is not raised.
        if (!ScreenOpened) return;
        // Only a star step moves this bar. ShowNextStep updates the blink but not the progress, so
        // the move has to be made here.
        if (!levelUp) starProgressBar.SetProgress(VehicleEntity.StarLevel);
        ShowNextStep();
        levelUpParticle.Play();
        // A level step highlights the range, a star step the capacity.
        if (levelUp) carStatsPanel.RangeFeedback();
        else carStatsPanel.CapacityFeedback();
        OnUpgrade.TryInvoke();
    }

    private void ShowNextStep()
    {
        // RegularLevelUpgrade alone is not enough: at the maximum level there is no next step, so
        // MaxedOut has to rule the star out.
        var starIsNext = !VehicleEntity.RegularLevelUpgrade && !MaxedOut;
        levelLabel.Text = $"Level {VehicleEntity.Level}";
        carStatsPanel.SetData(VehicleEntity);
        starProgressBar.EnableNextProgressBlink(starIsNext);
        flameObject.SetActive(starIsNext);
        // Stays visible during ordinary level steps too, as long as a star is left to gain.
        starUpInfo.SetActive(!MaxedOut && VehicleEntity.StarLevel < VehicleEntity.MaxStarLevel);
        // Shown when the levels of the present star are used up as well as at the final maximum.
        maxLevelLabelGameObject.SetActive(starIsNext || MaxedOut);
        ShowCost();

        businessRequirementBlock.SetActive(BusinessRequirement is not null);
        // Without a requirement the block is already hidden, so its labels can keep their old
        // text.
        if (BusinessRequirement is not { } requirement) return;
        var icon = requirement.Business?.Sprite is { IsSet: true } sprite ? sprite.Name.ToSpriteTag() + " " : "";
        businessRequirementLabel.Text = $"Needs {icon}{TitleOf(requirement)}";
        businessLevelRequirementLabel.Text = $"LVL {requirement.Level}";
        // A completed requirement can still be on display, so the colour tells whether it is met.
        businessLevelRequirementLabel.Color = requirement.Completed ? _assetManager.Data.AvailableTextColor : _assetManager.Data.UnavailableTextColor;
    }

    /// <summary>
    /// The parameter is there to fit the inventory events and is not used: any change redraws the
    /// whole cost. ShowNextStep calls it without an argument.
    /// </summary>
    private void ShowCost(IItemEntity? changed = null)
    {
        var step = VehicleEntity.RegularLevelUpgrade ? "Level up" : "Star up";
        // An empty cost list gives the single line "Free", so a free level step reads "Level up"
        // with "Free" beneath it.
        var lines = VehicleEntity.UpgradeCost.Select(DescribeCost).DefaultIfEmpty("Free");
        ((DynamicButton)upgradeButton.Button).SetType(MaxedOut ? ButtonType.Disabled : ButtonType.Positive);
        upgradeButtonLabel.Text = MaxedOut ? "MAX!" : $"{step}<br><size=90%>{string.Join("<br>", lines)}";
    }

    /// <summary>
    /// Expects a cost that names an item. The owned count is passed along with the needed amount,
    /// so the text depends on the inventory at the time of the call.
    /// </summary>
    private string DescribeCost(ItemContainer cost) =>
        $"{cost.Item!.Sprite.Name.ToSpriteTag()} {NeedText.Write(_inventory.GetCount(cost), cost.Amount, ColorConstants.BUTTON_NEUTRAL_RED)}";
}
