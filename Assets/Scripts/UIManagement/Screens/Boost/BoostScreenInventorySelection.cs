using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>The pieces that the player has chosen to burn.</summary>
public sealed class BoostScreenInventorySelection : Component
{
    private readonly HashSet<EquipmentItemEntity> _selected = [];
    private bool _changed;

    public event Action<EquipmentItemEntity>? SelectedItem;

    public event Action<EquipmentItemEntity>? DeselectedItem;

    /// <summary>Raised at most once a frame, so a filter that selects many pieces updates the preview once.</summary>
    public event Action? SelectedItemsChanged;

    public IReadOnlySet<EquipmentItemEntity> SelectedItems => _selected;

    public void Select(EquipmentItemEntity item)
    {
        if (!_selected.Add(item)) return;
        _changed = true;
        SelectedItem.TryInvoke(item);
    }

    public void Deselect(EquipmentItemEntity item)
    {
        if (!_selected.Remove(item)) return;
        _changed = true;
        DeselectedItem.TryInvoke(item);
    }

    /// <summary>Raises no events.</summary>
    public void DeselectAll() => _selected.Clear();

    protected override void Updating()
    {
        if (!_changed) return;
        _changed = false;
        SelectedItemsChanged.TryInvoke();
    }
}
