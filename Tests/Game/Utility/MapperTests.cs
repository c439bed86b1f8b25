/*
 * Feeds JSON in the server's format through the mappers and compares the results as short strings
 * or single values. The constructor signs in and takes the game's container, from which each test
 * gets its mapper or repository; Read turns the JSON into the payload. Expected strings carry ids,
 * amounts and order at once, so a change in sorting fails a test just as a wrong number does.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Core;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Rewards;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Tests.Utility;

/// <summary>What the server writes, turned into items and records of the shipped content.</summary>
public sealed class MapperTests : PlayTest
{
    private readonly Container _game;

    public MapperTests()
    {
        // The container is asked for after signing in, and the ! relies on it being there by then.
        SignIn();
        _game = Container("Game")!;
    }

    [Fact]
    public void ARewardFallsIntoLinesAsScreensShowThem()
    {
        // Instances come first and the rest follows one by one: 3 swords with an instance of 2
        // give lines of 2 and 1, while 50 wood with an instance of 50 leaves no rest. 4294967297
        // is 2^32 + 1 and is capped at the int maximum; a plain cast would make it 1. Money given
        // as an item and as a currency stays on two lines, both ahead of the wood.
        foreach (var (reward, lines) in new[]
        {
            ("""{"items":{"sword":"3"}}""", "? 1, ? 1, ? 1"),
            ("""{"items":{"sword":"2"},"item_instances":{"i":{"id":"sword","instance_id":"i","count":1}}}""", "? 1, ? 1"),
            ("""{"items":{"sword":"3"},"item_instances":{"i":{"id":"sword","instance_id":"i","count":2}}}""", "? 2, ? 1"),
            ("""{"items":{"res-wood":"50"},"item_instances":{"i":{"id":"res-wood","instance_id":"i","count":50}}}""", "res-wood 50"),
            ("""{"currencies":{"cur-money":"4294967297"},"energies":{"en-fuel":5}}""", "cur-money 2147483647, en-fuel 5"),
            ("""{"items":{"cur-money":"1","res-wood":"2"},"currencies":{"cur-money":"7"}}""", "cur-money 1, cur-money 7, res-wood 2"),
        })
            Assert.Equal(lines, string.Join(", ",
                _game.Get<RewardMapper>().Map(Read<RewardPayload>(reward)).Items.Select(line => $"{line.Item?.Id.Value ?? "?"} {line.Amount}")));
        // The sword is not in the content, which is why its lines show a question mark; other
        // errors are not accepted.
        Assert.All(TakeErrors(), error => Assert.Contains("Item record sword not found in database.", error.Message));
    }

    [Fact]
    public void AWeightedItemTellsTheChanceOfEachRarity()
    {
        // Must be set before mapping, because the second money entry has no rarity options of its
        // own and takes its chances from here.
        _game.Get<RewardSystem>().Config = Read<RewardSystemConfig>("""{"roll_weight":{"equipment":{"common":7000,"rare":3000}}}""");
        var definition = _game.Get<RewardDefinitionMapper>().Map(Read<RewardDefinitionPayload>("""
            {"max_rolls":2,"weighted":[
              {"weight":1,"items":{"cur-money":{"min":1,"max":2,"string_properties":{"rarity":{"options":{"epic":{"weight":5000}}}}},
                "res-wood":{"min":3,"max":4}}},
              {"weight":3,"items":{"cur-money":{"min":5,"max":6}},"energies":{"en-fuel":{"min":1,"max":1}}}]}
            """));
        // The chance is the entry's share of the weights times the rarity weight over 10000. Entry
        // one has 1 of 4, so epic is 0.25 * 0.5 = 0.125; entry two has 3 of 4, so common is 0.75 *
        // 0.7 = 0.525 and rare 0.75 * 0.3 = 0.225. The two rolls do not enter into it.
        Assert.Equal(
            ["cur-money 1-2 epic 0.125", "res-wood 3-4", "cur-money 5-6 common 0.525 rare 0.225", "en-fuel 1-1"],
            definition.Weighted.SelectMany(entry => entry.Items).Select(item =>
                string.Join(" ", item.DropChances.Select(chance => FormattableString($"{chance.Key.Id} {chance.Value:0.###}"))
                    .Prepend($"{item.Entity.Id.Value} {item.Amount.Min}-{item.Amount.Max}"))));
        // Totals add up across entries: money 1-2 and 5-6 become 6-8.
        Assert.Equal(["cur-money 6-8", "res-wood 3-4", "en-fuel 1-1"],
            definition.TotalItems.Select(total => $"{total.Key.Id.Value} {total.Value.Min}-{total.Value.Max}"));
        Assert.Equal(["epic", "common", "rare"], definition.PossibleRarities.Select(rarity => rarity.Id));
        Assert.Empty(definition.Guaranteed);
    }

    [Fact]
    public void SetsAndStatsAreThoseOfTheServer()
    {
        var set = _game.Get<ItemSetRepository>().Get("set-guard")!;
        Assert.Equal(["2 max-hp 20", "4 max-hp 60"],
            set.Bonuses.Select(bonus => $"{bonus.ItemsEquipped} {bonus.Modifiers[0].Stat.Id} {bonus.Modifiers[0].Value.Value}"));
        // The mapper hands out the repository's own object, not a copy.
        Assert.Same(set, _game.Get<ItemSetMapper>().Map(["set-guard"])["set-guard"]);

        // Just bs-power gets through: power lacks the prefix and bs-lost matches no stat, and
        // neither stops the mapping.
        var stats = _game.Get<ModifierMapper>().MapBaseStats(new Dictionary<string, double> { ["bs-power"] = 10, ["power"] = 99, ["bs-lost"] = 1 });
        Assert.Equal(10, Assert.Single(stats).Value.Value.Value);
    }

    [Fact]
    public void CostsKeepTheirOrderAndNeverTurnSmall()
    {
        // The currency is written first in the JSON but comes out last, since items lead. Its
        // amount is past the int range and is capped, so a huge cost cannot wrap round to 1.
        var cost = Read<ResourcesPayload>("""{"currencies":{"cur-money":4294967297},"items":{"res-wood":5}}""");
        Assert.Equal(["res-wood 5", "cur-money 2147483647"], _game.Get<ItemMapper>().Map(cost).Select(line => $"{line.Item!.Id.Value} {line.Amount}"));
    }

    [Fact]
    public void TheRulesOfDrawingLeaveOutUnknownRarities()
    {
        var config = _game.Get<RewardConfigMapper>().Map(Read<RewardSystemConfig>("""
            {"roll_weight":{"equipment":{"rare":2500,"unheard":1}},"roll_stars":{"equipment":{"rare":{"1":6000,"2":4000}}},
             "roll_modifiers":{"equipment":{"sets":{"set-guard":{"rare":{"power":{"min":1,"max":3}}}}}},
             "pity_definitions":{"gacha":{"id":"x","rarity_rules":{"epic":{"threshold":40}}}}}
            """));
        // The chance is 2500 / 10000 = 0.25; the unknown rarity is dropped and its weight does not
        // shift the share of the others.
        var (rare, chance) = Assert.Single(config.Rarities.Equipment);
        Assert.Equal(("rare", 0.25f), (rare.Id, chance));
        Assert.Equal([(1, 0.6f), (2, 0.4f)], config.Stars.Equipment[rare].Select(star => (star.Star, star.DropChance)));
        Assert.Equal(3, Assert.Single(config.Modifiers.Equipment.Sets).Value[0].Modifiers["power"].Max);
        Assert.Equal(40, Assert.Single(config.Pity["gacha"]).Value);
    }

    [Fact]
    public void ABusinessThatDoesNotExistMeetsNoRequirement()
    {
        _game.Get<BusinessRepository>().Get("bus-bakery")!.Patch(new BusinessPatchRequest { Level = 2 });
        // The bank asks for level 0, which a missing business could pass if it counted as level 0.
        // It must still come out as not completed.
        var levels = new Dictionary<string, int> { ["bus-bakery"] = 2, ["bank"] = 0 };
        Assert.Equal([true, false], _game.Get<BusinessUpgradeRequirementMapper>().Map(levels).Select(requirement => requirement.Completed));
    }

    /// <summary>
    /// Formats with the invariant culture, so that 0.125 keeps its point on a machine that writes
    /// decimal commas.
    /// </summary>
    private static string FormattableString(System.FormattableString text) => System.FormattableString.Invariant(text);

    private static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, WireJson.Options)!;
}
