using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Misc;

namespace Tarnwick.Economy.Items.Core;

/// <summary>An item as the game holds it: one object for each id, shared by all and changed in place.</summary>
public interface IItemEntity
{
    ItemId Id { get; }

    /// <summary>How many the player has.</summary>
    long Count { get; set; }

    Rarity? Rarity { get; }

    /// <summary>The sets it belongs to, by their id; none for kinds that have no sets.</summary>
    IReadOnlyDictionary<string, ItemSetEntity>? Sets { get; }

    /// <summary>Of one unit: what a pawn can carry is limited.</summary>
    int Weight { get; }

    int MaxStack { get; }

    string Name { get; }

    string Description { get; }

    AssetReference Sprite { get; }

    event Action<IItemEntity>? OnUpdate;
}
