using System.Collections.Generic;
using Tarnwick.Ads;
using Tarnwick.Breadcrumbs;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups.Skip;

namespace Gallery.Views;

public sealed class HudViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("GameplayScreen.badges", LightBadges),
        new("GameplayScreen.money", () => Win(("cur-money", 250))),
        new("GameplayScreen.loot", () => Win(("res-wood", 9), ("res-planks", 3), ("cur-goldcoin", 5))),
        new("SkipPopup", OpenSkip, "everything open; timer sample 1500"),
        new("SkipPopup.long", OpenSkip, "everything open; timer sample 90000"),
        new("SkipPopup.free", OpenSkip, "everything open; timer sample 25"),
    ];

    private static void LightBadges()
    {
        foreach (var path in (string[])["Inventory.Items.Cap", "Inventory.Items.Vest", "Shop.Chest", "City.Location.Depot"])
            Get<BreadcrumbService>().Increment(path);
    }

    /// <summary>The amounts are added on the client only.</summary>
    private static void Win(params (string Id, int Amount)[] stacks)
    {
        foreach (var (id, amount) in stacks)
        {
            var item = Get<ItemRepository>().Get<IItemEntity>(new ItemId(id))!;
            item.Count += amount;
            Get<UIFly>().Run(new ItemsDropRequest(PlayerPawn, PlayerPawn, [new ItemContainer(item, amount)], AutoConfirm: true));
        }
    }

    private static void OpenSkip()
    {
        Get<Supervisor>().TryGet("sample", out var timer);
        OpenPopup<SkipPopup>(new SkipPopupContext("sample", AdPlacements.ConstructionSkip, timer!));
    }
}
