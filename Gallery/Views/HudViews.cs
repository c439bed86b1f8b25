/*
 * Shows the gameplay screen with lit badges and flying winnings, and the claim and skip popups.
 * Win and OpenClaim take pairs of id and amount, which Grant turns into item containers by way of
 * Stacks and Sample, raising the item counts as it goes.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Ads;
using Tarnwick.Breadcrumbs;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.UIManagement.Popups.Skip;

namespace Gallery.Views;

public sealed class HudViews : ILiveViews
{
    /// <summary>
    /// In the popup with many rewards, n runs from 1 to 18 and is also the amount: 1 money, 2
    /// tickets, 3 money, and so on up to 18 tickets.
    /// </summary>
    public IEnumerable<LiveView> Views =>
    [
        new("GameplayScreen.badges", LightBadges, "everything open; calendar daily-login 3 claimed=2"),
        new("GameplayScreen.money", () => Win(("cur-money", 250))),
        new("GameplayScreen.loot", () => Win(("res-wood", 9), ("res-planks", 3), ("cur-goldcoin", 5))),
        new("ClaimRewardPopup", () => OpenClaim("A letter from Aunt Poppy", ("cur-money", 250), ("res-wood", 12), ("eq-street-head", 1))),
        new("ClaimRewardPopup.many", () => OpenClaim(null, [.. Enumerable.Range(1, 18).Select(n => (n % 2 == 0 ? "cur-ticket" : "cur-money", n))])),
        new("SkipPopup", OpenSkip, "everything open; timer sample 1500"),
        new("SkipPopup.long", OpenSkip, "everything open; timer sample 90000"),
        new("SkipPopup.free", OpenSkip, "everything open; timer sample 25"),
    ];

    /// <summary>It also shows the buttons whose features would hide them.</summary>
    private static void LightBadges()
    {
        // Each child of the button manager has to carry a Button, as the result is used without a
        // check.
        foreach (var child in Get<UIManager>().HUDButtonManager.Transform.Children) child.Get<Button>()!.ShowInstant();
        foreach (var path in (string[])["Inventory.Items.Cap", "Inventory.Items.Vest", "Shop.Chest", "City.Location.Depot", "Settings.Mail.Poppy"])
            Get<BreadcrumbService>().Light(path);
    }

    private static ItemContainer[] Stacks(params (string Id, int Amount)[] stacks) =>
        [.. stacks.Select(stack => new ItemContainer(Sample(stack.Id), stack.Amount))];

    /// <summary>
    /// An item the player holds comes first, so that Grant raises the count of that very item; one
    /// not held comes from the repository.
    /// </summary>
    private static IItemEntity? Sample(string id) => Get<Inventory>().Entity.Find(id) ?? Get<ItemRepository>().Get<IItemEntity>(new ItemId(id));

    /// <summary>The amounts are added on the client only.</summary>
    private static ItemContainer[] Grant((string Id, int Amount)[] stacks)
    {
        var granted = Stacks(stacks);
        // The count goes up before the popup or the flight starts, so both find the winnings
        // already in it.
        foreach (var stack in granted) stack.Item!.Count += stack.Amount;
        return granted;
    }

    private static void Win(params (string Id, int Amount)[] stacks) =>
        Get<UIFly>().Run(new ItemsDropRequest(PlayerPawn, PlayerPawn, Grant(stacks), AutoConfirm: true));

    private static void OpenClaim(string? subtitle, params (string Id, int Amount)[] stacks) =>
        OpenPopup<ClaimRewardPopup>(new ClaimRewardPopupContext(Grant(stacks), subtitle));

    private static void OpenSkip()
    {
        // The saved game has to hold a timer of this name, as in "timer sample 1500".
        Get<Supervisor>().TryGet("sample", out var timer);
        OpenPopup<SkipPopup>(new SkipPopupContext("sample", AdPlacements.ConstructionSkip, timer!));
    }
}
