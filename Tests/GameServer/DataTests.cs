/*
 * Changes a temporary copy of the shipped game data and starts a server on it, to see which
 * mistakes stop the start and how new data reaches the loot. GameDataCopy owns the folder and
 * deletes it when disposed, so the shipped files stay as they are. Mistakes surface as an
 * InvalidDataException from LocalServer.StartAsync, whose message the tests search.
 */
using System;
using System.IO;
using System.Threading.Tasks;
using Tarnwick.Server.Chests;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

public class DataTests
{
    [Fact]
    public async Task EveryMistakeInTheGameDataIsToldWithFileLineAndReason()
    {
        using var folder = new GameDataCopy();
        var message = await StartWithAsync(folder, "pickup-nodes.json", """
            { "config": { "pickup_nodes": {
              "coins": { "reward": { "currencies": { "cur-moeny": "10" } } },
              "medkit": { "reward": { "items": { "con-medkit": "-1" } } }
            } } }
            """);
        Assert.Contains("pickup-nodes.json:2: config.pickup_nodes.coins.reward.currencies.cur-moeny: there is no currency of this name.", message);
        Assert.Contains("pickup-nodes.json:3: config.pickup_nodes.medkit.reward: \"-1\" is no amount.", message);

        // The broken pickup-nodes.json is still in the folder, so the message may hold more than
        // the timer mistakes. Contains allows for that.
        message = await StartWithAsync(folder, "timers.json", """
            { "config": {
              "complete_cost": { "cur-goldcoin": "two" },
              "skip_secnods": 300
            } }
            """);
        Assert.Contains("timers.json:2: config.complete_cost.cur-goldcoin: ", message);
        Assert.Contains("timers.json:3: config.skip_secnods: ", message);

        message = await StartWithAsync(folder, "timers.json", "{\n  \"config\": {\n    oops\n");
        Assert.Contains("timers.json:3: ", message);
    }

    [Fact]
    public async Task NewGearIsInAllLootThatNamesItsSetAndItsSlotIsAWord()
    {
        using var folder = new GameDataCopy();
        // Puts the scarf in front of the watch. The search text is consumed by Replace, so the new
        // text has to end with the watch's opening line again.
        folder.Edit("inventory.json", text => text.Replace("\"eq-watch\": {", """
            "eq-guard-scarf": {
              "id": "eq-guard-scarf", "name": "Scarf", "description": "Warm.", "category": "equipment", "max_count": 1, "item_sets": ["set-guard"],
              "numeric_properties": { "weight": 0, "equipment-slot": "Accessory", "bs-power": 5 }
            },
            "eq-watch": {
            """));
        await using (var server = await LocalServer.StartAsync(folder.Settings))
        {
            using var client = await TestClient.SignInAsync(server.Address, "device-scarf");
            var chests = await client.CallAsync<ChestRefreshResponse>(ServerRpcConstants.Chests.LIST, new ListRequest { IncludeConfig = true });
            var loot = chests.Config!.Chests["chest-wood"].Variants["3"].Reward;
            Assert.Contains(loot.Weighted!, entry => entry.Items.ContainsKey("eq-guard-scarf"));
            // Six entries with a total weight of 6, the scarf included. Shipped loot that gains or
            // loses an entry here changes these numbers.
            Assert.Equal((6, 6), (loot.Weighted!.Count, loot.TotalWeight));
        }

        // The search text has to match the scarf line written above. If it did not, the data would
        // stay valid, the server would start and ThrowsAsync would fail.
        folder.Edit("inventory.json", text => text.Replace("\"Accessory\", \"bs-power\": 5", "\"Neck\", \"bs-power\": 5"));
        var mistake = await Assert.ThrowsAsync<InvalidDataException>(() => LocalServer.StartAsync(folder.Settings));
        Assert.Contains("equipment-slot: there is no slot \"Neck\", only MainHand, OffHand", mistake.Message);
    }

    /// <summary>
    /// Replaces the whole file, expects the start to fail and gives the message. A server that
    /// starts fails the test here.
    /// </summary>
    private static async Task<string> StartWithAsync(GameDataCopy folder, string file, string text)
    {
        folder.Edit(file, _ => text);
        return (await Assert.ThrowsAsync<InvalidDataException>(() => LocalServer.StartAsync(folder.Settings))).Message;
    }

    /// <summary>The shipped game data, to be changed.</summary>
    private sealed class GameDataCopy : IDisposable
    {
        private readonly string _folder = Directory.CreateTempSubdirectory("gamedata-").FullName;

        public GameDataCopy()
        {
            foreach (var file in Directory.GetFiles(new ServerSettings().DataFolder)) File.Copy(file, Path.Combine(_folder, Path.GetFileName(file)));
        }

        /// <summary>
        /// New settings for each start, with port 0 so that the system picks a free one.
        /// </summary>
        public ServerSettings Settings => new() { Port = 0, DataFolder = _folder, StateFolder = _folder };

        /// <summary>
        /// Reads the file before changing it, so only a file that is already in the copy can be
        /// edited.
        /// </summary>
        public void Edit(string file, Func<string, string> change)
        {
            var path = Path.Combine(_folder, file);
            File.WriteAllText(path, change(File.ReadAllText(path)));
        }

        public void Dispose() => Directory.Delete(_folder, true);
    }
}
