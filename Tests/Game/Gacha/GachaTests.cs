/*
 * Plays the gacha through its screens in simulated time: a paid bulk order, the free orders with
 * their quota, and the chest on the market. Enter opens the screen by its transition, while
 * OrderForFree and Claim carry one order from the button to the closed reward popup. The tests
 * wait for the transition to end before they look at the active screen, and they skip hours to
 * move the quota timers.
 */
using System;
using System.Linq;
using System.Numerics;
using Tarnwick.Gacha;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Inventory;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Gacha;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Gacha;

public sealed class GachaTests : GameTest
{
    private int Purchases => Relay.Calls(BackendRpcConstants.Purchase).Length;

    private static GachaTransitionManager Transition => Get<GachaTransitionManager>();

    [Fact]
    public void AnOrderIsPaidOnceShownPieceByPieceAndBackLeadsToTheStreet()
    {
        // Nine of ten draws towards the guarantee are used up, so the coming order is certain to
        // hold an epic piece, and its light can be asserted without depending on luck.
        Play("everything open; have cur-ticket 10; pity gacha-street epic 9");
        var place = PlayerPosition;
        Enter();
        Assert.Equal("9 / 10", Text("gacha-street/Pity/Text"));

        Press("gacha-street/*/Bulk");
        // The second click lands on the place of the button just pressed. It must not start
        // another order, which the purchase count and the wallet show further down.
        Click(Middle("gacha-street/*/Bulk"));
        WaitFor("Gacha/Skip");
        Assert.Equal("1/10", Text("Gacha/Count"));
        Assert.NotNull(Transition.GachaRoom!.GachaChest!.LightParticleContainer.Children.Single(light => light.Object.Name.StartsWith("LightEpic")));
        Press("Gacha/Continue");
        Assert.Equal("2/10", Text("Gacha/Count"));
        // A counter would lead to the shop, and the show would be lost.
        Get<UIResourcePanel>().Shown.First().FindInShop();
        Assert.IsType<GachaScreen>(Get<ScreenManager>().Active);
        Press("Gacha/Skip");
        RunUntil(() => Texts().Contains("10x Order"));
        // Ten tickets less the nine of one bulk order leave one. A second order would have changed
        // both numbers.
        Assert.Equal((1, 1L), (Purchases, Get<EconomySystem>().Wallet!["cur-ticket"]));

        Claim();
        // One ticket is too few for a bulk order, so the press opens the window that sells
        // tickets. Buying there raises the wallet from one to two.
        Press("gacha-street/*/Bulk");
        Press("BuyCurrency/*/offer-ticket/Buy");
        RunUntil(() => Get<EconomySystem>().Wallet!["cur-ticket"] == 2);
        Press("BuyCurrency/*/Close");
        Press("Orders/Back");
        RunUntil(() => !Transition.Toggling);
        Assert.IsType<GameplayScreen>(Get<ScreenManager>().Active);
        // The place was noted before entering, so Back has to return the player to where he stood.
        // The walk afterwards shows that he can move again.
        Assert.InRange(Vector3.Distance(place, PlayerPosition), 0, 0.2f);
        WalkTo("Places/Crossroads");
    }

    [Fact]
    public void FreeOrdersFollowTheQuotaAndFailuresLoseNothing()
    {
        // Without tickets, an order can succeed only as a free one.
        Play("everything open; have cur-ticket 0");
        Enter();
        using (Relay.Refuse(BackendRpcConstants.Purchase))
        {
            Press("gacha-guard/*/Free");
            RunUntil(() => Texts().Contains("failed"));
        }

        // The piece is shown although the lists that follow the purchase fail.
        using (Relay.Refuse(ServerRpcConstants.Inventory.LIST))
        using (Relay.Refuse(ServerRpcConstants.Quotas.LIST))
            OrderForFree();
        // The refused purchase used up nothing, so one of two free orders is left after the one
        // that went through. The longer wait gives the game time to fetch the lists again.
        RunUntil(() => Text("gacha-guard/FreeLeft") == "1/2 daily free", within: 40);
        // Four hours lie between free orders, and the prefix accepts 03:50 to 03:59, because some
        // simulated time has passed since the purchase.
        Assert.StartsWith("Free in 03:5", Text("gacha-guard/FreeTimer"));
        Assert.Null(Shown("gacha-guard/*/Free"));
        TakeErrors();

        SkipTime(TimeSpan.FromHours(4));
        OrderForFree();
        // After the second order the wait runs to about a day after the first: four hours are
        // skipped and a little less than 20 remain.
        RunUntil(() => Text("gacha-guard/FreeTimer")!.StartsWith("Free in 19:5"));
        SkipTime(TimeSpan.FromHours(20));
        RunUntil(() => Text("gacha-guard/FreeLeft") == "2/2 daily free");
    }

    [Fact]
    public void TheChestOnTheMarketOffersAFreeDrawOnlyWhileThereIsOne()
    {
        Play("chapter 5");
        var beside = PositionOf("Places/DrawStand") - Vector3.UnitZ * 1.8f;
        Teleport(beside);
        RunUntil(() => Shown("Showcase/Free") is not null);
        Press("Showcase/Draw");
        RunUntil(() => !Transition.Toggling && Get<ScreenManager>().Active is GachaScreen);
        // Both free draws of the day are spent, with the four hours between them.
        OrderForFree("gacha-street");
        SkipTime(TimeSpan.FromHours(4));
        OrderForFree("gacha-street");
        Press("Orders/Back");
        RunUntil(() => !Transition.Toggling);

        WalkTo("Places/Market");
        WalkTo(beside);
        // The draw button has to be there first. Otherwise the missing free sign could just mean
        // that the showcase has not appeared yet.
        WaitFor("Showcase/Draw");
        Assert.Null(Shown("Showcase/Free"));
        SkipTime(TimeSpan.FromHours(20));
        RunUntil(() => Shown("Showcase/Free") is not null);
    }

    private static void Enter()
    {
        Transition.Open(GachaTransitionReturnType.Gameplay);
        RunUntil(() => !Transition.Toggling);
    }

    /// <summary>
    /// Orders a single piece, so one Continue ends the show and leads to the reward that Claim
    /// takes.
    /// </summary>
    private static void OrderForFree(string gacha = "gacha-guard")
    {
        Press($"{gacha}/*/Free");
        WaitFor("Gacha/Continue");
        Press("Gacha/Continue");
        Claim();
    }

    private static void Claim()
    {
        Press("GachaClaimReward/*/Claim");
        RunUntil(() => Get<ScreenManager>().Active!.Popups.Empty);
        Seconds(0.5f);
    }
}
