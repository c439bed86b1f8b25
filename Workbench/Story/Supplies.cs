using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Shop;
using Tarnwick.Workshops;
using Tarnwick.World;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Knows where each kind of goods comes from.</summary>
internal static class Supplies
{
    public const string Money = "cur-money";

    /// <summary>The way to the first thing that is short, or null if the player can pay.</summary>
    public static Errand? For(IEnumerable<ItemContainer> cost)
    {
        var inventory = Get<Inventory>();
        var lacking = cost.FirstOrDefault(line => !inventory.Enough(line));
        return lacking is null ? null : Source(lacking.ItemId!.RecordId, lacking.Amount - (int)inventory.GetCount(lacking));
    }

    /// <summary>The way to so many more of an item.</summary>
    public static Errand Source(string item, int amount)
    {
        if (item == Money) return new EarnMoney(amount);
        if (Get<WorkshopService>().Get().AvailableRecipes.FirstOrDefault(recipe => recipe.Product.Id.RecordId == item) is { } recipe)
            return new Craft(recipe, amount);
        return NearestSource(item) is { } source ? new Gather(source) : new BuyGoods(item);
    }

    /// <summary>The place that a tap on the item's icon would show.</summary>
    public static ILevelObject? NearestSource(string item)
    {
        var (tracker, search) = (Get<WorldObjectTracker>(), new LevelObjectSearchRequest(PlayerPawn, new ItemId(item)));
        return (ILevelObject?)tracker.PickupNodes.FindClosestObtainable(search) ?? tracker.ResourceNodes.FindClosestObtainable(search);
    }
}

/// <summary>Stays at a node until it is used up.</summary>
internal sealed class Gather(ILevelObject source) : Errand
{
    private const float MostSeconds = 8;

    public override void Go(Walker walker)
    {
        walker.Approach(source.Transform.Position);
        walker.Stay(MostSeconds, () => source is not IContainsItems { Available: true });
    }
}

/// <summary>Goods can always be bought in the shop.</summary>
internal sealed class BuyGoods(string item) : Errand
{
    private readonly ShopOfferEntity _offer = Offer(item);

    public override Errand? First => Supplies.For([_offer.Cost!]);

    public override bool Press()
    {
        if (Shown($"Shop/*/{_offer.Id.Value}/*/Price") is null) return TryPress("Shop/*/Goods");
        ScrollTo($"Shop/*/{_offer.Id.Value}/*/Price");
        return TryPress($"Shop/*/{_offer.Id.Value}/*/Price");
    }

    public override void Go(Walker walker) => TryPress("Town/Shop");

    private static ShopOfferEntity Offer(string item)
    {
        Get<ShopManager>().TryGetShopOfferRecords(new ItemId(item), out var records);
        return records.Select(record => Get<ShopOfferService>().GetOffer(new ShopOfferId(record.Id))).OfType<ShopOfferEntity>()
            .FirstOrDefault(offer => offer.Cost is not null) ?? throw new DriverException($"The player is short of {item}, which nothing in the level gives.");
    }
}
