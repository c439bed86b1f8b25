/*
 * Buys 20,000 gacha pieces straight from the server over HTTP and compares their shares with the
 * chances the catalogue shows. Each player is a new account that places its bulk orders in a row,
 * and the test counts that player's draws since the last epic piece. Drop chances are held against
 * the draws that the guarantee did not force, star chances against all pieces of a rarity.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Threading.Tasks;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Rewards;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace Tarnwick.Tests.Gacha;

public sealed class GachaOddsTests : GameTest
{
    private const int Players = 400;
    private const int BulkOrders = 5;

    [Fact]
    public void TwentyThousandDrawsMatchTheShownChancesAndTheGuaranteeIsNeverLate()
    {
        // A bulk order costs nine tickets, so 45 pay for the five orders of a player. The amount
        // has to grow with BulkOrders.
        Play("have cur-ticket 45");
        var gacha = Get<RewardRepository>().Get("gacha-street")!;
        var helper = new GachaCatalogueHelper(Get<RewardService>());
        var limit = gacha.Pity.Single().Value.Limit;
        var (all, unforced) = (new List<Piece>(), new List<Piece>());
        for (var player = 0; player < Players; player++)
        {
            var sinceEpic = 0;
            // The test blocks on the result, so the requests run on the thread pool, where their
            // continuations do not need the blocked thread. The pieces must stay in draw order,
            // because the count runs on across a player's orders.
            foreach (var piece in Task.Run(() => OrderAsNewPlayerAsync(gacha.BulkOffer.Id)).Result)
            {
                all.Add(piece);
                // With a limit of 10, nine draws without an epic piece count as unforced and the
                // tenth must be epic. An epic piece sets the count back to zero, whether it was
                // forced or not.
                if (++sinceEpic < limit) unforced.Add(piece);
                else Assert.Equal("epic", piece.Rarity);
                if (piece.Rarity == "epic") sinceEpic = 0;
            }
        }

        // 400 players with five orders of ten pieces make 20,000. A smaller sample would widen the
        // tolerance of the shares below.
        Assert.Equal((20_000, 10), (all.Count, limit));
        // Forced epic pieces would lift the epic share above the shown chance, so they are left
        // out here.
        foreach (var item in helper.GetItemsPerRarityInfo(gacha.SingleOffer))
            foreach (var (rarity, percent) in item.DropChances)
                AssertShare(percent / 100, unforced, piece => piece.Id == item.ItemEntity.Id.Value && piece.Rarity == rarity);
        // Stars are judged within one rarity, so forced pieces may count. For a chance of 0.5
        // among 20,000 pieces the tolerance would be 4 * sqrt(0.25 / 20,000), about 0.014.
        foreach (var (rarity, chances) in helper.GetStarsChances())
            foreach (var chance in chances)
                AssertShare(chance.DropChance, all.FindAll(piece => piece.Rarity == rarity.Id), piece => piece.Stars == chance.Star);
    }

    /// <summary>A share may be off by four standard deviations.</summary>
    private static void AssertShare(double chance, List<Piece> pieces, Func<Piece, bool> counts) =>
        Assert.Equal(chance, (double)pieces.Count(counts) / pieces.Count, 4 * Math.Sqrt(chance * (1 - chance) / pieces.Count));

    /// <summary>The draws are spread over many players, because every purchase stores the buyer's whole inventory.</summary>
    private async Task<List<Piece>> OrderAsNewPlayerAsync(string offer)
    {
        using var http = new HttpClient { BaseAddress = Server.Address };
        // The status reply carries the key that the following requests send as a header, so it has
        // to come before the sign-in.
        var servers = await http.GetFromJsonAsync<Dictionary<string, ServerResponse>>(Routes.Status, WireJson.Options);
        http.DefaultRequestHeaders.Add(Routes.ServerKeyHeader, servers!["default"].Host!.Key);
        // A new GUID as the device id gives each call an account of its own, whose guarantee
        // starts at zero.
        var session = await PostAsync<SessionResponse>(Routes.SignInDevice, new SignInRequest { Id = $"device-{Guid.NewGuid()}", Create = true });
        http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", session.Token);
        var pieces = new List<Piece>();
        for (var i = 0; i < BulkOrders; i++)
        {
            var reward = (await PostAsync<PurchaseResponse>(Routes.Call + BackendRpcConstants.Purchase, new PurchaseRequest { Id = offer })).Reward;
            pieces.AddRange(reward.ItemInstances.Values.Select(item => new Piece(item!.Id, item.StringProperties["rarity"], item.NumericProperties["stars"])));
        }
        return pieces;

        async Task<T> PostAsync<T>(string path, object body)
        {
            // Each request gets a new id, and a status that is no success throws, so a failed
            // order ends the test instead of shrinking the sample.
            using var content = JsonContent.Create(body, options: WireJson.Options);
            using var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = content };
            request.Headers.Add(Routes.RequestIdHeader, Guid.NewGuid().ToString("N"));
            using var reply = await http.SendAsync(request);
            return (await reply.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<T>(WireJson.Options))!;
        }
    }

    private sealed record Piece(string Id, string Rarity, double Stars);
}
