using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Motions;

/// <summary>Shows a handful of items as pooled cells, which a layout on the same object arranges. Long lists use a grid that recycles its cells.</summary>
public sealed class LootGrid : CanvasComponent
{
    private readonly List<ItemElement> _cells = [];
    private readonly List<GenericEquipmentElement> _unknownGear = [];
    private UIFactory _uiFactory = null!;
    private ItemRepository _itemRepository = null!;

    [Authored] private float popDuration = 0.25f;
    [Authored] private float popDelayStep = 0.06f;

    /// <summary>The letters of the amounts, for a grid that is scaled down. 0 leaves them as they are.</summary>
    [Authored] public int AmountSize { get; set; }

    public IReadOnlyList<ItemElement> Cells => _cells;

    public void Construct(UIFactory uiFactory, ItemRepository itemRepository) => (_uiFactory, _itemRepository) = (uiFactory, itemRepository);

    /// <summary>Replaces the cells. With <paramref name="animate"/> they pop in one after the other.</summary>
    public void Show(IEnumerable<ItemContainer> loot, bool animate = true)
    {
        Clear();
        foreach (var stack in loot)
        {
            var scale = Add(stack).Get<ScaleModule>();
            if (!animate) continue;
            scale.HideInstant();
            scale.Show(popDuration, (_cells.Count - 1) * popDelayStep);
        }
    }

    /// <summary>The stack may name its item by entity, id or record. Equipment shows its level and stars.</summary>
    public ItemElement Add(ItemContainer stack)
    {
        var cell = _uiFactory.CreateItemElement(Transform);
        cell.Id = _cells.Count;
        cell.ItemContainer = stack is { Item: null, ItemId: { } id } ? new ItemContainer(_itemRepository.Get<IItemEntity>(id), stack.Amount) : stack;
        if (AmountSize > 0) cell.Get<AmountModule>().SetFontSize(AmountSize, enableAutoSizing: true);
        cell.Get<StarModule>();
        cell.Get<TitleModule>();
        _cells.Add(cell);
        return cell;
    }

    /// <summary>Adds a cell for a piece of equipment of which only the rarity is known.</summary>
    public GenericEquipmentElement AddUnknownGear(string rarityId)
    {
        var cell = _uiFactory.CreateGenericEquipmentElement(Transform);
        cell.Rebuild(rarityId);
        _unknownGear.Add(cell);
        return cell;
    }

    public void Clear()
    {
        _cells.ForEach(cell => _uiFactory.ReturnItemElement(cell));
        _unknownGear.ForEach(cell => _uiFactory.ReturnGenericEquipmentElement(cell));
        _cells.Clear();
        _unknownGear.Clear();
    }

    protected override void Destroying() => Clear();
}
