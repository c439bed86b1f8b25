/*
 * Sends the server wrong, oversized, repeated and foreign requests and checks both the answer and
 * that nothing else happened. The largest test runs the table of calls as one player while a
 * second one owns the ids used in it, and compares what PictureAsync shows of both before and
 * after. The others look at tokens, request ids, packed bodies, requests from web pages and the
 * limit on pickups. All share one server, and each test makes its own guests, so that wallets and
 * tokens do not mix.
 */
using System;
using System.Buffers.Text;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory.Payloads.Responses;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

public class BadInputTests(TestServer test) : IClassFixture<TestServer>
{
    /// <summary>
    /// The part of the path before a procedure's name. The table also holds routes of their own,
    /// which do without it.
    /// </summary>
    private const string Call = Routes.Call;

    /// <summary>Route, body and the expected status. {item}, {letter}, {device} and {refresh} are another player's.</summary>
    private static readonly (string Path, string? Body, int Status)[] Calls =
    [
        // Not JSON, or not what the call wants.
        (Call + ServerRpcConstants.Equipment.EQUIP, "{", 400),
        (Call + ServerRpcConstants.Equipment.EQUIP, "null", 400),
        (Call + ServerRpcConstants.Equipment.EQUIP, "[]", 400),
        (Call + ServerRpcConstants.Equipment.EQUIP, "{}", 400),
        (Call + ServerRpcConstants.Equipment.EQUIP, """{"item_instance_id":null}""", 400),
        (Call + ServerRpcConstants.Equipment.EQUIP, """{"item_instance_id":7}""", 400),
        (Call + ServerRpcConstants.Equipment.EQUIP, """{"item_instance_id":"a","item_instance_id":"b"}""", 400),
        (Call + ServerRpcConstants.Inventory.LIST, """{"include_config":"yes"}""", 400),
        (Call + ServerRpcConstants.Objectives.UPDATE, """{"updates":[{"progress":99999999999}]}""", 400),
        (Call + ServerRpcConstants.Objectives.UPDATE, new string('[', 5000), 400),
        (Call + ServerRpcConstants.Breadcrumbs.LIST, $$"""{"insert":["{{new string('x', 1_100_000)}}"]}""", 413),
        (Call + ServerRpcConstants.Breadcrumbs.LIST, $$"""{"delete":[{{Entries(WireLimits.MostEntries)}}]}""", 200),
        (Call + ServerRpcConstants.Breadcrumbs.LIST, $$"""{"delete":[{{Entries(WireLimits.MostEntries + 1)}}]}""", 400),
        (Routes.DeleteNotifications, $$"""{"ids":[{{Entries(WireLimits.MostEntries + 1)}}]}""", 400),
        (Routes.SignInDevice, "{}", 400),
        (Routes.SignInDevice, $$"""{"id":"{{new string('x', 300)}}","create":true}""", 400),
        (Routes.SignInDevice, """{"id":"nobody","create":false}""", 404),
        (Routes.Refresh, """{"refresh_token":"x"}""", 401),
        (Routes.Link, "{}", 400),

        // Procedures that do not exist or try to leave their place.
        (Call + "tarnwick/v1/give_me_gold", "{}", 404),
        (Call + "tarnwick/v1/../../status", "{}", 404),
        (Call + "..%2f..%2fetc%2fpasswd", "{}", 404),

        // Amounts nobody may ask for, and what the player does not have.
        (Call + ServerRpcConstants.Chests.OPEN, """{"id":"chest-wood","variant":"9","instance_id":"c"}""", 400),
        (Call + ServerRpcConstants.Chests.OPEN, """{"id":"chest-wood","variant":"0","instance_id":"","label":"no-run"}""", 400),
        (Call + BackendRpcConstants.SpendEnergy, """{"energies":{"en-fuel":-5}}""", 400),
        (Call + BackendRpcConstants.SpendEnergy, """{"energies":{"en-fuel":31}}""", 400),
        (Call + BackendRpcConstants.SpendEnergy, """{"energies":{"en-fuel":1,"en-rum":1}}""", 400),
        (Call + BackendRpcConstants.Grant, """{"currencies":{"cur-goldcoin":1000}}""", 400),
        (Call + BackendRpcConstants.GrantItems, """{"items":{"res-wood":1000}}""", 400),
        (Call + BackendRpcConstants.Purchase, """{"id":"offer-gold-1"}""", 400),
        (Call + BackendRpcConstants.Purchase, """{"id":"offer-special","receipt":"test:offer-gold-1:cheaper"}""", 400),
        (Call + BackendRpcConstants.PurchaseIntent, """{"id":"offer-special","sku":"offer-gold-1"}""", 400),
        (Call + BackendRpcConstants.Purchase, """{"id":"offer-money-3"}""", 400),
        (Call + BackendRpcConstants.Purchase, """{"id":"'; DROP TABLE players; --"}""", 400),
        (Call + BackendRpcConstants.UpdateTutorial, """{"id":"nothing","step":1}""", 400),
        (Call + ServerRpcConstants.Timers.START, """{"ref_id":"PlayerBooster_Timer","ref_system":"PlayerBooster","duration":-1}""", 400),
        (Call + ServerRpcConstants.Timers.START, """{"ref_id":"../x","ref_system":"Workshop","duration":60}""", 400),
        (Call + ServerRpcConstants.Timers.COMPLETE, """{"ref_id":"nothing"}""", 400),
        (Call + ServerRpcConstants.Chapters.COMPLETE, """{"id":"chapter-2"}""", 400),
        (Call + ServerRpcConstants.Features.UNLOCK, """{"feature_id":"raids"}""", 400),
        (Call + ServerRpcConstants.Features.UNLOCK, """{"feature_id":"godmode"}""", 400),

        // What belongs to somebody else.
        (Call + ServerRpcConstants.Equipment.EQUIP, """{"item_instance_id":"{item}"}""", 400),
        (Call + ServerRpcConstants.Mail.CLAIM, """{"ids":["{letter}"]}""", 200),
        (Routes.DeleteNotifications, """{"ids":["{letter}"]}""", 200),
        (Routes.Unlink, """{"device_id":"{device}"}""", 200),

        // Batches pass over what makes no sense, or they would come again for ever.
        (Call + ServerRpcConstants.Objectives.UPDATE,
            """{"updates":[{},{"collection_id":"lvl-main-c1","catalogue_id":"main","objective_id":"c1-wood","progress":-3},"""
            + """{"collection_id":"x","progress":1}]}""", 200),
        (Call + ServerRpcConstants.Objectives.UPDATE,
            """{"updates":[{"collection_id":"lvl-main-c1","catalogue_id":"main","objective_id":"c1-bakery","progress":1}]}""", 200),
        (Call + ServerRpcConstants.Objectives.CLAIM, """{"requests":[{"collection_id":"lvl-main-c1","catalogue_id":"main","objective_id":"c1-wood"}]}""", 200),
        (Call + ServerRpcConstants.ResourceNodes.UPDATE,
            """{"resource_nodes":[{"id":"tree","instance_id":"t","initial_stage":900,"new_stage":0},"""
            + """{"id":"gold","instance_id":"g","initial_stage":1},{"id":"tree","instance_id":"t","initial_stage":1,"new_stage":-2147483648}]}""", 200),
        (Call + ServerRpcConstants.PickupNodes.COLLECT, """{"pickup_nodes":[{"id":"gold","instance_id":"g"},{"id":"coins","instance_id":""},{}]}""", 200),
    ];

