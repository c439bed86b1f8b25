/*
 * Kills a server process in three rounds while four players collect coins, then starts it once
 * more to check that nothing confirmed is lost and nothing is paid twice. All starts share one
 * folder, and the sessions from the first round serve the later ones. Each CollectAsync runs until
 * its connection fails and hands back the coin in doubt, which is sent again first in the next
 * round.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

public class CrashTests
{
    private const int Players = 4;

    [Fact]
    public async Task AServerKilledInTheMiddleOfCallsHasEverythingItEverConfirmedAndDoesNothingTwice()
    {
        var folder = Directory.CreateTempSubdirectory("gameserver-").FullName;
        var sessions = new List<SessionResponse>();
        var confirmed = new HashSet<string>[Players];
        var interrupted = new string?[Players];
        for (var round = 0; round < 3; round++)
        {
            using var server = await ServerProcess.StartAsync(folder);
            // Signs players in during round 0 only; later rounds depend on the restarted server
            // still accepting these sessions.
            while (sessions.Count < Players)
            {
                using var guest = await TestClient.SignInAsync(server.Address, $"device-{sessions.Count}");
                sessions.Add(guest.Session);
                confirmed[sessions.Count - 1] = [];
            }
            // ToArray starts the collectors at once. Left lazy, the query would start none of
            // them, and the wait below would not end.
            var working = sessions.Select((session, i) => CollectAsync(new TestClient(server.Address, session), confirmed[i], interrupted[i], $"{round}-{i}"))
                .ToArray();
            // Waits for 50 more confirmations over all players together, so the kill falls among
            // running calls.
            for (var goal = confirmed.Sum(coins => coins.Count) + 50; confirmed.Sum(coins => coins.Count) < goal;) await Task.Delay(3);
            server.Kill();
            interrupted = await Task.WhenAll(working);
        }

        using (var server = await ServerProcess.StartAsync(folder))
            for (var i = 0; i < Players; i++)
            {
                using var client = new TestClient(server.Address, sessions[i]);
                // Settles the coin left open by the last kill. If it had been counted already and
                // were paid again, the wallet would stand 10 above 10 * collected.Count.
                if (interrupted[i] is { } last) await CollectOneAsync(client, last);
                var collected = (await client.CallAsync<PickupNodeRefreshResponse>(ServerRpcConstants.PickupNodes.LIST, new ListRequest())).PickupNodes!;
                Assert.Empty(confirmed[i].Except(collected.Keys));
                // The coin and the note that it was taken belong to one change.
                Assert.Equal(10 * collected.Count, (await client.CallAsync<WalletPayload>(BackendRpcConstants.Wallet)).Currencies!["cur-money"]);
            }
        Directory.Delete(folder, true);
    }

    /// <summary>Collects coins until the server dies. Gives the coin of which nobody knows whether it was counted.</summary>
    private static async Task<string?> CollectAsync(TestClient client, HashSet<string> confirmed, string? interrupted, string name)
    {
        using (client)
            for (var i = 0; ; i++)
            {
                // The coin in doubt takes the place of number 0. Round and player in the name keep
                // new coins apart, as in coin-1-2-5.
                var coin = interrupted ?? $"coin-{name}-{i}";
                interrupted = null;
                try
                {
                    await CollectOneAsync(client, coin);
                    confirmed.Add(coin);
                }
                catch (HttpRequestException)
                {
                    return coin;
                }
            }
    }

    /// <summary>
    /// The coin is also the request id, so a repeat carries the same id as the call it repeats.
    /// </summary>
    private static Task CollectOneAsync(TestClient client, string coin) => client.CallAsync<PickupNodeCollectResponse>(ServerRpcConstants.PickupNodes.COLLECT,
        new PickupNodeCollectRequest { Nodes = [new PickupNodeCollectRequest.Node { Id = "coins", InstanceId = coin, Persist = true }] }, requestId: coin);
}
