using Engine;
using Tarnwick.Businesses;
using Tarnwick.Economy;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Drone.UI.BusinessButtons;

/// <summary>Shows a button only in some states of its business. Put it on a parent of the button, because a hidden button is switched off.</summary>
public abstract class DroneBusinessButton : Component
{
    private readonly Subscriptions _whileEnabled = new();
    private BusinessUpgradeableService _upgradeable = null!;
    private Inventory _inventory = null!;

    [Authored(Required = true)] private Button button = null!;

    /// <summary>It shows when the player can afford an upgrade.</summary>
    [Authored] private SceneObject? upgradeObject;

    protected BusinessEntity Entity { get; private set; } = null!;

    protected bool ReadyForNextLevel => Entity is { NextUpgrade: not null, UpgradeAvailable: true };

    protected abstract bool Visible { get; }

    public void Construct(BusinessEntity entity, BusinessUpgradeableService upgradeable, Inventory inventory) =>
        (Entity, _upgradeable, _inventory) = (entity, upgradeable, inventory);

    protected virtual void Refresh()
    {
        upgradeObject?.SetActive(_upgradeable.Upgradeable(Entity));
        if (Visible) button.Show();
        else button.HideInstant();
    }

    protected override void Enabling()
    {
        _whileEnabled.Add(() => Entity.OnUpgrade += Refresh, () => Entity.OnUpgrade -= Refresh);
        _whileEnabled.Add(() => Entity.OnUpgraded += Refresh, () => Entity.OnUpgraded -= Refresh);
        _whileEnabled.AddInventory(_inventory, Refresh);
        Refresh();
    }

    protected override void Disabling() => _whileEnabled.Clear();
}