    /// <summary>
    /// All calls run in order as the same player, and the pictures are compared only at the end. A
    /// new row must therefore change nothing either player can see, even if it expects 200, and
    /// must not spoil the state for the rows after it.
    /// </summary>
    [Fact]
    public async Task NothingAClientSendsCrashesTheServerChangesAPlayerOrReachesAnother()
    {
        using var player = await test.GuestAsync();
        using var other = await test.GuestAsync();
        // Relies on a new guest having at least one letter. The index throws if the list is empty.
        var letter = (await other.GetAsync<NotificationListResponse>(Routes.Notifications)).Notifications[0].Id;
        // Real ids of the other player are needed here. Invented ones would be turned down for
        // being unknown and would not show that ownership is checked.
        var words = new Dictionary<string, string>
        {
            ["{item}"] = (await other.CallAsync<InventoryRefreshResponse>(ServerRpcConstants.Inventory.LIST, new ListRequest())).Items!.Keys.First(),
            ["{letter}"] = letter,
            ["{device}"] = (await other.GetAsync<AccountResponse>(Routes.Account)).Devices[0].Id,
        };
        // Taken after the ids have been fetched and before the first call, so only the calls of
        // the table lie between the two pictures.
        var before = (Player: await PictureAsync(player), Other: await PictureAsync(other));

        foreach (var (path, body, status) in Calls)
        {
            // Puts the ids in one after the other. The braces belong to the words, so the braces
            // of the JSON stay untouched, and a body that is null stays null.
            var text = words.Aggregate(body, (all, word) => all?.Replace(word.Key, word.Value));
            using var reply = await player.SendAsync(HttpMethod.Post, path, text);
            var answer = await reply.Content.ReadAsStringAsync();
            // The message shows at most 200 characters of the body, since one of them is longer
            // than a million.
            Assert.True(status == (int)reply.StatusCode, $"{path} {text?[..Math.Min(text.Length, 200)]}: {(int)reply.StatusCode} {answer}");
            // A refusal must also come as a readable error with a code other than 0. A bare status
            // is not enough.
            if (status != 200) Assert.NotEqual(0, JsonSerializer.Deserialize<ErrorResponse>(answer, WireJson.Options).Code);
        }

        Assert.Equal(before.Player, await PictureAsync(player));
        Assert.Equal(before.Other, await PictureAsync(other));
        // Even a refused call must not be logged as an error, and no line may hold one of the
        // player's tokens.
        Assert.DoesNotContain(test.Log, line => line.StartsWith("Error") || line.Contains(player.Session.Token) || line.Contains(player.Session.RefreshToken));
    }

