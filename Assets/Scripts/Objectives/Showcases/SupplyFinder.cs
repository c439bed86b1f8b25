using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions.Stations;
using Tarnwick.Levels;
using Tarnwick.Workshops;
using Tarnwick.Worlds;

namespace Tarnwick.Objectives;

/// <summary>A place in the level, and what the player gets there.</summary>
public readonly record struct Supply(ILevelObject Source, ItemId Goods);

/// <summary>Knows where the player has to go first when he can't pay a cost.</summary>
public sealed class SupplyFinder(Inventory inventory, WorldObjectTracker level, WorkshopService workshops, PlacedBusinesses businesses)
{
    /// <summary>A safe with less isn't worth the way while there are crates to break.</summary>
    private const int WorthTheWay = 50;

    /// <summary>Returns null if nothing is lacking, or if the level has none of it. The shop sells it then.</summary>
    public Supply? Find(IEnumerable<ItemContainer> cost)
    {
        foreach (var line in cost)
        {
            var lacking = line.Amount - (int)inventory.GetCount(line);
            if (lacking > 0 && Find(line.ItemId!, lacking) is { } supply) return supply;
        }
        return null;
    }

    private Supply? Find(ItemId goods, int amount)
    {
        var fullest = businesses.All.Where(built => built.Entity.Level > 0).MaxBy(built => InSafe(built, goods));
        if (fullest is not null && InSafe(fullest, goods) >= Math.Min(amount, WorthTheWay)) return new Supply(fullest, goods);
        if (level.FindClosestSource(goods) is not { } source) return null;
        return (source is Station ? FindInput(goods, amount) : null) ?? new Supply(source, goods);
    }

    /// <summary>A station gives nothing to who brings nothing.</summary>
    private Supply? FindInput(ItemId goods, int amount)
    {
        var workshop = workshops.Get();
        if (workshop.ActiveWorkspaces.Any() || workshop.AvailableRecipes.FirstOrDefault(made => made.Product.Id == goods) is not { } recipe) return null;
        return Find(ItemContainer.Create(recipe.Input, Math.Min(amount, workshop.CraftingLimit)));
    }

    private static int InSafe(Business business, ItemId goods) => business.Entity.Safe.Yield.Where(line => line.ItemId == goods).Sum(line => line.Amount);
}
