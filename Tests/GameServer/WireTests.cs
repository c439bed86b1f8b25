/*
 * Checks the JSON form of the payloads that the server and its clients exchange. The tests read
 * and write with WireJson.Options, the options that TestClient uses too, and compare either single
 * members or the whole text. The last test covers session tokens, which have to be rejected
 * without an exception when they are malformed.
 */
using System.Text.Json;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Transport;

namespace GameServer.Tests;

public class WireTests
{
    [Fact]
    public void AGrantedRewardReadsItsInterfaceMembersAsRecordsAndWritesThemBack()
    {
        const string text = """
            {"items":{"eq-watch":"1"},"currencies":{"cur-money":"100"},"energies":{"en-fuel":5},
             "energy_modifiers":[{"id":"a","operator":"add","value":2,"duration_sec":3,"weight":4}],"reward_modifiers":[],
             "item_instances":{"i1":{"id":"eq-watch","instance_id":"i1","count":1,"unknown":[]},"i2":null}}
            """;
        var reward = Read<RewardPayload>(text);

        // IsType accepts nothing but the exact class, so this proves that the reader chose a
        // concrete type for an element of the list.
        Assert.Equal(new RewardPayload.EnergyModifier { Id = "a", Operator = "add", Value = 2, DurationSec = 3, Weight = 4 },
            Assert.IsType<RewardPayload.EnergyModifier>(Assert.Single(reward.EnergyModifiers)));
        // The item also has a member called "unknown", which must be skipped and not stop the
        // reading.
        Assert.Equal("i1", Assert.IsType<InventoryItemPayload>(reward.ItemInstances["i1"]).InstanceId);
        // A null entry keeps its key: if it were dropped, the lookup would throw.
        Assert.Null(reward.ItemInstances["i2"]);

        // Compares the text exactly, so the names, the order and the absence of further members
        // all count.
        Assert.Equal("""[{"id":"a","operator":"add","value":2,"duration_sec":3,"weight":4}]""",
            JsonSerializer.Serialize(reward.EnergyModifiers, WireJson.Options));
    }

    [Fact]
    public void ARewardDefinitionTellsAMissingGroupFromAnEmptyOne()
    {
        var missing = Read<RewardDefinitionPayload>("{}");
        var empty = Read<RewardDefinitionPayload>("""{"guaranteed":{},"weighted":[{"items":{"a":{"min":1,"max":2}},"weight":30}]}""");

        // Without the group, Guaranteed can still be read but its map is null. A group that is
        // present gets empty maps for whatever it leaves out, as Energies shows in the weighted
        // entry.
        Assert.Null(missing.Guaranteed.Items);
        Assert.Empty(empty.Guaranteed.Items);
        Assert.Equal(30, empty.Weighted![0].Weight);
        Assert.Equal(2, empty.Weighted[0].Items["a"].Max);
        Assert.Empty(empty.Weighted[0].Energies);
    }

    /// <summary>
    /// 4294967297 is one more than 32 bits can count, so amounts in a wallet have to be read as
    /// 64-bit numbers.
    /// </summary>
    [Theory]
    [InlineData(typeof(WalletPayload), """{"currencies":{"a":4294967297}}""")]
    [InlineData(typeof(ItemPayload), """
        {"name":"n","description":"d","category":"c","item_sets":["s"],"max_count":2,"stackable":true,"consumable":true,
         "string_properties":{"a":"b"},"numeric_properties":{"a":1.5}}
        """)]
    [InlineData(typeof(RewardPayload), """
        {"items":{"a":"1"},"currencies":{"b":"2"},"energies":{"c":3},"energy_modifiers":[],"grant_time_sec":4,"item_instances":{},
         "reward_modifiers":[{"id":"a","type":"t","operator":"add","value":2,"duration_sec":3}]}
        """)]
    [InlineData(typeof(RewardDefinitionPayload), """
        {"weighted":[],"max_rolls":1,"total_weight":2,"max_repeat_rolls":3,"guaranteed":{"weight":4,
         "currencies":{"b":{"min":1,"max":2,"multiple":3}},"energies":{"c":{"min":1,"max":2,"multiple":3}},
         "items":{"a":{"min":1,"max":2,"multiple":3,"numeric_properties":{"n":{"min":0.5,"max":1.5,"multiple":0.25}},
                       "string_properties":{"rarity":{"total_weight":9,"options":{"rare":{"weight":9}}}}}}}}
        """)]
    public void ASharedPayloadWritesExactlyWhatItRead(System.Type payload, string text)
    {
        // Reads the text into the payload, writes it again and compares the two as JSON. The order
        // of members doesn't matter, but one that is lost, added or changed fails the test, which
        // then shows what was written.
        var written = JsonSerializer.SerializeToElement(JsonSerializer.Deserialize(text, payload, WireJson.Options), WireJson.Options);
        Assert.True(JsonElement.DeepEquals(Read<JsonElement>(text), written), written.ToString());
    }

    [Fact]
    public void CostsLeaveOutAbsentMapsAndAddUp()
    {
        var cost = new ResourcesPayload();
        Assert.Equal("{}", JsonSerializer.Serialize(cost, WireJson.Options));

        cost.Patch(new() { ["a"] = 2 }, null);
        // Amounts under the same key add up, so a becomes 2 + 3 = 5. The null map in the first
        // call leaves the currencies absent until this one brings some.
        cost.Patch(new() { ["a"] = 3, ["b"] = 1 }, new() { ["b"] = 7 });
        Assert.Equal("""{"items":{"a":5,"b":1},"currencies":{"b":7}}""", JsonSerializer.Serialize(cost, WireJson.Options));
        // The key b is in both maps but comes up once in Values, with the 7 of the currencies and
        // not the 1 of the items.
        Assert.Equal([("a", 5L), ("b", 7L)], System.Linq.Enumerable.Select(cost.Values, x => (x.Key, x.Value)));
    }

    /// <summary>
    /// Each must give false and not throw, which TestClient.PlayerId relies on when it falls back
    /// to an empty id.
    /// </summary>
    [Theory]
    [InlineData(null), InlineData(""), InlineData("."), InlineData("!!.x"), InlineData("bnVsbA.x"), InlineData("e30.x")]
    public void ATextThatIsNoTokenReadsAsNone(string? text) => Assert.False(SessionToken.TryRead(text, out _));

    private static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, WireJson.Options)!;
}