    [Fact]
    public async Task OnlyAValidTokenOfTheRightKindOpensACall()
    {
        using var player = await test.GuestAsync();
        using var other = await test.GuestAsync();
        // A session token is its content and its signature with a dot between them. Taking the
        // halves apart lets the list below join them wrongly.
        var (content, signature) = (player.Session.Token.Split('.')[0], player.Session.Token.Split('.')[1]);
        SessionToken.TryRead(player.Session.Token, out var said);
        // Rewrites the content for another server but keeps the old signature, which no longer
        // fits. The rest of the content is still valid, so only the signature gives it away.
        string ForServer(string id) => $"{Base64Url.EncodeToString(JsonSerializer.SerializeToUtf8Bytes(said with { Server = id }))}.{signature}";
        // After the empty and the meaningless token come contents with a changed server, a missing
        // or wrong signature, another player's content under this signature, and a refresh token
        // used as a session token. Each must give 401.
        foreach (var token in new[] { "", "x", ForServer("test"), ForServer("../elsewhere"), $"{content}.",
            $"{content}.{new string('A', signature.Length)}", $"{other.Session.Token.Split('.')[0]}.{signature}", player.Session.RefreshToken })
            Assert.Equal(401, (int)(await player.SendAsync(HttpMethod.Post, Call + BackendRpcConstants.Wallet, token: token)).StatusCode);

        // After an hour the session token has run out, while the refresh token still works. The
        // clock belongs to the shared server and stays ahead for later tests, whose guests get
        // their tokens from the moved clock.
        test.Server.Clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal(401, (int)(await player.PostAsync(BackendRpcConstants.Wallet)).StatusCode);
        Assert.Equal(200,
            (int)(await player.SendAsync(HttpMethod.Post, Routes.Refresh, $$"""{"refresh_token":"{{player.Session.RefreshToken}}"}""")).StatusCode);
    }

