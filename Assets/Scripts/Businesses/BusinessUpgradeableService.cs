using System.Linq;
using Tarnwick.Businesses.Components;
using Tarnwick.Economy;

namespace Tarnwick.Businesses;

/// <summary>Tells whether the player could upgrade something right now, which the green arrows show.</summary>
public sealed class BusinessUpgradeableService(Inventory inventory)
{
    /// <summary>Returns true when the business itself or any of its components can be upgraded.</summary>
    public bool Upgradeable(BusinessEntity business) =>
        (business is { UpgradeAvailable: true, UnmetParent: null, NextUpgrade: { } next } && inventory.Enough(next.Cost))
        || business.Components.Values.Any(Upgradeable);

    public bool Upgradeable(BusinessComponentEntity component) => !component.MaxLevelForBusinessReached && inventory.Enough(component.UpgradeCost);
}
