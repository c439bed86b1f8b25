/*
 * Switches an upgrade arrow on or off, once on enabling and again whenever the inventory reports a
 * change, until it is disabled.
 */
using Engine;
using Tarnwick.Economy;
using Tarnwick.Interactions.ClickActions;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Drone.UI;

/// <summary>Shows an arrow when the player can afford the next upgrade of his vehicle.</summary>
public sealed class DroneCarUpgradeButton : Component
{
    private readonly Subscriptions _whileEnabled = new();
    private Inventory _inventory = null!;

    [Authored] private OpenCarUpgradeAction? openCarUpgradeAction;
    [Authored(Required = true)] private SceneObject upgradeObject = null!;

    public void Construct(Inventory inventory) => _inventory = inventory;

    protected override void Enabling()
    {
        _whileEnabled.AddInventory(_inventory, Refresh);
        Refresh();
    }

    protected override void Disabling() => _whileEnabled.Clear();

    /// <summary>
    /// Without an authored action the comparison is null == true, which is false, so the arrow
    /// stays hidden.
    /// </summary>
    private void Refresh() => upgradeObject.SetActive(openCarUpgradeAction?.Upgradeable() == true);
}
