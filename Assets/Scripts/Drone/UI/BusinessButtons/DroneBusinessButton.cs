using Engine;
using Tarnwick.Businesses;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Drone.UI.BusinessButtons;

/// <summary>Shows a button only in some states of its business. Put it on a parent of the button, because a hidden button is switched off.</summary>
public abstract class DroneBusinessButton : Component
{
    private BusinessUpgradeableService _upgradeable = null!;

    [Authored(Required = true)] private Button button = null!;

    /// <summary>It shows when the player can afford an upgrade.</summary>
    [Authored] private SceneObject? upgradeObject;

    protected BusinessEntity Entity { get; private set; } = null!;

    protected bool ReadyForNextLevel => Entity is { NextUpgrade: not null, UpgradeAvailable: true };

    protected abstract bool Visible { get; }

    public void Construct(BusinessEntity entity, BusinessUpgradeableService upgradeable) => (Entity, _upgradeable) = (entity, upgradeable);

    protected virtual void Refresh()
    {
        upgradeObject?.SetActive(_upgradeable.Upgradeable(Entity));
        if (Visible) button.Show();
        else button.HideInstant();
    }

    protected override void Enabling()
    {
        Entity.OnUpgrade += Refresh;
        Entity.OnUpgraded += Refresh;
        Refresh();
    }

    protected override void Disabling()
    {
        Entity.OnUpgrade -= Refresh;
        Entity.OnUpgraded -= Refresh;
    }
}
