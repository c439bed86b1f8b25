/*
 * Checks that the client's counts follow the server through purchases, grants, late replies and
 * failed calls. The tests set up a state with Play, disturb a call through Relay by refusing,
 * holding or losing it, and then compare the counts or the recorded events with what the server
 * must have. Two more tests cover effects that hang on counts, the healing of the first-aid kit
 * and the refilling of fuel.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns.Combat;
using Tarnwick.Server.Account;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Energies;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Utility.Constants;
using Utility.Exceptions;

namespace Tarnwick.Tests.Economy;

public sealed class InventoryTests : ItemTest
{
    [Fact]
    public void CostsAreCheckedAgainstLiveCounts()
    {
        Play("have res-wood 17");
        // Of 17 wood, three times 5 is 15 and fits, while three times 6 is 18 and doesn't.
        Assert.Equal((true, false), (Inventory.Enough(Line("res-wood", 5), 3), Inventory.Enough(Line("res-wood", 6), 3)));
        // The product is 2 to the power of 32, which would wrap to 0 in 32 bits and look
        // affordable.
        Assert.False(Inventory.Enough(Line("res-wood", 65536), 65536));
        // Each line fits alone, but lines of the same item add up, and 20 is more than 17.
        Assert.False(Inventory.Enough([Line("res-wood", 10), Line("res-wood", 10)]));
        Assert.Equal((true, false), (Inventory.Enough([]), Inventory.Enough(Line("res-steel", 0))));
        // 17 / 5 gives 3 whole purchases. A price of 0 gives 0 instead of a division by zero.
        Assert.Equal((3, 0), (Inventory.Available(Line("res-wood", 5)), Inventory.Available(Line("res-wood", 0))));

        // Stone is already cached with a count of 0, because the van's star costs some.
        var added = new List<(string, long)>();
        Inventory.Entity.OnAdded += item => added.Add((item.Id, item.Count));
        Grant(("res-stone", 7), ("res-wood", 1));
        // Wood was owned before, so it only rises from 17 to 18 without being reported as added.
        Assert.Equal([("res-stone", 7)], added);
        Assert.Equal(18, Count("res-wood"));
    }

    [Fact]
    public void EveryItemOfTheServerHasItsRecordAndPicture()
    {
        Play();
        // Currencies live in the wallet and not among the configured items, so both lists are
        // joined.
        var ids = Get<InventorySystem>().Config!.Items.Keys.Concat(Get<EconomySystem>().Wallet!.Keys);
        Assert.All(ids, id => Assert.True(Get<ItemRepository>().Get<IItemEntity>(new ItemId(id))!.Sprite.IsSet, id));
    }

    [Fact]
    public void AReplyThatIsOvertakenByANewerOneDoesNotBringBackOldTotals()
    {
        Play("have cur-money 100; have res-wood 10");
        Task collecting;
        // The reply to the collection is held back while the server goes on. The coin brings 10
        // and 50 are taken, so the newer reading says 100 + 10 - 50 = 60.
        using (Relay.Hold(ServerRpcConstants.PickupNodes.COLLECT))
        {
            collecting = Get<PickupNodeSystem>().CollectAsync(
                new PickupNodeCollectRequest { Nodes = [new PickupNodeCollectRequest.Node { Id = "coins", InstanceId = "coin" }] }, default);
            RunUntil(() => Relay.Calls(ServerRpcConstants.PickupNodes.COLLECT).Length > 0);
            Seconds(0.1f);
            Wait(Server.Running.TakeAsync(Get<UserRepository>().User.Id, new ResourcesPayload { Currencies = new() { ["cur-money"] = 50 }, Items = [] }));
            Wait(Get<EconomySystem>().RefreshWalletAsync(default));
            Assert.Equal(60, Count("cur-money"));
        }
        // The held reply arrives only now. If it were applied over the newer reading, the total
        // would leave 60 again.
        Wait(collecting);
        Seconds(0.1f);
        Assert.Equal(60, Count("cur-money"));
    }

    [Fact]
    public void ARefusedOrLostCallLeavesTheCountsAsTheServerHasThem()
    {
        Play("have cur-money 1000; gear veh-ventura level=2");
        var van = Owned<VehicleItemEntity>("veh-ventura");
        var counts = new List<long>();
        Inventory.Entity.Find("cur-money")!.OnUpdate += money => counts.Add(money.Count);
        using (Relay.Refuse(ServerRpcConstants.ItemUpgrades.START)) Assert.Throws<RpcException>(() => Wait(Upgrades.UpgradeAsync(van, default)));
        // The cost of 150 comes off at once, before the server answers, and is given back when the
        // call is refused.
        Assert.Equal([850, 1000], counts);
        Seconds(0.5f);

        // A balance that arrives while the call waits must not get the cost on top.
        var reply = new TaskCompletionSource();
        var payment = Inventory.PayAsync([Line("cur-money", 300)], () => reply.Task);
        Wait(Get<EconomySystem>().RefreshWalletAsync(default));
        counts.Clear();
        // The refresh has already set the balance to the server's 1000, so giving the 300 back now
        // would show 1300.
        reply.SetException(new RpcException());
        Assert.Throws<RpcException>(() => Wait(payment));
        Seconds(0.5f);
        // Several updates are fine as long as each of them says 1000.
        Assert.Equal([1000], counts.Distinct());

        using (Relay.Lose(ServerRpcConstants.ItemUpgrades.START)) Assert.Throws<RpcException>(() => Wait(Upgrades.UpgradeAsync(van, default)));
        // Only the reply was lost. The client has to find the upgrade and its cost by reading the
        // server's state again, not by giving the cost back.
        RunUntil(() => van.Level == 3 && Count("cur-money") == 850, "the upgrade that the server made");
        Assert.All(TakeErrors(), error => Assert.Contains("item_upgrade_start", error.Message));
    }

    [Fact]
    public void AFirstAidKitHealsAtEveryGain()
    {
        Play("give con-medkit 100");
        // 80 damage leaves room for three heals of 25, so full health can't cut one short.
        PlayerPawn.Damage(new DamageContext(null, 80));
        var heals = new List<int>();
        PlayerPawn.OnHeal += heal => heals.Add(heal.Amount);
        Grant(("res-wood", 1));
        Grant(("con-medkit", 1));
        Grant(("con-medkit", 2));
        Assert.Equal([25, 25, 25], heals);
    }

    [Fact]
    public void FuelRefillsFromTheStartAndAfterAFailedRefresh()
    {
        Play("have en-fuel 3");
        var fuel = Get<EnergyManager>().Energies.Single();
        Assert.NotNull(fuel.Timer);
        using (Relay.Refuse(BackendRpcConstants.ListEnergies))
        {
            // The refresh that falls due within these seconds is refused, which must log one error
            // and not end the refilling.
            SkipTime(TimeSpan.FromSeconds(13));
            Assert.Contains("[EnergyManager] Refresh failed", Assert.Single(TakeErrors()).Message);
        }
        RunUntil(() => fuel.Count == 4, "the next unit");
        // The timer must already be running for the unit after this one.
        Assert.False(fuel.Timer!.Completed);
    }
}
