using System.Collections.Generic;
using Engine;

namespace Tarnwick.Economy.Items.Core;

/// <summary>An amount of an item: a cost, a reward line, a requirement. The item is given by id, record or entity.</summary>
public sealed class ItemContainer
{
    private readonly ItemId? _itemId;

    public ItemContainer() { }

    public ItemContainer(ItemId id, int amount)
    {
        _itemId = id;
        Amount = amount;
    }

    public ItemContainer(ItemRecord record, int amount)
    {
        ItemRecord = record;
        Amount = amount;
    }

    /// <summary>The entity is missing when the item is unknown; the line stays.</summary>
    public ItemContainer(IItemEntity? item, int amount)
    {
        Item = item;
        Amount = amount;
    }

    public ItemContainer(ItemContainer other, int multiplier)
    {
        _itemId = other.ItemId;
        ItemRecord = other.ItemRecord;
        Item = other.Item;
        Amount = unchecked(multiplier * other.Amount);
    }

    public ItemId? ItemId
    {
        get
        {
            if (_itemId is { Value.Length: > 0 }) return _itemId;
            if (Item is not null) return Item.Id;
            return ItemRecord is null ? null : new ItemId(ItemRecord.Id);
        }
    }

    [Authored]
    public ItemRecord? ItemRecord { get; set; }

    public IItemEntity? Item { get; set; }

    [Authored]
    public int Amount { get; set; }

    /// <summary>A whole cost several times over.</summary>
    public static List<ItemContainer> Create(IEnumerable<ItemContainer> containers, int multiplier)
    {
        var copies = new List<ItemContainer>();
        foreach (var container in containers) copies.Add(new ItemContainer(container, multiplier));
        return copies;
    }
}
