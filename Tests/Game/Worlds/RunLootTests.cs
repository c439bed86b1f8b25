/*
 * Checks what heists and raids pay, when they pay it and what the server refuses. Loot is reported
 * during the run through the helpers of WorldTest, but reaches the inventory only when the run is
 * completed, limited by what the van carries. Completing a run also settles its price in gold and
 * whether it counts as won. Relay loses or refuses single calls to show that loot is neither lost
 * nor paid twice.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Utility.Constants;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Raids;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.World;

namespace Tarnwick.Tests.Worlds;

public sealed class RunLootTests : WorldTest
{
    private static DistrictEntity Docks => City.Districts[1];
    private static HeistLocationEntity Depot => Docks.Heists[0];
    /// <summary>
    /// Counts equipment of any kind, so a test need not know which piece the chest gave.
    /// </summary>
    private static long Gear => Get<Inventory>().Entity.Items.Count(item => item is EquipmentItemEntity);

    // The new van carries 105, which is 21 scrap. Each heap holds 6, each crate 15 money, and the chest 50 money and a piece of gear.
    [Theory]
    [InlineData(3, true, false, false, 18, 80, 0)]
    [InlineData(12, true, false, false, 21, 80, 0)]
    [InlineData(12, true, true, false, 24, 92, 0)]
    [InlineData(3, false, false, false, 18, 80, 15)]
    [InlineData(3, true, true, true, 20, 92, 15)]
    public void TheEndOfARunPaysWhatTheTrunkHolds(int heaps, bool done, bool bonus, bool boughtBack, int scrap, int money, int price)
    {
        Play("have cur-goldcoin 20; have cur-money 0");
        Wait(Service.StartHeistAsync(Depot, default));
        Smash(Depot, "scrap", heaps, stages: 2);
        // The chest names its piece of gear at once, but the check below finds nothing in the
        // inventory while the run lasts.
        Assert.Single(Wait(OpenChest(Depot, 1)).ItemInstances);
        Seconds(1);
        Assert.Equal((0, 0, 0), (Count("res-scrap"), Count(Money), Gear));

        // These reports are still on their way when the run is ended.
        Smash(Depot, "crate", 2, stages: 1);
        if (done) FinishObjectives(Depot);
        // The bonus adds 15 percent after the van's limit and drops fractions: 21 scrap become
        // 24.15 and pay 24, 18 become 20.7 and pay 20, and 80 money become 92.
        Wait(Service.CompleteHeistAsync((HeistId)Depot.Id, bonus, default, boughtBack));

        // A run costs 15 gold if its objectives are open or if it was bought back. It then pays
        // scrap and money but no gear, and the heist counts as neither completed nor pending.
        var won = price == 0;
        Assert.Equal((scrap, money, 20 - price, won ? 1 : 0), (Count("res-scrap"), Count(Money), Count(Gold), Gear));
        Assert.Equal((won, won), (Depot.Completed, Depot.Pending));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALostReplyNeitherLosesTheLootNorPaysItTwice(bool boughtBack)
    {
        Play("district city-0-dis-1; have cur-goldcoin 30");
        var raid = Docks.Raids[0];
        // The second round shows that a new run of the same raid is paid anew and not answered
        // with the result of the first.
        for (var run = 1; run <= 2; run++)
        {
            Wait(Service.StartRaidAsync(raid, default));
            Smash(raid, "scrap", 1, stages: 2);
            FinishObjectives(raid);
            // The server has ended the run here, though the game sees a failure.
            using (Relay.Lose(Rpc.COMPLETE_RAID)) AssertFails(End());
            RunUntil(() => Get<ISatellite>().Available);

            // Asking again brings the 6 scrap of the lost reply. A third call finds nothing left
            // to pay.
            Assert.Equal(6, Assert.Single(Wait(End()).Items).Amount);
            Assert.Empty(Wait(End()).Items);
            // With buying back, the 30 gold cover exactly two runs at 15 each. The repeated calls
            // must not charge again.
            Assert.Equal((6 * run, boughtBack ? 30 - 15 * run : 30), (Count("res-scrap"), Count(Gold)));
        }

        Task<Reward> End() => Service.CompleteRaidAsync((RaidId)raid.Id, bonus: false, default, boughtBack);
    }

    [Fact]
    public void TheServerRefusesWhatItsStateContradicts()
    {
        // One gold less than the 15 that buying back costs.
        Play("have cur-goldcoin 14");
        // None of this is open at the start: a heist in a later district, a raid's rush, the claim
        // of a district and the end of a heist that never began.
        AssertFails(Service.StartHeistAsync(City.Districts[2].Heists[0], default));
        AssertFails(Service.RushRaidAsync(Docks.Raids[0], default));
        AssertFails(Service.ClaimDistrictAsync("city-0", Docks.Id, default));
        AssertFails(Service.CompleteHeistAsync((HeistId)Depot.Id, false, default));

        Wait(Service.StartHeistAsync(Depot, default));
        AssertFails(OpenChest(Depot, 4));
        AssertFails(Service.CompleteHeistAsync((HeistId)Depot.Id, false, default, boughtBack: true));

        SkipTime(TimeSpan.FromMinutes(5));
        Smash(Depot, "scrap", 1, stages: 2);
        FinishObjectives(Depot);
        Wait(Service.CompleteHeistAsync((HeistId)Depot.Id, false, default));
        // The run can still be ended after five minutes, but the heap reported that late pays
        // nothing.
        Assert.Equal(0, Count("res-scrap"));
        // A heist that has been won cannot be started again, unlike a raid.
        AssertFails(Service.StartHeistAsync(Depot, default));
    }

    [Fact]
    public void AStartCostsFuelAndHoldsWhenTheRefreshAfterItFails()
    {
        Play("district city-0-dis-1; have cur-money 0");
        var raid = Docks.Raids[0];
        // The start itself succeeds and only the list of objectives fetched after it is refused.
        // The call must still count as a success, since the server has begun the raid.
        using (Relay.Refuse(ServerRpcConstants.Objectives.LIST)) Wait(Service.StartRaidAsync(raid, default));
        var lists = Relay.Calls(ServerRpcConstants.Objectives.LIST).Length;
        // One more list call than before shows that the game asks again by itself.
        RunUntil(() => Relay.Calls(ServerRpcConstants.Objectives.LIST).Length > lists);

        Wait(Service.RushRaidAsync(raid, default));
        // The 10 fuel left after the start and the rush are too little for another rush, so both
        // the game's own check and the server say no.
        Assert.Equal((10, 100, 10, 1), (raid.RequiredEnergy[0].Item!.Count, Count(Money), Count("res-scrap"), Gear));
        Assert.False(raid.RushConfig.EnoughEnergy);
        AssertFails(Service.RushRaidAsync(raid, default));
    }
}
