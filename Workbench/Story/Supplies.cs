using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Workshops;
using Tarnwick.Worlds;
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

    /// <summary>Returns an errand that gets the given amount of an item.</summary>
    public static Errand Source(string item, int amount)
    {
        if (item == Money) return new EarnMoney(amount);
        if (Get<WorkshopService>().Get().AvailableRecipes.FirstOrDefault(recipe => recipe.Product.Id.RecordId == item) is { } recipe)
            return new Craft(recipe, amount);
        if (NearestSource(item) is { } source) return new Gather(source);
        // Nothing of the street can be found from the map.
        return Get<ScreenManager>().Active is OverviewScreen ? new Rest() : new BuyGoods(item);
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

/// <summary>Raw goods and tickets can always be bought in the shop. The offer of "res-wood" is called "offer-wood".</summary>
internal sealed class BuyGoods(string item) : Errand
{
    private readonly string _offer = $"offer-{item[(item.IndexOf('-') + 1)..]}";

    public override Errand? First => Get<ShopOfferService>().GetOffer(new ShopOfferId(_offer))?.Cost is { } cost
        ? Supplies.For([cost]) : throw new DriverException($"The player is short of {item}, which neither the level nor the shop has.");

    public override bool Press() => TryPress(_offer) || (Shown(_offer) is null && TryPress("Tabs/Goods"));

    public override void Go(Walker walker) => TryPress("Town/Shop");
}
