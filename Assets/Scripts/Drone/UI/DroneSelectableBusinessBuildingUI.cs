/*
 * Keeps a business's title, padlock, upgrade arrow and menu buttons in line with its level and the
 * player's money. Refresh sets them all and runs when an upgrade ends, when the labels show, and
 * on inventory changes while the panel isn't culled. The base class decides when the panel and its
 * labels appear.
 */
using System.Linq;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Economy;
using Tarnwick.Interactions.ClickActions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Drone.UI;

/// <summary>The drone's panel over a business. It shows a padlock until the business is built.</summary>
public sealed class DroneSelectableBusinessBuildingUI : DroneSelectableBuildingUI
{
    private BusinessEntity _entity = null!;
    private BusinessUpgradeableService _upgradeable = null!;
    private Inventory _inventory = null!;

    [Authored(Required = true)] private BuildingTitlePanel buildingTitle = null!;
    [Authored(Required = true)] private DroneBuildingTitleSetter titleSetter = null!;
    [Authored] private BuildingMenuButton[] buildingMenuButtons = [];
    [Authored] private OpenCarUpgradeAction? openCarUpgradeAction;

    private bool Built => _entity.Level > 0;

    public void Construct(BusinessEntity entity, BusinessUpgradeableService upgradeable, Inventory inventory) =>
        (_entity, _upgradeable, _inventory) = (entity, upgradeable, inventory);

    public override bool SelectionAllowed() => Built;

    public override void ShowLabels()
    {
        // Money changes are skipped while the panel is culled, so the refresh here catches up on
        // them.
        base.ShowLabels();
        Refresh();
    }

    protected override void Starting()
    {
        base.Starting();
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _entity.OnUpgraded += Refresh, () => _entity.OnUpgraded -= Refresh);
        subscriptions.AddInventory(_inventory, FollowMoney);
    }

    /// <summary>The player empties safes and spends money during one flight. An unseen label is refreshed when it shows.</summary>
    private void FollowMoney()
    {
        if (!CanvasCulled) Refresh();
    }

    private void Refresh()
    {
        titleSetter.Refresh();
        buildingTitle.Enable(Built);
        // A vehicle upgrade counts even before the business is built, so level 0 can show the
        // padlock and the arrow together. The business's own upgrade counts only from level 1.
        buildingTitle.SetUpgradable(openCarUpgradeAction?.Upgradeable() == true || (Built && _upgradeable.Upgradeable(_entity)));
        // Vehicle upgrade buttons don't depend on the building's level, so they are left as they
        // are.
        foreach (var button in buildingMenuButtons.Where(button => button.Type is not BuildingMenuButtonType.VehicleUpgrade)) button.Enable(Built);
    }
}
