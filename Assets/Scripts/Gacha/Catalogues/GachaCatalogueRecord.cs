/*
 * Holds the authored data of catalogues in layers: a catalogue weighs rarity catalogues, and each
 * of those weighs items. GachaCatalogueEntity picks a rarity catalogue first and then an item in
 * it, so outside pity picks an item's chance is the product of two shares. The UI record carries
 * the title, colour and sprite that the trader's panel shows.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;

namespace Tarnwick.Gacha;

/// <summary>A catalogue that a trader's draw panel can advertise. What the player really gets is decided by the server.</summary>
public sealed class GachaCatalogueRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored] public ItemContainer DefaultCost { get; private set; } = new();

    [Authored] public ItemContainer FreeCost { get; private set; } = new();

    /// <summary>The server's allowance of free rolls.</summary>
    [Authored] public string Quota { get; private set; } = "";

    [Authored] public int FreeRolls { get; private set; }

    [Authored] public int FreeRollCooldown { get; private set; }

    [Authored] public int PityRolls { get; private set; } = 40;

    /// <summary>
    /// Replaces the weighted choice on a pity pick. Null makes that pick yield nothing.
    /// </summary>
    [Authored] public GachaRarityCatalogueRecord? PityCatalogue { get; private set; }

    /// <summary>The number of items in one roll.</summary>
    [Authored] public int RarityCatalogueRolls { get; private set; } = 3;

    [Authored] public IReadOnlyList<GachaCatalogueRecordItem> RarityCatalogues { get; private set; } = [];

    [Authored(Required = true)] public GachaCatalogueUIRecord UIRecord { get; private set; } = null!;

    protected override void Built()
    {
        // The entity divides by this number: 0 would throw in its modulo, and 1 makes each roll a
        // pity roll.
        if (PityRolls < 1) Mistake("pityRolls is 1 or more");
    }
}

[Authored]
public record struct GachaCatalogueRecordItem(GachaRarityCatalogueRecord? RarityCatalogue, int Weight);

public sealed class GachaRarityCatalogueRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored] public Rarity? Rarity { get; private set; }

    [Authored] public IReadOnlyList<GachaRarityCatalogueRecordItem> Items { get; private set; } = [];
}

/// <summary>
/// A weight counts against the sum of its list: 1 beside 3 is a quarter. A null item is a blank
/// that uses up a pick.
/// </summary>
[Authored]
public record struct GachaRarityCatalogueRecordItem(ItemContainer? Item, int Weight);

public sealed class GachaCatalogueUIRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored] public string TitleKey { get; private set; } = "";

    [Authored] public Color Color { get; private set; } = Color.White;

    [Authored] public AssetReference Sprite { get; private set; }
}
