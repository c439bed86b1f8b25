using System.IO;
using System.Threading.Tasks;

namespace GameServer.Tests;

public class DataTests
{
    [Fact]
    public async Task EveryMistakeInTheGameDataIsToldWithFileLineAndReason()
    {
        var folder = Directory.CreateTempSubdirectory("gamedata-").FullName;
        foreach (var file in Directory.GetFiles(new ServerSettings().DataFolder)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        var message = await StartWithAsync(folder, "pickup-nodes.json", """
            { "config": { "pickup_nodes": {
              "coins": { "reward": { "currencies": { "cur-moeny": "10" } } },
              "medkit": { "reward": { "items": { "con-medkit": "-1" } } }
            } } }
            """);
        Assert.Contains("pickup-nodes.json:2: config.pickup_nodes.coins.reward.currencies.cur-moeny: there is no currency of this name.", message);
        Assert.Contains("pickup-nodes.json:3: config.pickup_nodes.medkit.reward: \"-1\" is no amount.", message);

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
        Directory.Delete(folder, true);
    }

    private static async Task<string> StartWithAsync(string folder, string file, string text)
    {
        File.WriteAllText(Path.Combine(folder, file), text);
        var settings = new ServerSettings { Port = 0, DataFolder = folder, StateFolder = folder };
        return (await Assert.ThrowsAsync<InvalidDataException>(() => LocalServer.StartAsync(settings))).Message;
    }
}
