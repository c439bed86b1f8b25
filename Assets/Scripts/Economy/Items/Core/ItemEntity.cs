using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Misc;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy.Items.Core;

/// <summary>The properties of an item that never change.</summary>
public sealed record ItemDescription(ItemId Id, string Name, string Description, AssetReference Sprite)
{
    public Rarity? Rarity { get; init; }

    public IReadOnlyDictionary<string, ItemSetEntity>? Sets { get; init; }

    public int Weight { get; init; }

    public int MaxStack { get; init; }
}

/// <summary>The base class of all items.</summary>
public abstract class ItemEntity(ItemDescription about) : IItemEntity
{
    private long _count;

    public event Action<IItemEntity>? OnUpdate;

    public ItemId Id => about.Id;

    public long Count
    {
        get => _count;
        set
        {
            CountRevision++;
            _count = value;
            RaiseUpdate();
        }
    }

    public Rarity? Rarity => about.Rarity;

    public IReadOnlyDictionary<string, ItemSetEntity>? Sets => about.Sets;

    public int Weight => about.Weight;

    public int MaxStack => about.MaxStack;

    public string Name => about.Name;

    public string Description => about.Description;

    public virtual AssetReference Sprite => about.Sprite;

    /// <summary>Grows whenever the count is overwritten, so a pending payment can tell that the server has spoken since.</summary>
    internal int CountRevision { get; private set; }

    /// <summary>Changes the count ahead of the server.</summary>
    internal void ShiftCount(long amount)
    {
        _count += amount;
        RaiseUpdate();
    }

    protected void RaiseUpdate() => OnUpdate.TryInvoke(this);
}
