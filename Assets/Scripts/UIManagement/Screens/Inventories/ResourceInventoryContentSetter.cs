/*
 * Fills the resources tab from the player's bag. Enabling subscribes and builds the grid. Later
 * changes only set a flag, which Updating turns into a single Build. The grid's callbacks read the
 * cached list by index, so the list is replaced only in Build, together with the count. A press
 * shows the resource's name in a hint and dismisses its badge.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>The resources tab of the inventory. Leaving it dismisses the badges of all resources.</summary>
public sealed class ResourceInventoryContentSetter : Component
{
    private InventoryEntity _inventory = null!;
    private UIManager _uiManager = null!;
    private BreadcrumbService _breadcrumbs = null!;
    private List<ResourceItemEntity> _resources = [];
    private bool _updatePending;

    [Authored(Required = true)] private ItemGrid grid = null!;

    private IEnumerable<ResourceItemEntity> Owned => _inventory.Items.OfType<ResourceItemEntity>();

    public void Construct(Inventory inventory, UIManager uiManager, BreadcrumbService breadcrumbs) =>
        (_inventory, _uiManager, _breadcrumbs) = (inventory.Entity, uiManager, breadcrumbs);

    protected override void Enabling()
    {
        _inventory.OnAdded += OnBagUpdated;
        _inventory.OnUpdated += OnBagUpdated;
        Build();
    }

    protected override void Disabling()
    {
        _inventory.OnAdded -= OnBagUpdated;
        _inventory.OnUpdated -= OnBagUpdated;
        // Covers every resource in the bag, including those with a count of zero, which the grid
        // leaves out.
        foreach (var resource in Owned) _breadcrumbs.Dismiss(InventoryBreadcrumbCalculations.PathOf(resource));
    }

    protected override void Updating()
    {
        if (_updatePending) Build();
    }

    // One reply of the server updates many items, so the grid is built once in the next frame.
    private void OnBagUpdated(IItemEntity item) => _updatePending = true;

    private void Build()
    {
        // Also cleared when Enabling builds, so a flag left from an earlier visit causes no second
        // build.
        _updatePending = false;
        // Resources without a rarity have a null key and come last, and equal priorities keep the
        // order of the bag.
        _resources = [.. Owned.Where(resource => resource.Count > 0).OrderByDescending(resource => resource.Rarity?.Priority)];
        grid.Show(_resources.Count, FillItem, Click);
    }

    private void FillItem(ItemElement cell, int index)
    {
        cell.ItemContainer = new ItemContainer(_resources[index], (int)_resources[index].Count);
        // Cells are reused for other resources, so the badge's path is set on each fill.
        cell.Get<BreadcrumbModule>().Activator.NodeName = InventoryBreadcrumbCalculations.PathOf(_resources[index]);
    }

    private void Click(ItemElement cell, int index)
    {
        _uiManager.ShowHint(new HintUIRequest(_resources[index].Name, GlowActivated: true, Button: cell.Get<ClickModule>().Button));
        _breadcrumbs.Dismiss(InventoryBreadcrumbCalculations.PathOf(_resources[index]));
    }
}
