/*
 * Checks the reward passes from both ends: what the player can claim on the screen, and what the
 * server accepts and stores. Progress is never set by the game's word alone but follows from
 * businesses, power, vehicles and the campaign, so the tests change those and read the passes
 * afterwards. Local entities come from RewardPassService and stored ones from RewardPassSystem,
 * and comparing the two shows whether both sides count alike. Claims are also repeated, held back
 * and forged, to show that each prize is given once and only when due.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Power;
using Tarnwick.Server.RewardPass;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.UIManagement.Tabs;
using Tarnwick.Worlds;
using Utility.Exceptions;
using Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.RewardPass;

namespace Tarnwick.Tests.Rewards;

public sealed class PassTests : GameTest
{
    private const string HudBadge = "Buttons/Pass/*/Regular/Text";
    private const string FirstCell = "Row[0]/Free/Item";

    private static IReadOnlyList<IRewardPassEntity> Passes => Get<RewardPassService>().GetActive<IRewardPassEntity>();

    /// <summary>
    /// Expects exactly one active pass of the kind and throws otherwise.
    /// </summary>
    private static int Progress(string kind) => Passes.Single(pass => pass.Id == $"pass-{kind}-1").Progress;

    private static long Count(string id) => Get<Inventory>().Entity.Find(id)?.Count ?? 0;

    [Fact]
    public void OnePressClaimsAllThatIsDueOnceAndAPaidTierOpensByItsOffer()
    {
        Play("feature all; business bus-bakery 2; business bus-diner 1; have cur-goldcoin 0");
        Press("Buttons/Pass");
        Press("VehicleTab");
        Press("BusinessTab");
        // The server grants the claim but its reply is lost, so the game shows a failure while the
        // prizes are already given.
        using (Relay.Lose(Rpc.CLAIM))
        {
            Press(FirstCell);
            RunUntil(() => Texts().Contains("Connection Failed"));
        }
        Assert.NotEmpty(TakeErrors());
        // No second press is needed: the game has to catch up with the server by itself. Bakery
        // level 2 and diner level 1 make the 3 levels due.
        RunUntil(() => Claimed()[0] == 3, "the levels that the server has given");
        Assert.Equal((200, 1, 0), (Count("cur-money"), Count("cur-ticket"), Count("cur-goldcoin")));

        Press("Epic/Buy");
        Press("ShopOffer/*/Buy");
        RunUntil(() => Shown("ShopOffer") is null && Shown("Epic/Buy") is null);
        var calls = Relay.Calls(Rpc.CLAIM).Length;
        // While the first claim is held, the second press falls into the time before its reply.
        // The count taken above must then rise by one, not two.
        using (Relay.Hold(Rpc.CLAIM))
        {
            Press("Row[0]/Epic/Item");
            Press("Row[1]/Epic/Item");
        }
        Press("ClaimReward/*/Claim");
        Assert.Equal(calls + 1, Relay.Calls(Rpc.CLAIM).Length);
        RestartGame();
        RunUntil(() => Passes.Count == 4);
        // Free and paid tier have 3 claimed levels each, and the tier that was not bought has
        // none.
        Assert.Equal([3, 3, 0], Claimed());
        // The money is the same as before the purchase, so the paid tier did not pay the free
        // prizes again.
        Assert.Equal((200, 25), (Count("cur-money"), Count("cur-goldcoin")));

        // Gives the number of claimed rewards per tier of the business pass, in the order of its
        // tiers.
        static int[] Claimed() => [.. Get<RewardPassService>().GetActive<RewardPassEntityBusiness>()[0].Tiers
            .Select(tier => tier.Rewards.Count(reward => reward.State == RewardPassState.Claimed))];
    }

    [Fact]
    public void EachKindFollowsItsOwnMeasureAndTheServerAgrees()
    {
        Play("everything open; business bus-diner 1; gear veh-ventura level=3; heist all; gear eq-guard-torso rarity=epic level=15");
        RunUntil(() => Passes.Count == 4);
        // Each 50 points of total power count as one level, so 250 points give 5.
        var power = Get<PowerService>().Total / 50;
        Assert.Equal((2, power, 2, 1), (Progress("business"), Progress("user"), Progress("vehicle"), Progress("campaign")));
        // The badge adds up what all passes have due: 2 for businesses, 2 for the vehicle and 1
        // for the campaign make the 5, and power comes on top.
        Assert.Equal($"{5 + power}", Text(HudBadge));

        Wait(Get<WorldService>().ClaimDistrictAsync("city-0", "city-0-dis-1", default));
        Wait(Get<ItemUpgradeService>().UpgradeAsync(Get<Inventory>().Entity.Values.OfType<VehicleItemEntity>().Single(), default));
        var bakery = Get<BusinessRepository>().Get("bus-bakery")!;
        // The required parts are brought to level 2 first, and only then is the bakery itself
        // upgraded.
        foreach (var part in bakery.Components.Values.Where(part => part.Required))
            while (part.Level < 2) Wait(Get<BusinessRepository>().ComponentUpgradeAsync(bakery, part, default));
        Wait(Get<BusinessService>().UpgradeInstantAsync(bakery, default));
        var vest = Get<Inventory>().Entity.Values.OfType<EquipmentItemEntity>().MaxBy(piece => piece.Power)!;
        Wait(Get<EquipmentService>().EquipAsync(vest, default));
        // Makes sure that the vest lifts the power over a step of 50, or the comparison below
        // would hold without any change.
        Assert.True(Get<PowerService>().Total / 50 > power);
        Assert.Equal((3, Get<PowerService>().Total / 50, 3, 3), (Progress("business"), Progress("user"), Progress("vehicle"), Progress("campaign")));

        var stored = Wait(Get<RewardPassSystem>().GetAllAsync(default));
        // Both lists are sorted, so only ids and progress have to agree and not the order in which
        // they come.
        Assert.Equal(Passes.Select(pass => (pass.Id, pass.Progress)).Order(), stored.Select(pass => (pass.Id, pass.Progress)).Order());
    }

    [Fact]
    public void PassesWaitForTheBakeryAndTheServerTakesNobodysWord()
    {
        const string id = "pass-campaign-1";
        Play("feature all");
        Press("Buttons/Pass");
        WaitFor("Vehicle/Ladder");
        Assert.Equal([true, true, false, true], Find<TabGroup>("BattlePass/*/Tabs").Tabs.Select(tab => tab.Locked));

        var system = Get<RewardPassSystem>();
        // This call throws nothing, yet the claimed 9 must not be stored, as the progress of 1
        // shows below.
        Wait(system.SetProgressAsync(new() { [id] = 9 }, default));
        Assert.Throws<RpcException>(() => Wait(system.UnlockAsync(id, [1], default)));
        // Reward 0 is due, but each claim spoils it: with a level not reached, a negative one, a
        // tier not bought, or a tier that does not exist. The whole claim must fail, so reward 0
        // stays unclaimed.
        foreach (var (tier, level) in new[] { (0, 1), (0, -1), (1, 0), (7, 0) })
            Assert.Throws<RpcException>(() => Wait(system.ClaimAsync(id, [new() { TierId = tier, Rewards = [0, level] }], default)));
        // One refused unlock and four refused claims make five.
        Assert.Equal(5, TakeErrors().Count());
        var stored = Wait(system.GetAllAsync(default)).Single(pass => pass.Id == id);
        Assert.Equal((1, false), (stored.Progress, stored.Tiers[0].Rewards[0].Claimed));

        Wait(Get<BusinessRepository>().UnlockAsync(Get<BusinessRepository>().Get("bus-bakery")!, default));
        // The fourth pass joins as soon as the bakery is unlocked, without a restart.
        Assert.Equal(4, Passes.Count);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void ALessonPointsAtTheFirstPrizeThatIsLeft(int claimed)
    {
        Play($"chapter 5; story before c5-workshop; pass pass-campaign-1 5 claimed={claimed}; lessons on; cutscene all; tutorial lesson-c5-workshop step=4");
        Press("Buttons/Pass");
        Press("CampaignTab");
        // Rows count from zero, so with 3 prizes claimed the pointer belongs on Row[3], the
        // fourth.
        WaitFor($"Row[{claimed}]/Free/Pointer/Guide");
    }
}
