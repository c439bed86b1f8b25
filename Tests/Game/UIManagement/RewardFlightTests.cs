/*
 * Sends rewards flying to their targets and checks that a counter keeps its old amount until the
 * flyers land or the flight is given up. Grant books an amount and refreshes the wallet, Fly.Run
 * starts a flight and returns a handle, Confirm on that handle lets the flyers finish, and Land
 * waits until nothing flies. A grant may come before or after the start of its flight. _events
 * collects callbacks so that their order can be compared. Further tests cover the targets of
 * different items, the trunk during a run and the claim popup.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Core.Login;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.Server.Inventory;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Popups.ClaimReward;

namespace Tarnwick.Tests.UIManagement;

public sealed class RewardFlightTests : GameTest
{
    private const string Money = "cur-money";
    private const string Gold = "cur-goldcoin";

    private readonly List<string> _events = [];

    /// <summary>
    /// The amounts expected below build on these: 100 money, 10 gold and 50 wood.
    /// </summary>
    public RewardFlightTests() => Play("have cur-money 100; have cur-goldcoin 10; give res-wood 50");

    private static UIFly Fly => Get<UIFly>();

    /// <summary>
    /// Each read makes new settings, so flights do not share them, yet their callbacks all write to
    /// the same list.
    /// </summary>
    private UIFlySettings Recorded =>
        new(new UIFlyEvents(() => _events.Add("start"), () => _events.Add("update"), () => _events.Add("complete")))
        {
            OnDiscarded = () => _events.Add("discarded"),
        };

    [Fact]
    public void ACounterClimbsOnlyWhenItsFlyersLand()
    {
        var landings = new List<float>();
        var groups = Fly.Run(new UIFlyItemDto(Stack(Money, 30), PlayerPawn.Transform, Recorded));
        foreach (var flyer in groups[0].Flyers)
        {
            var rect = flyer.RectTransform;
            // The distance is taken inside the callback, at the moment of landing, because flyers
            // are pooled and may be elsewhere by the time the test looks.
            flyer.OnComplete += () => landings.Add(Vector2.Distance(rect.Position.AsVector2(), Middle($"{Money}/Icon")));
        }
        Seconds(0.5f);
        Assert.Equal("100", Counter(Money));
        // The wallet holds 130 from here on, but the counter must stay at 100 while the flight is
        // unconfirmed.
        Grant(Money, 30);
        Seconds(2);
        Assert.Equal(("100", 7), (Counter(Money), groups[0].Flyers.Length));

        groups.Confirm();
        // Stops at whichever comes first, a landing or a change of the counter. A landing must
        // have been noted by then, so the counter cannot run ahead of the flyers.
        RunUntil(() => landings.Count > 0 || Counter(Money) != "100");
        Assert.NotEmpty(landings);
        Land();
        Assert.Equal("130", Counter(Money));
        Assert.All(landings, distance => Assert.InRange(distance, 0, 2));
        // Seven flyers give six updates, and the last landing reports "complete" in place of a
        // seventh.
        Assert.Equal(["start", .. Enumerable.Repeat("update", 6), "complete"], _events);

        // Two stacks share their settings, and the reply comes before the flight.
        Grant(Money, 250);
        Grant(Gold, 3);
        // With autoConfirm the flights need no call to Confirm. One settings object serves both
        // stacks, and still each counter must wait for its own flyers.
        var shared = new UIFlySettings(autoConfirm: true);
        Fly.Run(new UIFlyItemDto(Stack(Money, 250), PlayerPawn.Transform, shared), new UIFlyItemDto(Stack(Gold, 3), PlayerPawn.Transform, shared));
        Seconds(0.8f);
        Assert.Equal(("130", "10"), (Counter(Money), Counter(Gold)));
        Land();
        Assert.Equal(("380", "13"), (Counter(Money), Counter(Gold)));
    }

    [Fact]
    public void EveryInterruptionLeavesTheCounterAtTheServersAmount()
    {
        var refused = Fly.Run(new UIFlyItemDto(Stack(Money, 3), PlayerPawn.Transform, Recorded));
        Seconds(0.3f);
        // Discarding clears the flight within the call. Nothing was granted for it, so the counter
        // stays at 100.
        refused.Discard();
        Assert.True(Fly.Idle);
        Frames(2);

        // The next flight gets the same pooled flyers. Nobody confirms it, and the old handle must not do so either.
        Fly.Run(new UIFlyItemDto(Stack(Money, 3), PlayerPawn.Transform, Recorded));
        refused.Confirm();
        Grant(Money, 3);
        // An unconfirmed flight is held for more than 4.8 seconds and then discards itself. The
        // money was granted all the same, so the counter goes to 103.
        Seconds(4.8f);
        Assert.Equal("100", Counter(Money));
        Land();
        Assert.Equal("103", Counter(Money));
        Assert.Equal(["start", "discarded", "start", "discarded"], _events);

        _events.Clear();
        Grant(Money, 3);
        Fly.Run(new UIFlyItemDto(Stack(Money, 3), PlayerPawn.Transform, Recorded)).Confirm();
        Seconds(1);
        // The level restarts with confirmed flyers in the air. The three of them must still report
        // two updates and one completion, and the counter must reach 106.
        Get<LevelManager>().Restart();
        Seconds(6);
        WaitForStreet();
        Assert.Equal("106", Counter(Money));
        Assert.Equal(["start", "update", "update", "complete"], _events);

        // The screen closes and the counters are hidden while the flyers are on their way.
        Grant(Money, 20);
        Fly.Run(new UIFlyItemDto(Stack(Money, 20), PlayerPawn.Transform)).Confirm();
        Seconds(0.8f);
        // Opening a page ends the flight at once. The counters are then hidden and shown again,
        // and must come back with 106 + 20 = 126.
        OpenScreen("Empty");
        Assert.True(Fly.Idle, "nothing flies over a page");
        Get<UIResourcePanel>().Hide("World");
        Land();
        Get<UIResourcePanel>().Show("World");
        OpenScreen("Gameplay");
        Assert.Equal("126", Counter(Money));

        Grant(Money, 30);
        Fly.Run(new UIFlyItemDto(Stack(Money, 30), PlayerPawn.Transform)).Confirm();
        Seconds(0.9f);
        // Logging out cuts off a flight of 30. Nothing of it may be held back after the new
        // sign-in: 126 + 30 + 4 = 160.
        Wait(Get<LoginService>().LogOutAsync(default));
        SignIn();
        WaitForStreet();
        Grant(Money, 4);
        Fly.Run(new UIFlyItemDto(Stack(Money, 4), PlayerPawn.Transform)).Confirm();
        Land();
        Assert.Equal("160", Counter(Money));
    }

    [Fact]
    public void EachKindOfItemFindsItsTarget()
    {
        var wood = Fly.Run(new ItemsDropRequest(PlayerPawn, PlayerPawn, [Stack("res-wood", 9)]));
        Assert.Equal("50", Counter("res-wood"));
        // Stack looks the entity up in the repository, so raising its Count raises the wood the
        // player owns: 50 + 9 = 59. The 9 handed to Stack is merely the amount of the container.
        Stack("res-wood", 9).Item!.Count += 9;
        wood.Confirm();
        Land();
        Assert.Equal("59", Counter("res-wood"));
        // The wood counter is there for the flight and leaves again some time after the landing.
        Seconds(5);
        Assert.Null(Counter("res-wood"));

        var planks = Fly.Run(new UIFlyItemDto(Stack("res-planks", 1), PlayerPawn.Transform, new UIFlySettings(autoConfirm: true)))[0].Flyers[0];
        var landing = Vector2.Zero;
        // Planks go to the gear icon of the town screen. The place is read in the callback, as the
        // flyer does not stay there.
        planks.OnComplete += () => landing = planks.RectTransform.Position.AsVector2();
        Land();
        Assert.InRange(Vector2.Distance(landing, Middle("Town/Gear/Body/Icon")), 0, 2);

        var bag = Get<UIManager>().InventoryFlyPivot.Pivot;
        var cellFlight = new UIFlySettings(flySequence: Get<UIFlyItemElementSequence>()) { OnComplete = () => _events.Add("complete") };
        Fly.Run(new UIFlyRequest(PlayerPawn.Transform, bag, new UIFlyerItemElementDto(Stack("res-wood", 1).Item!), 1, cellFlight));
        Frames(5);
        Assert.Single(FindAll<ItemElement>());
        // Killing the sequence in mid-flight must remove the flying cell and still report the
        // flight as complete.
        Get<UIFlyItemElementSequence>().Kill();
        Assert.Empty(FindAll<ItemElement>());
        Assert.Equal(["complete"], _events);

        var spark = new UIFlyerParticleDto(Engine.Content.Get<SceneObject>("UI/Fly/Spark").Get<UIFlyerParticle>()!);
        var icon = new UIFlyerSpriteDto("Sprites/Icons/Shop");
        (IUIFlyerDto, IUIFlySequence)[] direct =
        [
            (spark, Get<UIFlyParticleSequence>()), (spark, Get<UIFlyBusinessParticleSequence>()), (icon, Get<UIFlyFeatureIntroductionSequence>()),
        ];
        foreach (var (look, sequence) in direct)
        {
            var flyer = Fly.Run(new UIFlyRequest(PlayerPawn.Transform, bag, look, 1, new UIFlySettings(flySequence: sequence))).Flyers[0];
            // Reset for each pairing, so that a flyer that never lands cannot pass with the place
            // of the one before.
            landing = Vector2.Zero;
            flyer.OnComplete += () => landing = flyer.RectTransform.Position.AsVector2();
            Land();
            Assert.InRange(Vector2.Distance(landing, bag.Position.AsVector2()), 0, 2);
        }
    }

    [Fact]
    public void InARunTheTrunkGetsAllTheLootOnce()
    {
        var levels = Get<LevelManager>();
        var heist = new LoadHeistLevelRequest { Id = levels.Active!.Entity.Id, SceneAssetReference = "Scenes/Levels/ChapterOne", Duration = 120 };
        // Read while the old level is still loaded, and handed to the run as its vehicle.
        var van = Get<PlayerSpawner>().Equipped<VehicleItemEntity>(PawnEquipmentSlot.Vehicle);
        levels.Load(heist with { VehicleEntity = van }, LevelLoadingSettings.UnloadCached);
        RunUntil(() => levels is { Loaded: true, Active.Entity: ICityLevelEntity });
        Seconds(1);
        Assert.Null(Shown("Town/Gear"));

        var run = (CityLevelEntity)levels.Active.Entity;
        var shared = new UIFlySettings(autoConfirm: true);
        Fly.Run(new UIFlyItemDto(Stack("res-wood", 33), PlayerPawn.Transform, shared), new UIFlyItemDto(Stack("res-wood", 2), PlayerPawn.Transform, shared));
        Land();
        // Two flights of 33 and 2 with shared settings must add 35 pieces to the trunk, however
        // many flyers carry them.
        Assert.Equal(35 * Stack("res-wood", 1).Item!.Weight, run.ConfirmedItemWeight);

        // Uses up the room in the trunk, so the next flight is too much. Its three pieces must
        // raise one notice between them, not one each.
        run.ConfirmCollectedItem(Stack("res-wood", 1).Item!, run.Capacity);
        Fly.Run(new UIFlyItemDto(Stack("res-wood", 3), PlayerPawn.Transform, shared));
        Seconds(0.5f);
        Assert.Single(Texts(), text => text.StartsWith("TRUNK FULL"));
    }

    [Fact]
    public void AClaimPopupKeepsItsRewardsOffTheCountersUntilTheyFly()
    {
        Grant(Money, 40);
        // The stack of 0 gets no cell, so three rewards make two item elements.
        ItemContainer[] rewards = [Stack(Money, 40), Stack(Gold, 0), Stack("res-planks", 2)];
        OpenPopup<ClaimRewardPopup>(new ClaimRewardPopupContext(rewards, " ", () => _events.Add("claimed")));
        Seconds(1);
        Assert.Equal(("100", 2), (Counter(Money), FindAll<ItemElement>().Count));
        PressText("CLAIM");
        // Closing right after the claim must not claim again: "claimed" is logged once, and the
        // rewards still fly.
        Find<ClaimRewardPopup>().OnClickClose();
        Seconds(0.6f);
        Assert.Equal("100", Counter(Money));
        Land();
        Assert.Equal("140", Counter(Money));
        Assert.Equal(["claimed"], _events);
        Assert.Empty(FindAll<ClaimRewardPopup>());

        // Most of these cells are out of view and never fly.
        Grant(Money, 40);
        OpenPopup<ClaimRewardPopup>(new ClaimRewardPopupContext([.. Enumerable.Range(0, 40).Select(_ => Stack(Money, 1))]));
        PressText("CLAIM");
        Seconds(3);
        Assert.Equal("180", Counter(Money));

        Grant(Money, 5);
        var popup = OpenPopup<ClaimRewardPopup>(new ClaimRewardPopupContext([Stack(Money, 5)]));
        // Closed without a claim, so nothing flies. The popup must give up the amount it held
        // back: 180 + 5 = 185.
        popup.Screen.Popups.CloseAll(animate: false);
        Seconds(1);
        Assert.Equal("185", Counter(Money));
    }

    private static ItemContainer Stack(string id, int amount) => new(Get<ItemRepository>().Get<IItemEntity>(new ItemId(id)), amount);

    /// <summary>
    /// Gives null when the counter is not on show.
    /// </summary>
    private static string? Counter(string id) => Text($"{id}/Amount");

    /// <summary>
    /// Waits for the grant and for the refresh, so the wallet has the new amount before the test
    /// goes on.
    /// </summary>
    private static void Grant(string id, long amount)
    {
        Wait(Get<EconomySystem>().GrantAsync(new Dictionary<string, long> { [id] = amount }, null, default));
        Wait(Get<EconomySystem>().RefreshWalletAsync(default));
    }

    /// <summary>
    /// RunUntil returns as soon as nothing flies, and the extra half second lets the counters reach
    /// their final text.
    /// </summary>
    private static void Land()
    {
        RunUntil(() => Fly.Idle);
        Seconds(0.5f);
    }
}