    [Fact]
    public async Task ARequestIdActsOnceAndStandsForOneCall()
    {
        using var player = await test.GuestAsync();
        var coin = """{"pickup_nodes":[{"id":"coins","instance_id":"c"}]}""";
        // Five calls with the same id at the same time, so some may arrive while the first is
        // still being handled.
        var first = await Task.WhenAll(Enumerable.Range(0, 5)
            .Select(async _ => await (await player.PostAsync(ServerRpcConstants.PickupNodes.COLLECT, coin, "id-1")).Content.ReadAsStringAsync()));
        // Every caller gets the same answer, and the wallet holds 10 money, the worth of one
        // pickup and not of five.
        Assert.Single(first.Distinct());
        Assert.Equal(10, (await player.CallAsync<WalletPayload>(BackendRpcConstants.Wallet)).Currencies!["cur-money"]);
        // The id already stands for the pickup, so using it for another procedure is refused
        // instead of being answered with the stored reply.
        Assert.Equal(400, (int)(await player.PostAsync(ServerRpcConstants.Features.UNLOCK, """{"feature_id":"shop"}""", "id-1")).StatusCode);
        // An id of 65 characters is too long and is refused, even though the body is fine.
        Assert.Equal(400, (int)(await player.PostAsync(ServerRpcConstants.PickupNodes.COLLECT, coin, new string('x', 65))).StatusCode);

        // Another player's id is just an id: it neither shows their reply nor keeps this call from acting.
        using var other = await test.GuestAsync();
        var own = await other.PostAsync(ServerRpcConstants.PickupNodes.COLLECT, """{"pickup_nodes":[]}""", "id-1");
        // The first player's stored reply would show 10 money. A 0 proves that this call was
        // answered for its own player.
        Assert.Contains("\"cur-money\":0", await own.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task APackedBodyMayNotUnpackIntoAHugeOne()
    {
        using var player = await test.GuestAsync();
        // Both bodies are valid JSON, two braces followed by spaces, so the size is all that can
        // make a difference. A hundred million spaces pack into a small body, which means that the
        // limit has to look at the unpacked bytes.
        foreach (var (size, status) in new[] { (1000, 200), (100_000_000, 413) })
        {
            var packed = new MemoryStream();
            // The stream must be closed before the bytes are taken, because only then is the end
            // of the packed data written. leaveOpen keeps the memory stream usable after that.
            using (var gzip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            {
                gzip.Write("{}"u8);
                for (var rest = size; rest > 0; rest -= 1000) gzip.Write(Encoding.ASCII.GetBytes(new string(' ', 1000)));
            }
            // A plain client is used because the body is raw bytes and needs its own
            // Content-Encoding header.
            using var http = new HttpClient { BaseAddress = test.Server.Address };
            http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", player.Session.Token);
            var body = new ByteArrayContent(packed.ToArray()) { Headers = { ContentEncoding = { "gzip" } } };
            Assert.Equal(status, (int)(await http.PostAsync(Call + ServerRpcConstants.Inventory.LIST, body)).StatusCode);
        }
    }

    [Fact]
    public async Task APageInTheBrowserGetsNoAnswer()
    {
        using var http = new HttpClient { BaseAddress = test.Server.Address };
        // Plain text is a content type that a page may post to another site without asking first,
        // so the Origin header has to give this request away.
        using var blind = new HttpRequestMessage(HttpMethod.Post, Routes.SignInDevice) { Content = new StringContent("""{"id":"a","create":true}""") };
        blind.Headers.Add("Origin", "http://somewhere.example");
        using var renamed = new HttpRequestMessage(HttpMethod.Get, Routes.Status);
        // A foreign host name, as a browser would send it if that name led to this server's
        // address.
        renamed.Headers.Host = "somewhere.example";
        using var hidden = new HttpRequestMessage(HttpMethod.Get, Routes.Status);
        // Browsers set this header themselves on requests between sites. It has to be enough
        // without an Origin.
        hidden.Headers.Add("Sec-Fetch-Site", "cross-site");
        // SendAsync does not throw for an error status, only when no proper reply comes. The
        // exception therefore shows that the server answered with nothing at all.
        foreach (var request in new[] { blind, renamed, hidden }) await Assert.ThrowsAsync<HttpRequestException>(() => http.SendAsync(request));
    }

    /// <summary>All that a player can see of its own state.</summary>
    private static async Task<List<string>> PictureAsync(TestClient client)
    {
        // The raw replies are kept in a fixed order and compared as text, so any difference
        // counts, even in a field the tests do not know. A value that moves with the time alone
        // would break the comparison too.
        var parts = new List<string>();
        foreach (var list in new[]
        {
            ServerRpcConstants.Inventory.LIST, ServerRpcConstants.Equipment.LIST, ServerRpcConstants.Objectives.LIST, ServerRpcConstants.ResourceNodes.LIST,
            ServerRpcConstants.PickupNodes.LIST, ServerRpcConstants.Chapters.LIST, ServerRpcConstants.Features.LIST, ServerRpcConstants.Breadcrumbs.LIST,
            BackendRpcConstants.Wallet, BackendRpcConstants.ListEnergies, BackendRpcConstants.ListTutorials,
        }) parts.Add(await (await client.PostAsync(list)).Content.ReadAsStringAsync());
        // These two are read with GET, unlike the procedures above, which are posted.
        foreach (var path in new[] { Routes.Notifications, Routes.Account })
            parts.Add(await (await client.SendAsync(HttpMethod.Get, path)).Content.ReadAsStringAsync());
        return parts;
    }

    [Fact]
    public async Task InventedPickupsStopPaying()
    {
        using var player = await test.GuestAsync();
        // Sends one full batch of invented pickups and returns the money afterwards. The round is
        // part of each instance id, so no node comes twice and only the limit can stop the
        // payment. Half of the nodes ask to be kept, so both kinds count towards it.
        async Task<long> CollectAsync(int round)
        {
            var nodes = Enumerable.Range(0, WireLimits.MostEntries)
                .Select(i => new PickupNodeCollectRequest.Node { Id = "coins", InstanceId = $"{round}-{i}", Persist = i % 2 == 0 });
            var reply = await player.CallAsync<PickupNodeCollectResponse>(
                ServerRpcConstants.PickupNodes.COLLECT, new PickupNodeCollectRequest { Nodes = [.. nodes] });
            return reply.Wallet!["cur-money"];
        }

        var first = await CollectAsync(0);
        // Ten rounds are sent in all, the first and the last outside this loop. At 10 money a
        // pickup, two allowances of 300 pay for 600 pickups at most, and the first round has
        // already used WireLimits.MostEntries of them. The rest is the most that the later rounds
        // may add.
        for (var round = 1; round < 9; round++) await CollectAsync(round);
        // A new minute may have begun meanwhile, which renews the allowance of 300 once.
        Assert.InRange(await CollectAsync(9) - first, 0, (2 * 300 - WireLimits.MostEntries) * 10);
    }

    /// <summary>
    /// Makes the inside of a JSON list of different strings: a count of 3 gives "0","1","2". With
    /// it the table tests the largest batch allowed and one entry more.
    /// </summary>
    private static string Entries(int count) => string.Join(',', Enumerable.Range(0, count).Select(i => $"\"{i}\""));
}
