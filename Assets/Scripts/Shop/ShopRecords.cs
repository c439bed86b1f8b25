using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Shop;

/// <summary>Admits the server's store item of the same id to the shop, and lets other content refer to it.</summary>
public sealed class ShopOfferRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
}

/// <summary>Lets content refer to one of the server's catalogues.</summary>
public sealed class ShopCatalogRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
}

/// <summary>Groups timed or special offers behind one button. Its name is the category of their store items.</summary>
public sealed class ShopOfferCategoryRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored] public ShopCardImage Icon { get; private set; } = new();
}

/// <summary>Places one of the server's modules on a tab of the shop screen and gives it its grid.</summary>
public sealed class ShopModuleRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";

    /// <summary>The name of the tab.</summary>
    [Authored(Required = true)] public string ShopCategory { get; private set; } = "";
    [Authored] public Vector2 CellSize { get; private set; } = new(368, 560);
    [Authored] public Vector2 Spacing { get; private set; } = new(24, 32);

    /// <summary>Stands below the title.</summary>
    [Authored] public string Note { get; private set; } = "";

    /// <summary>A module without rules is unlocked from the start.</summary>
    [Authored] public IReadOnlyList<ModuleRule> Rules { get; private set; } = [];
}

public abstract class ModuleRule : Asset;

/// <summary>Keeps a module locked until the player has opened a business.</summary>
public sealed class BusinessModuleRule : ModuleRule;

/// <summary>Names the offers that sell an item.</summary>
[Authored]
public record struct ItemRecordShopOfferRecordsPair(ItemRecord ItemRecord, ShopOfferRecord[] ShopOfferRecords);
