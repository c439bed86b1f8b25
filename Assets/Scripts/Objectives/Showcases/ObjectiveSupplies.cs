/*
 * Watches the main objective's tracker and finds out where the player can get what its Needs list.
 * Changes of inventory, recipes, place or tracking lead to a delayed Refresh, while the tracker's
 * own events and a tap on the panel refresh at once. Refresh compares the supply found with the
 * last one and, if it differs, swaps this component's marker with the objective's own markers. The
 * tracked objective's marker set is shared with the showcase, so the camera can follow the swap.
 */
using System.Linq;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Objectives.UI;
using Tarnwick.Players;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Workshops;

namespace Tarnwick.Objectives;

/// <summary>
/// Sends the player for the goods that the story's objective takes and that he lacks. Until he has them, the marker on this
/// component's object stands at their source, and the objective's own markers are hidden.
/// </summary>
public sealed class ObjectiveSupplies : Component
{
    /// <summary>A payment takes the goods a moment before the job starts that they pay for.</summary>
    private const float Delay = 0.8f;

    private ObjectiveTrackerManager _trackers = null!;
    private SupplyFinder _supplies = null!;
    private Inventory _inventory = null!;
    private WorkshopService _workshops = null!;
    private ItemRepository _items = null!;
    private ObjectivePanelUI _panel = null!;
    private PlayerPlaceService _place = null!;
    private Objective _marker = null!;
    /// <summary>
    /// The supply that the markers reflect now. Null means that the objective's own markers are in
    /// use.
    /// </summary>
    private Supply? _supply;
    private Tween? _soon;

    public void Construct(
        ObjectiveTrackerManager trackers, SupplyFinder supplies, Inventory inventory, WorkshopService workshops, ItemRepository items,
        ObjectivePanelUI panel, PlayerPlaceService place) =>
        (_trackers, _supplies, _inventory, _workshops, _items, _panel, _place) = (trackers, supplies, inventory, workshops, items, panel, place);

    protected override void Starting()
    {
        _marker = Get<Objective>()!;
        var (whileAlive, held, workshop) = (new Subscriptions(this), _inventory.Entity, _workshops.Get());
        whileAlive.Add(() => held.OnAdded += OnInventoryChanged, () => held.OnAdded -= OnInventoryChanged);
        whileAlive.Add(() => held.OnUpdated += OnInventoryChanged, () => held.OnUpdated -= OnInventoryChanged);
        whileAlive.Add(() => workshop.OnRecipesUpdated += RefreshSoon, () => workshop.OnRecipesUpdated -= RefreshSoon);
        whileAlive.Add(() => _trackers.OnStarted += OnTrackingStarted, () => _trackers.OnStarted -= OnTrackingStarted);
        whileAlive.Add(() => _trackers.OnStopped += OnTrackingStopped, () => _trackers.OnStopped -= OnTrackingStopped);
        // Nothing is found in a town that the map hides.
        whileAlive.Add(() => _place.OnChanged += RefreshSoon, () => _place.OnChanged -= RefreshSoon);
        whileAlive.Add(() => _panel.OnClicked += OnPanelClicked, () => _panel.OnClicked -= OnPanelClicked);
        // The main objective may have been tracked before this component started, and OnStarted
        // won't be raised for it again.
        if (_trackers.GetTracked(ObjectiveCatalogues.MAIN) is { } tracked) OnTrackingStarted(tracked);
    }

    private void OnTrackingStarted(TrackedObjective tracked)
    {
        // Objectives of other catalogues are passed over, and so is a main objective without a
        // tracker, as it has no needs to read.
        if (tracked is not { Entity.Catalogue: ObjectiveCatalogues.MAIN, Tracker: { } tracker }) return;
        // The tracker ends with its objective, so these handlers need no removal.
        tracker.OnStarted += Refresh;
        tracker.OnTargetChanged += Refresh;
        RefreshSoon();
    }

    private void OnTrackingStopped(TrackedObjective tracked)
    {
        // The markers were released when the objective stopped. If the old supply stayed, a next
        // objective with the same source and goods would look unchanged in Refresh, and the marker
        // would not be placed.
        if (tracked.Entity.Catalogue == ObjectiveCatalogues.MAIN) _supply = null;
    }

    private void OnInventoryChanged(IItemEntity item) => RefreshSoon();

    private void OnPanelClicked(ObjectiveEntity objective)
    {
        // A safe may have filled meanwhile.
        Refresh();
        if (_supply is { } supply) _panel.SayBelow($"{_items.Get<IItemEntity>(supply.Goods)!.Name} first");
    }

    private void RefreshSoon()
    {
        // Each call restarts the wait, so a burst of changes ends in one Refresh. With changes at
        // 0 and 0.5 seconds, it runs at 1.3.
        _soon?.Kill();
        _soon = Tweens.Later(Delay, Refresh).For(this);
    }

    private void Refresh()
    {
        // Without a main objective, without a tracker or once the tracker has completed, the
        // markers stay as they are.
        if (_trackers.GetTracked(ObjectiveCatalogues.MAIN) is not { Tracker: { Completed: false } tracker } tracked) return;
        var supply = _supplies.Find(tracker.Needs);
        // No detour is needed when one of the objective's own markers already offers the goods.
        // This component's marker is left out, since it may still be in the set from an earlier
        // supply.
        if (supply is { } found && tracked.Components.Any(marker => marker != _marker && Offers(marker, found))) supply = null;
        // Supply is a record struct, so this compares source and goods by value. An equal result
        // leaves the markers untouched.
        if (supply == _supply) return;
        _supply = supply;
        // Taken out before the loop, so that the loop switches just the objective's own markers.
        // It goes back in at the end if there is a supply, and releasing it when it is not in the
        // set does no harm.
        tracked.Release(_marker);
        foreach (var marker in tracked.Components)
        {
            if (supply is null) marker.Enable();
            else marker.Disable();
        }
        if (supply is not { } needed) return;
        _marker.MarkSource(needed.Source, _items.Get<IItemEntity>(needed.Goods)!.Sprite);
        tracked.Add(_marker);
    }

    /// <summary>
    /// True if the marker stands on the source itself, or on an available container that holds the
    /// goods.
    /// </summary>
    private static bool Offers(Objective marker, Supply supply) =>
        marker.Object == supply.Source.Object
        || marker.Object.Get<IContainsItems>() is { Available: true } source && source.Items.Any(line => line.ItemId == supply.Goods);
}
