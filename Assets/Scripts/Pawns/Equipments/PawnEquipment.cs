/*
 * Scene objects follow the pawn's equipment data here. A change in the data or a new skin leads to
 * Remove and Add, and Add requests the template and creates the object in the callback. So an item
 * can be in the data while _items has no object for it yet. OnChanged reports the objects, not the
 * data, and comes after _items and the skin's meshes are up to date. Construct has to run before
 * Initialize.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns.Skin;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Exactly one of the two items is set.</summary>
public readonly record struct PawnEquipmentChangeArgs(EquipableItem? Equipped, EquipableItem? Unequipped);

/// <summary>Gives each item of the <see cref="PawnEquipmentEntity"/> its scene object, and dresses the pawn's skin in its gear.</summary>
public sealed class PawnEquipment : Component, IInitialize, IDisposable
{
    private readonly Dictionary<PawnEquipmentSlot, EquipableItem> _items = [];
    private Pawn _pawn = null!;
    private AssetManager _assetManager = null!;
    private ItemFactory _itemFactory = null!;

    public event Action<PawnEquipmentChangeArgs>? OnChanged;

    private PawnEquipmentEntity Data => _pawn.Entity.Equipment;

    public void Construct(Pawn pawn, AssetManager assetManager, ItemFactory itemFactory) =>
        (_pawn, _assetManager, _itemFactory) = (pawn, assetManager, itemFactory);

    public bool Contains(PawnEquipmentSlot slot) => _items.ContainsKey(slot);

    public bool TryGet(PawnEquipmentSlot slot, [NotNullWhen(true)] out EquipableItem? item) => _items.TryGetValue(slot, out item);

    public bool TryGet<T>(PawnEquipmentSlot slot, [NotNullWhen(true)] out T? item) where T : EquipableItem =>
        (item = _items.GetValueOrDefault(slot) as T) is not null;

    public EquipableItem[] GetAll() => [.. _items.Values];

    void IInitialize.Initialize()
    {
        // Items that were in the data before the subscription raise no event, so they are added
        // here.
        if (_pawn.SkinHandler.Set) OnSkinChanged(_pawn.SkinHandler.Skin);
        Data.OnChanged += OnDataChanged;
        _pawn.SkinHandler.OnChanged += OnSkinChanged;
    }

    void IDisposable.Dispose()
    {
        Data.OnChanged -= OnDataChanged;
        // The vehicle is no child of the pawn, so it would stay behind.
        foreach (var item in _items.Values)
            if (item.IsAlive()) item.Object.Destroy();
        _items.Clear();
    }

    private void OnDataChanged(PawnEquipmentEntityChangeArgs change)
    {
        if (change.Unequipped is { } old) Remove(old);
        if (change.Equipped is { } added) Add(added);
    }

    private void OnSkinChanged(PawnSkin skin)
    {
        // Both loops run over copies, because Remove takes entries out of _items and handlers that
        // run during Add could change the data.
        foreach (var item in GetAll()) Remove(item.Entity);
        foreach (var entity in Data.Entities.ToArray()) Add(entity);
    }

    /// <summary>
    /// When the skin changes during loading, two requests for the same item are pending. The first
    /// to return fills the slot, and the second finds it taken and creates nothing.
    /// </summary>
    private void Add(IEquipmentEntity entity) => _assetManager.RequestComponent<EquipableItem>(entity.Template, template =>
    {
        // The item may have been taken off while its template loaded. Without a skin, the first skin brings it.
        if (this.IsAlive() && _pawn.SkinHandler.Set && Data.Contains(entity) && !Contains(entity.Slot)) Create(entity, template);
    });

    private void Create(IEquipmentEntity entity, EquipableItem template)
    {
        // The entry is stored before OnEquipped and OnChanged, so that their listeners find the
        // item through TryGet.
        var item = _items[entity.Slot] = _itemFactory.Create<EquipableItem>(new ItemCreateRequest(_pawn, entity, template));
        if (item is Tool tool)
        {
            tool.OnWield += UpdateToolWielded;
            tool.OnHolster += UpdateToolWielded;
        }
        item.OnEquipped();
        if (item is Equipment) Dress();
        OnChanged.TryInvoke(new PawnEquipmentChangeArgs(item, null));
    }

    private void Remove(IEquipmentEntity entity)
    {
        // An item whose template is still loading has no object to remove, and the slot may hold
        // another item, which must stay.
        if (!_items.TryGetValue(entity.Slot, out var item) || item.Entity != entity) return;
        // The entry goes first, so that Dress and whatever OnUnequipped sets off no longer count
        // this item.
        _items.Remove(entity.Slot);
        item.OnUnequipped();
        item.Object.Destroy();
        if (item is Equipment) Dress();
        OnChanged.TryInvoke(new PawnEquipmentChangeArgs(null, item));
    }

    /// <summary>
    /// Combines the meshes of all current gear anew each time. Items of other kinds and gear
    /// without a mesh drop out, as OfType skips nulls.
    /// </summary>
    private void Dress() =>
        _pawn.SkinHandler.Skin?.CombineMeshes(_items.Values.Select(item => (item.Entity as EquipmentItemEntity)?.Mesh).OfType<Mesh>());

    /// <summary>
    /// Looks at all items rather than the one that changed: with two tools wielded, holstering one
    /// leaves the value at 1.
    /// </summary>
    private void UpdateToolWielded(Tool _) =>
        _pawn.SkinHandler.Skin?.AnimatorHandler.SetFloat(AnimatorConstants.Pawn.Keys.ToolWielded,
            _items.Values.Any(item => item is Tool { Wielded: true }) ? 1 : 0);
}
