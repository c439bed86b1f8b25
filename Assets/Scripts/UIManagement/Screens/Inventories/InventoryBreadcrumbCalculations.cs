/*
 * Keeps the breadcrumb badges of resources in step with the bag. Enabling lights the items already
 * held and then follows additions and removals until Disabling. Both directions meet in Change,
 * which ignores anything that is not a resource and passes the rest to the service under the path
 * from PathOf.
 */
using System;
using Corvane.Breadcrumbs;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Resources;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>Lights a badge for each resource that the player has not looked at. It sits on the button that opens the inventory.</summary>
public sealed class InventoryBreadcrumbCalculations : Component
{
    private const int LargestShownCount = 99;

    private InventoryEntity _inventory = null!;
    private BreadcrumbService _breadcrumbs = null!;
    private BreadcrumbSystem _tree = null!;

    [Authored(Required = true)] private BreadcrumbActivator breadcrumbActivator = null!;

    /// <summary>
    /// The tab that shows resources uses this same path for its cells and dismissals, so a change
    /// of format must stay in this one method.
    /// </summary>
    public static string PathOf(ResourceItemEntity resource) => $"{BreadcrumbService.INVENTORY_RESOURCES}.{resource.Id.RecordId}";

    public void Construct(Inventory inventory, BreadcrumbService breadcrumbs, BreadcrumbSystem tree) =>
        (_inventory, _breadcrumbs, _tree) = (inventory.Entity, breadcrumbs, tree);

    public void BreadcrumbValues()
    {
        foreach (var item in _inventory.Items) ItemAdded(item);
    }

    protected override void Enabling()
    {
        // Items that came in while this was disabled raised no event here, so the whole bag is
        // walked first.
        BreadcrumbValues();
        _inventory.OnAdded += ItemAdded;
        _inventory.OnRemoved += ItemRemoved;
    }

    protected override void Disabling()
    {
        _inventory.OnAdded -= ItemAdded;
        _inventory.OnRemoved -= ItemRemoved;
    }

    private void ItemAdded(IItemEntity item) => Change(item, _breadcrumbs.Light);

    private void ItemRemoved(IItemEntity item) => Change(item, _breadcrumbs.Dismiss);

    private void Change(IItemEntity item, Action<string> change)
    {
        if (item is not ResourceItemEntity resource) return;
        change(PathOf(resource));
        // Read after the change, so the total is current. At 99 the number is shown, at 100 it is
        // not.
        breadcrumbActivator.ShowAmount = _tree.GetValue("Inventory") <= LargestShownCount;
    }
}
