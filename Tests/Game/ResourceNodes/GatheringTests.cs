/*
 * Drives the player through the first level and compares what the inventory holds with what the
 * nodes, coins and chest should have paid. Most tests start from the same saved game, act by
 * standing near a thing, and then restart the game to see whether the server kept the result.
 * Relay disturbs single server calls for the length of a using block, so what follows the block
 * shows how the game recovers.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Chests;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Levels;
using Tarnwick.Pawns.Combat;
using Tarnwick.ResourceNodes;
using Tarnwick.Server.ObjectStates;
using Tarnwick.Tests.Pawns;
using Tarnwick.Utility.Constants;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Tests.ResourceNodes;

/// <summary>The nodes, pickups and chests of the first level, with the real player and server.</summary>
public sealed class GatheringTests : GameTest
{
    /// <summary>
    /// Money, wood and scrap start at zero because the tests compare exact totals. The tool stays
    /// at level 1, which is too low for the rock that asks for level 2.
    /// </summary>
    private const string Pockets = "everything open; story before c1-bridge; have cur-money 0; have res-wood 0; have res-scrap 0; gear to-tool level=1";

    [Fact]
    public void ATreeFallsStageByStageAndGrowsBackOnlyAtALaterStart()
    {
        Play(Pockets);
        var tree = Node("Tree4");
        // North-east of it, the crown stands between the player and the camera.
        Teleport(tree.Transform.Position + new Vector3(0.45f, 0, 1.1f));
        RunUntil(() => Count("res-wood") == 3, "the first stage");
        Assert.True(tree.Stages[1] is { ActiveAndEnabled: true, Material.Transparent: true });
        Assert.Equal(Get<CameraManager>().WorldUICamera, tree.Object.GetInChildren<ResourceNodeUI>()!.Canvas.WorldCamera);

        // Once he has walked out from behind the crown, it must turn solid again.
        HoldKey(Key.W, 0.5f);
        Assert.False(tree.Stages[1].Material!.Transparent);
        RestartGame();
        // The restart has to bring back the half-felled tree. Its first stage paid 3 wood and the
        // rest pays 6, which makes the 9 below.
        Assert.Equal(2, Node("Tree4").Entity.Stage);
        Fell("Tree4");
        Assert.Equal(9, Count("res-wood"));

        // The time of regrowth passes in a running game, and neither side lets the tree come back.
        SkipTime(TimeSpan.FromMinutes(11));
        // Only the level is loaded anew here, not the game, and the tree must stay away although
        // its time has passed.
        Get<LevelManager>().Restart();
        RunUntil(() => Get<LevelManager>().Loaded, "the level");
        Frames(2);
        Assert.Empty(FindAll<ResourceNode>("Tree4"));

        RestartGame();
        // Only after the restart does the tree stand again, and a second full yield of 9 makes 18.
        Fell("Tree4");
        Assert.Equal(18, Count("res-wood"));
    }

    [Fact]
    public void ARockThatIsTooHardIsGreyAndNamesItsLevel()
    {
        Play(Pockets);
        var rock = Node("Rock5");
        WalkTo(rock.Transform.Position, within: 1.7f);
        RunUntil(() => Texts().Any(text => text.StartsWith("NEED LEVEL 2", StringComparison.Ordinal)), "the hint");
        // Full health shows that standing in reach did no harm to the rock, and the untinted tree
        // shows that the grey depends on the level.
        Assert.Equal((true, true, false), (rock.Entity.FullHealth, rock.Effects!.TintVisible, Node("Tree4").Effects!.TintVisible));
    }

    [Fact]
    public void MoreNodesThanFitInOneReportAllYield()
    {
        Play(Pockets);
        var nodes = FindAll<ResourceNode>();
        // The expected totals are read from the nodes' items before the first blow falls.
        var (wood, scrap) = (Yield("res-wood"), Yield("res-scrap"));
        Assert.True(nodes.Count > 20);
        foreach (var node in nodes) node.Damage(new DamageContext(PlayerPawn, 1000));
        RunUntil(() => Count("res-wood") == wood && Count("res-scrap") == scrap, "all goods");
        // The extra second leaves calls still under way time to finish before the restart, after
        // which no node may stand.
        Seconds(1);
        RestartGame();
        Assert.Empty(FindAll<ResourceNode>());

        // Sums one item over all nodes. A line without an item id matches nothing and is left out.
        long Yield(string id) => nodes.SelectMany(node => node.Items).Where(line => line.ItemId?.RecordId == id).Sum(line => line.Amount);
    }

    [Fact]
    public void OnlyTheCrowbarOfAZoneBreaksABarrier()
    {
        Play("gear to-tool level=5");
        var (place, level) = (PositionOf("Places/Crossroads"), Get<LevelManager>().Active!);
        var barrier = Add<ResourceNode>("Nodes/Barrier", node => node.Id = "barrier");
        Teleport(place - Vector3.UnitZ);
        // Three seconds beside the barrier without a zone are the counter-check: his own tool,
        // even at level 5, must not scratch it.
        Seconds(3);
        Assert.True(barrier.Entity.FullHealth);

        Add<UtilityZone>("Zones/CrowbarZone", zone => PawnTest.Author(zone, "blockerResourceNodes", new[] { barrier }));
        HoldKey(Key.S, 0.05f);
        RunUntil(() => !barrier.Standing, "the crowbar's work");
        WalkTo(place - Vector3.UnitZ * 6);
        // Out of the zone, his own tool has to be back in his equipment.
        Assert.True(PlayerPawn.Entity.Equipment.Contains((IEquipmentEntity)Get<Inventory>().Entity.Find("to-tool")!));

        // Places a copy of the template in the level. The adjustment comes before the injection,
        // so the id or the list of barriers is already set when the services arrive.
        T Add<T>(string template, Action<T> adjust) where T : Component =>
            Copies.Instantiate(Content.Get<SceneObject>($"Templates/{template}"), level.Transform, copy =>
            {
                copy.Transform.Position = place;
                adjust(copy.Get<T>()!);
                ServicesOf(level.Id)!.Inject(copy);
            }).Get<T>()!;
    }

    [Fact]
    public void ACoinCanBeTakenAgainAfterAFailureAndIsThenGoneForGood()
    {
        Play(Pockets);
        var (start, coin) = (PlayerPosition, PositionOf("Coins4"));
        // He leaves after the refused call, so the coin must still lie there with nothing paid.
        using (Relay.Refuse(ServerRpcConstants.PickupNodes.COLLECT)) Visit(coin, start);
        Assert.Equal((0, 1), (Count("cur-money"), FindAll<PickupNode>("Coins4").Count));
        // Place and home are the same here, so he still stands on the coin when the refusals end.
        // The payment below must then come without a new approach.
        using (Relay.Refuse(ServerRpcConstants.PickupNodes.COLLECT)) Visit(coin, coin);
        TakeErrors();

        // He only has to stay where he is.
        RunUntil(() => (Count("cur-money"), FindAll<PickupNode>("Coins4").Count) == (10, 0));
        RestartGame();
        Assert.Equal((10, 0), (Count("cur-money"), FindAll<PickupNode>("Coins4").Count));
    }

    [Fact]
    public void AChestWaitsThroughFailuresAndPaysOnce()
    {
        Play(Pockets);
        var (start, lookout) = (PlayerPosition, PositionOf("Places/Lookout"));
        using (Relay.Refuse(ServerRpcConstants.Chests.OPEN)) Visit(lookout, start);
        // Unlike a refused call, a lost one has reached the server and only its reply is missing.
        // The chest may thus be paid there while the game still shows it closed.
        using (Relay.Lose(ServerRpcConstants.Chests.OPEN))
        {
            Teleport(lookout);
            RunUntil(() => Texts().Contains("failed"), "the failure");
        }
        Teleport(start);
        Seconds(1);
        Assert.False(Find<Chest>("Stash").Entity.Opened);
        TakeErrors();

        Visit(lookout, start);
        // A second payment for the repeated opening would show as 100 and 12.
        Assert.Equal((50, 6, 0), (Count("cur-money"), Count("res-wood"), FindAll<Chest>("Stash").Count));
        RestartGame();
        Assert.Equal((50, 6, 0), (Count("cur-money"), Count("res-wood"), FindAll<Chest>("Stash").Count));
    }

    [Fact]
    public void AChestThatIsGoneBeforeItsReplyStillCounts()
    {
        Play(Pockets);
        var chest = Find<Chest>("Stash");
        // The call is held until the block ends, so the chest's object is gone by the time the
        // reply comes. The entity has to take the reply without it.
        using (Relay.Hold(ServerRpcConstants.Chests.OPEN))
        {
            chest.Open();
            Frames(5);
            chest.Object.Destroy();
            Frames(5);
        }
        RunUntil(() => chest.Entity.Opened && Count("cur-money") == 50, "the reward");
    }

    [Fact]
    public void AnObjectStateWhoseCallFailedIsSentAgainByItself()
    {
        Play(Pockets);
        using (Relay.Refuse(ServerRpcConstants.ObjectStates.UPDATE))
        {
            Get<ObjectStateSystem>().Update("gate", 1);
            Seconds(2);
        }
        // Update is not called again, so the state can reach the server only by a repeat of the
        // game's own.
        Seconds(5);
        TakeErrors();
        RestartGame();
        // After the restart the state can be found only if the repeated call was stored.
        Assert.True(Get<ObjectStateSystem>().TryGet("gate", out _));
    }

    private static ResourceNode Node(string name) => Find<ResourceNode>(name);

    /// <summary>
    /// An item that the inventory does not hold counts as zero.
    /// </summary>
    private static long Count(string id) => Get<Inventory>().Entity.Find(id)?.Count ?? 0;

    /// <summary>
    /// Stands the player beside the node until he has felled it. The two seconds after the last hit
    /// let the goods arrive before a caller counts them.
    /// </summary>
    private static void Fell(string name)
    {
        var node = Node(name);
        Teleport(node.Transform.Position - Vector3.UnitZ * 1.2f);
        RunUntil(() => !node.IsAlive(), "the last hit");
        Seconds(2);
    }

    /// <summary>
    /// Stays three seconds at the place, long enough to set off what is there, and three more at
    /// home for the outcome. Passing the place as home keeps him there.
    /// </summary>
    private static void Visit(Vector3 place, Vector3 home)
    {
        Teleport(place);
        Seconds(3);
        Teleport(home);
        Seconds(3);
    }
}
