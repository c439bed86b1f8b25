/*
 * Compares the owned gear with what is worn and turns breadcrumbs on or off to match. Initialize
 * listens to the inventory and to player spawns, and each spawn moves the worn-gear subscription
 * to the new pawn's equipment. All these events end in Refresh, which works out the wanted paths
 * and touches just the difference from _lit.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;

namespace Tarnwick.Economy.Items.Equipment;

/// <summary>Keeps a badge lit on the strongest piece of each slot for as long as the player doesn't wear it.</summary>
public sealed class GearBadges(OwnedGear gear, Inventory inventory, PlayerSpawner playerSpawner, BreadcrumbService breadcrumbs) : IInitialize, IDisposable
{
    private readonly HashSet<string> _lit = [];
    private PawnEquipmentEntity? _equipment;

    public static string PathOf(EquipmentItemEntity piece) => $"{BreadcrumbService.INVENTORY_ITEMS}.{piece.Id.Value}";

    public void Initialize()
    {
        inventory.Entity.OnAdded += OnItemChanged;
        inventory.Entity.OnUpdated += OnItemChanged;
        inventory.Entity.OnRemoved += OnItemChanged;
        playerSpawner.OnSpawned += OnSpawned;
    }

    public void Dispose()
    {
        inventory.Entity.OnAdded -= OnItemChanged;
        inventory.Entity.OnUpdated -= OnItemChanged;
        inventory.Entity.OnRemoved -= OnItemChanged;
        playerSpawner.OnSpawned -= OnSpawned;
        _equipment?.OnChanged -= OnWornChanged;
    }

    private void OnSpawned(Player player)
    {
        // Without this, the equipment of the previous pawn would keep triggering refreshes.
        _equipment?.OnChanged -= OnWornChanged;
        _equipment = gear.Equipment;
        _equipment.OnChanged += OnWornChanged;
        Refresh();
    }

    private void OnWornChanged(PawnEquipmentEntityChangeArgs change) => Refresh();

    private void OnItemChanged(IItemEntity item)
    {
        if (item is EquipmentItemEntity) Refresh();
    }

    private void Refresh()
    {
        // Before the first spawn there is no worn gear to compare with.
        if (_equipment is null) return;
        // The sort must come before FirstPerSlot, which keeps the first piece of each slot: of two
        // with power 40 and 55, the 55 gets the badge.
        var wanted = gear.All.Where(gear.IsBetterThanWorn).OrderByDescending(piece => piece.Power).FirstPerSlot().Values.Select(PathOf).ToHashSet();
        foreach (var path in _lit.Except(wanted)) breadcrumbs.PutOut(path);
        foreach (var path in wanted.Except(_lit)) breadcrumbs.LightAgain(path);
        _lit.Clear();
        _lit.UnionWith(wanted);
    }
}
