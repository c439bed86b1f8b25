/*
 * Checks the upgrades of gear, vehicle and tool against the server, which decides on costs, levels
 * and refusals. Each test takes the cost or preview that the client shows, makes the upgrade
 * through the service, and compares the outcome with it. Gear grows by burning other pieces for
 * experience, the van by paying for levels and stars, and the hammer by a recipe with a timer that
 * has to be started and later claimed. Each series also goes past its limit, to see the refusal.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Modifiers;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Power;
using Tarnwick.Server.Equipments;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Tests.Economy;

public sealed class ItemUpgradeTests : ItemTest
{
    private static readonly string[] Gear =
    [
        "eq-street-head", "eq-street-torso", "eq-street-legs", "eq-street-hands", "eq-street-feet", "eq-street-badge",
        "eq-guard-head", "eq-guard-torso", "eq-guard-legs", "eq-guard-hands", "eq-guard-feet", "eq-watch",
    ];

    private static EquipmentItemEntity[] Pieces => [.. Inventory.Entity.Items.OfType<EquipmentItemEntity>()];

    [Fact]
    public void ClientAndServerAgreeOnEveryStatAndOnPower()
    {
        // Every rarity, level, star count and piece is combined: (10 + 15 + 20) levels times 3
        // star counts times 12 pieces makes 1620 rows.
        var table = (from rarity in new[] { (Id: "common", Top: 10), (Id: "rare", Top: 15), (Id: "epic", Top: 20) }
                     from level in Enumerable.Range(1, rarity.Top)
                     from stars in Enumerable.Range(1, 3)
                     from id in Gear
                     select (Id: id, Rarity: rarity.Id, rarity.Top, Level: level, Stars: stars)).ToArray();
        Play(string.Join(';', table.Select(row => $"gear {row.Id} rarity={row.Rarity} level={row.Level} stars={row.Stars}")));
        // Both sides are sorted, as the order of the inventory doesn't matter. Top is compared
        // with MaxLevel, so the level limits are checked as well.
        Assert.Equal(table.Order(), Pieces.Select(piece => (piece.Id.RecordId, piece.Rarity!.Id, piece.MaxLevel, piece.Level, piece.Stars)).Order());
        foreach (var piece in Pieces)
        {
            var (server, preview) = (OnServer(piece), piece.GetStats(piece.Level));
            Assert.Equal(server.Stats, Numbers(preview.Values));
            Assert.Equal(preview["power"].Value.Value, piece.Power);
            // The server keeps stats and attributes apart and a key may occur in both, while the
            // client's modifiers hold one total for each stat.
            var sums = server.Stats.Concat(server.Attributes).GroupBy(stat => stat.Key).ToDictionary(stat => stat.Key, stat => stat.Sum(part => part.Value));
            Assert.Equal(sums, Numbers(piece.Modifiers));
        }
        // Equipping takes server calls for each piece, so just 17 of the 1620 are tried.
        foreach (var piece in Pieces.Where((_, index) => index % 97 == 0))
        {
            Wait(Equipment.EquipAsync(piece, default));
            Wait(Get<EquipmentSystem>().RefreshAsync(default));
            var worn = Get<EquipmentSystem>().Equipment!.Values.Select(id => Get<InventorySystem>().Items![id]);
            // Tools take up a slot but don't count towards the power.
            Assert.Equal(worn.Where(item => item.Category != "tool").Sum(item => item.Power), Get<PowerService>().Total);
        }
    }

    [Fact]
    public void ABoostGrantsWhatThePreviewShowedAndBurnsOnlyWhatItMay()
    {
        Play("gear eq-watch worn; gear eq-guard-head worn; gear eq-street-feet rarity=rare level=3; gear eq-street-legs;"
            + "gear eq-guard-feet rarity=epic level=20");
        var (watch, helmet) = (Owned<EquipmentItemEntity>("eq-watch"), Owned<EquipmentItemEntity>("eq-guard-head"));
        var (sneakers, jeans) = (Owned<EquipmentItemEntity>("eq-street-feet"), Owned<EquipmentItemEntity>("eq-street-legs"));
        var (boots, van) = (Owned<EquipmentItemEntity>("eq-guard-feet"), Owned<IItemEntity>("veh-ventura"));
        (IItemEntity Target, IItemEntity[] Burned)[] refused =
        [
            (watch, []), (jeans, [jeans]), (watch, [jeans, helmet]), (watch, [jeans, jeans]), (watch, [van]), (boots, [jeans]),
            (Owned<IItemEntity>("to-crowbar"), []),
        ];
        // The refused cases, in order: nothing to burn, the target itself, a worn piece, the same
        // piece twice, a vehicle, a target already at its top level of 20, and a tool as the
        // target.
        foreach (var (target, burned) in refused) Assert.Throws<RpcException>(() => Wait(Get<ItemUpgradeRepository>().UpgradeAsync(target, burned, default)));
        Assert.Equal(refused.Length, TakeErrors().Count);

        // The preview for level 5 has to be taken before the boost, to show that it told the
        // outcome in advance.
        var (damage, changes, preview) = (Stat("damage"), 0, Numbers(watch.GetStats(5).Values));
        Get<PowerService>().OnChanged += () => changes++;
        Assert.Equal(200 + 160 + 100, sneakers.ExperienceGain + jeans.ExperienceGain);
        Wait(Upgrades.UpgradeAsync(watch, [sneakers, jeans], default));
        // The two pieces give 460 experience. Level 5 takes 400 of it, 60 remain, and 440 are
        // missing to the full 900.
        Assert.Equal((5, 60, 440), (watch.Level, watch.CurrentExperience, watch.ExperienceTillMaxed));
        Assert.Equal(preview, Numbers(watch.Stats.Values));
        // Four levels add 4 damage, and the power is reported as changed once, not for each level
        // or burned piece. The sum of 34 covers the two worn pieces.
        Assert.Equal((damage + 4, 1, 22 + 12), (Stat("damage"), changes, Get<PowerService>().Get(PowerCategory.Equipment)));
        Assert.Equal(3, Pieces.Length);

        Wait(Upgrades.UpgradeAsync(watch, [boots], default));
        // Experience stops at the 900 that the top level needs, on the client as on the server.
        Assert.Equal((10, 900, 900), (watch.Level, watch.Experience, OnServer(watch).Number("experience")));
    }

    [Theory]
    [InlineData(2, 0, "3.0 4.0 5.0 5.1 6.1 7.1 8.1 9.1 10.1")] // Level 10 needs the bakery.
    [InlineData(11, 2, "12.2 13.2 14.2 15.2")]
    public void TheVanGrowsByLevelsAndStarsForWhatTheClientShowed(int level, int stars, string expected)
    {
        Play($"have cur-money 9000; have res-stone 100; gear veh-ventura level={level} stars={stars}");
        var van = Owned<VehicleItemEntity>("veh-ventura");
        var steps = new List<string>();
        van.OnUpgrade += _ => steps.Add($"{van.Level}.{van.StarLevel}");
        // The expected text sets only the number of upgrades here. The order of levels and stars
        // is recorded by the event and compared at the end.
        foreach (var _ in expected.Split(' '))
        {
            var cost = Assert.Single(van.UpgradeCost);
            // A level costs 75 times the current one, so 150 at level 2, while a star costs 20.
            // Regular levels pause at level 5 until the first star is bought, hence 5.1 after 5.0.
            Assert.Equal(van.RegularLevelUpgrade ? 75 * van.Level : 20, cost.Amount);
            var left = Inventory.GetCount(cost) - cost.Amount;
            Wait(Upgrades.UpgradeAsync(van, default));
            // At level 5 with one star the growth is 25 + 15 = 40, which gives a capacity of 140
            // and a power of 60.
            var growth = 5 * van.Level + 15 * van.StarLevel;
            Assert.Equal((left, 100 + growth, 20 + growth), (Inventory.GetCount(cost), van.Capacity, Get<PowerService>().Get(PowerCategory.Vehicle)));
        }
        // Both rows end where no further step is allowed, but only the van at level 15 counts as
        // maxed out.
        Assert.Throws<RpcException>(() => Wait(Upgrades.UpgradeAsync(van, default)));
        Assert.Single(TakeErrors());
        Assert.Equal((expected, van.Level == 15), (string.Join(' ', steps), van.MaxedOut));
    }

    [Fact]
    public void TheHammerGrowsAfterItsTimerWhichSurvivesARestart()
    {
        Play("everything open");
        for (var level = 1; level < 5; level++)
        {
            var recipe = Get<ItemUpgradeRepository>().GetToolUpgradeRecipes()[level];
            // Counted before the start, because the ingredients are paid when the timer starts and
            // not at the claim.
            var left = recipe.Input.Select(line => Inventory.GetCount(line) - line.Amount).ToArray();
            Assert.NotNull(Wait(Upgrades.StartAsync(Hammer(), default)));
            Assert.Equal(left, recipe.Input.Select(Inventory.GetCount));
            // While the timer runs, neither a second start nor an early claim may go through, and
            // each logs one error.
            Assert.Throws<RpcException>(() => Wait(Upgrades.StartAsync(Hammer(), default)));
            Assert.Throws<RpcException>(() => Wait(Upgrades.ClaimAsync(Hammer(), default)));
            Assert.Equal(2, TakeErrors().Count);
            Seconds(0.2f);
            // One restart is enough to show that the running upgrade is read back from the server.
            if (level == 1) RestartGame();
            Assert.True(Get<ItemUpgradeRepository>().TryGetToolUpgrade(out _));

            SkipTime(TimeSpan.FromSeconds(recipe.Duration));
            Wait(Upgrades.ClaimAsync(Hammer(), default));
            // Each level adds 5 to the base of 25, so the first upgrade leads to level 2 and 30
            // damage.
            Assert.Equal((level + 1, 25 + 5 * level), (Hammer().Level, Stat("rss-damage")));
            Assert.Equal(Hammer().CalculateDamage(level + 1), Hammer().Modifiers.Value("rss-damage"));
            Assert.False(Get<ItemUpgradeRepository>().TryGetToolUpgrade(out _));
        }
        // The loop ends at level 5, where no further upgrade can be started.
        Assert.Throws<RpcException>(() => Wait(Upgrades.StartAsync(Hammer(), default)));
        Assert.Single(TakeErrors());

        // Looked up at each use, because an entity found before the restart belongs to the game
        // that has ended.
        static ToolItemEntity Hammer() => Owned<ToolItemEntity>("to-tool");
    }

    /// <summary>
    /// Drops fractions, to compare with the server's whole numbers. A stat that occurs twice makes
    /// ToDictionary throw, so each may have only one modifier.
    /// </summary>
    private static Dictionary<string, long> Numbers(IEnumerable<StatModifier> stats) =>
        stats.ToDictionary(stat => stat.Stat.Id, stat => (long)stat.Value.Value);
}
