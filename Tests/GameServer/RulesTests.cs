/*
 * Plays through timers, resource nodes, objectives, letters, purchases, energy and equipment
 * against one server, and checks the amounts in its replies. The tests share the fixture's server
 * and its clock, which they only move forward, so expectations rest on time passed within a test
 * and not on absolute times. Most players are new guests; "reader" and "payer" have fixed names
 * because they sign in a second time. CallAsync is used where the reply matters, PostAsync where
 * the status code does.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Chapters;
using Tarnwick.Server.Inventory.Payloads.Responses;
using Tarnwick.Server.Mail.Payloads;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.ResourceNodes;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Server.Timers.Payloads.Responses;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

/// <summary>What the features give and take. Each test has players of its own; moving the clock is safe.</summary>
public class RulesTests(DeveloperServer test) : IClassFixture<DeveloperServer>
{
    [Fact]
    public async Task ATimerCanBeSkippedBoughtOffAndStartedAgainWhenItIsOver()
    {
        using var player = await test.GuestAsync();
        var start = new StartTimerRequest { Id = "PlayerBooster_Timer", System = "PlayerBooster", Duration = 150 };
        var timer = new UpdateTimerRequest { Id = start.Id };
        await player.CallAsync<UpdateTimerResponse>(ServerRpcConstants.Timers.START, start);
        // The same timer cannot be started while it runs. Further down the same request succeeds,
        // because the timer has been completed by then.
        await player.RefusedAsync(ServerRpcConstants.Timers.START, start);

        // Two and a half minutes at 2 gold each, rounded up over all of them.
        var bought = await player.CallAsync<CompleteTimerResponse>(ServerRpcConstants.Timers.COMPLETE, timer);
        Assert.Equal(10 - 5, bought.Wallet!["cur-goldcoin"]);
        Assert.True(bought.Timers[start.Id].CompletedAt > 0);
        // Completing a finished timer is answered normally but costs nothing: the gold stays at 5.
        Assert.Equal(5, (await player.CallAsync<CompleteTimerResponse>(ServerRpcConstants.Timers.COMPLETE, timer)).Wallet!["cur-goldcoin"]);

        var again = await player.CallAsync<UpdateTimerResponse>(ServerRpcConstants.Timers.START, start);
        Assert.Equal(150, again.Timers[start.Id].CompleteAt - again.CurrentTime);
        var skipped = await player.CallAsync<UpdateTimerResponse>(ServerRpcConstants.Timers.SKIP, timer);
        // The end moves exactly to the server's current time and not into the past, though it was
        // up to 150 seconds away.
        Assert.Equal(skipped.CurrentTime, skipped.Timers[start.Id].CompleteAt);
        Assert.Empty((await player.CallAsync<UpdateTimerResponse>(ServerRpcConstants.Timers.DISPOSE, timer)).Timers);
    }

    [Fact]
    public async Task ANodeGivesItsResourcesOnceUntilItHasGrownBack()
    {
        using var player = await test.GuestAsync();
        // A full tree holds 9 wood. Going from 3 stages to 2 gives 3, and going on from 2 to 0
        // gives the other two shares, 6. Reporting a stage already reached gives 0.
        Assert.Equal(3, await HitAsync(3, 2));
        Assert.Equal(0, await HitAsync(3, 2));
        Assert.Equal(6, await HitAsync(3, 0));
        Assert.Equal(0, await HitAsync(3, 0));
        test.Server.Clock.Advance(TimeSpan.FromMinutes(10));
        // It grows back at the next sign-in, never behind the back of a running game.
        Assert.Equal(0, await HitAsync(3, 0));
        // A list without the config is a refresh in a running game and still shows the felled
        // tree, although its time is over.
        Assert.Single((await player.CallAsync<ResourceNodeRefreshResponse>(ServerRpcConstants.ResourceNodes.LIST, new ListRequest())).ResourceNodes!);
        // Asking for the config is what marks a sign-in. Only this call clears the grown node, so
        // it has to come before the next hits.
        var signIn = new ListRequest { IncludeConfig = true };
        Assert.Empty((await player.CallAsync<ResourceNodeRefreshResponse>(ServerRpcConstants.ResourceNodes.LIST, signIn)).ResourceNodes!);
        // A stump that has two stages left gives the shares of two, and the last one what cannot be shared.
        Assert.Equal(4, await HitAsync(2, 1));
        // 9 wood over two stages is 4 each with 1 left over, so the last stage gives 4 + 1 = 5.
        Assert.Equal(5, await HitAsync(2, 0));
        var wood = (await player.CallAsync<InventoryRefreshResponse>(ServerRpcConstants.Inventory.LIST, new ListRequest())).Items!["res-wood"];
        // Two full trees of 9 each. This also shows that the hits that gained 0 left the stack
        // alone.
        Assert.Equal(18, wood.Count);

        async Task<int> HitAsync(int initial, int stage)
        {
            var reply = await player.CallAsync<ResourceNodeUpdateResponse>(ServerRpcConstants.ResourceNodes.UPDATE,
                new ResourceNodeBulkUpdateRequest { ResourceNodes = [new("tree", "tree-1", 0, initial, stage)] });
            // Rewards carry their amounts as text, and a hit that gains nothing may leave the wood
            // out, which counts as 0.
            var gained = int.Parse(reply.Reward!.Value.Items.GetValueOrDefault("res-wood", "0"));
            // Even a reply without any gain has to name the stack, so that a client that missed an
            // earlier reply can catch up.
            Assert.Contains("res-wood", reply.Items!.Keys);
            return gained;
        }
    }

    [Fact]
    public async Task ARepeatedReportTellsTheGoodsOfItsLostReplyAndALongOneIsRefused()
    {
        using var player = await test.GuestAsync();
        var report = new ResourceNodeBulkUpdateRequest { ResourceNodes = [new("tree", "tree-1", 0, 3, 2)] };
        await player.CallAsync<ResourceNodeUpdateResponse>(ServerRpcConstants.ResourceNodes.UPDATE, report);
        // The second report earns nothing, yet its reply shows the 3 wood of the first. Items
        // tells what the player has, not what this call added.
        Assert.Equal(3, (await player.CallAsync<ResourceNodeUpdateResponse>(ServerRpcConstants.ResourceNodes.UPDATE, report)).Items!["res-wood"].Count);

        // The same entry 21 times over is refused for its length, even though a single one was
        // accepted above.
        await player.RefusedAsync(ServerRpcConstants.ResourceNodes.UPDATE, report with { ResourceNodes = [.. Enumerable.Repeat(report.ResourceNodes[0], 21)] });
    }

    [Fact]
    public async Task ObjectivesAndChaptersPayOnce()
    {
        using var player = await test.GuestAsync();
        var wood = new ObjectiveUpdateRequest { Collection = "lvl-main-c1", Catalogue = "main", Id = "c1-wood", Progress = 2 };
        var claim = new ObjectiveBulkClaimRequest { Requests = [new() { Collection = "lvl-main-c1", Catalogue = "main", Id = "c1-wood" }] };
        await player.CallAsync<object>(ServerRpcConstants.Objectives.UPDATE, new ObjectiveBulkUpdateRequest { Updates = [wood] });
        // Claiming too early is not an error; it pays nothing. The objective stands at 2 here.
        Assert.Equal(0, await MoneyAsync());
        await player.CallAsync<object>(ServerRpcConstants.Objectives.UPDATE, new ObjectiveBulkUpdateRequest { Updates = [wood] });
        // Progress is added and then capped: 2 + 2 would be 4, but the objective ends at 3.
        Assert.Equal(3,
            (await player.CallAsync<ObjectiveRefreshResponse>(ServerRpcConstants.Objectives.LIST, new ListRequest())).Objectives!["c1-wood"].Progress);
        // MoneyAsync claims each time it reads the wallet. The first claim after completion pays
        // 20, and the second must leave it at 20.
        Assert.Equal(20, await MoneyAsync());
        Assert.Equal(20, await MoneyAsync());

        var first = new ChapterCompleteRequest { Id = "chapter-1" };
        // 20 from the objective and 100 from the chapter. Completing the chapter again gives the
        // same 120.
        Assert.Equal(120, (await player.CallAsync<ChapterCompleteResponse>(ServerRpcConstants.Chapters.COMPLETE, first)).Wallet!["cur-money"]);
        Assert.Equal(120, (await player.CallAsync<ChapterCompleteResponse>(ServerRpcConstants.Chapters.COMPLETE, first)).Wallet!["cur-money"]);

        async Task<long> MoneyAsync() => (await player.CallAsync<ObjectiveClaimResponse>(ServerRpcConstants.Objectives.CLAIM, claim)).Wallet!["cur-money"];
    }

    [Fact]
    public async Task LettersPayOnceAndAreThrownAwayAfterThirtyDays()
    {
        using var player = await TestClient.SignInAsync(test.Server.Address, "reader");
        var ids = (await LettersAsync(player)).Select(n => n.Id).ToArray();
        Assert.Equal(4, ids.Length);
        var claimed = await player.CallAsync<LetterMessagesPayload>(ServerRpcConstants.Mail.CLAIM, new LetterPayload { Ids = ids });
        Assert.All(claimed.Messages, letter => Assert.Equal(1002, letter.Code));
        // Claims the same letters again. The wallet is read only after both claims, so 100 proves
        // that the second added nothing.
        await player.CallAsync<LetterMessagesPayload>(ServerRpcConstants.Mail.CLAIM, new LetterPayload { Ids = ids });
        Assert.Equal(100, (await player.CallAsync<WalletPayload>(BackendRpcConstants.Wallet)).Currencies!["cur-money"]);

        test.Server.Clock.Advance(TimeSpan.FromMinutes(59));
        // After 59 minutes all four letters are still there. At 61 minutes one has gone and three
        // remain, seen through a new sign-in under the same name.
        Assert.Equal(4, (await LettersAsync(player)).Count);
        test.Server.Clock.Advance(TimeSpan.FromMinutes(2));
        using var later = await TestClient.SignInAsync(test.Server.Address, "reader");
        Assert.Equal(3, (await LettersAsync(later)).Count);

        static async Task<List<ServerNotification>> LettersAsync(TestClient client)
        {
            var all = new List<ServerNotification>();
            // An empty cursor asks for the first page and, when it comes back, says there are no
            // more. With a limit of 3, four letters need two pages, so the paging is tested too.
            for (var cursor = ""; ;)
            {
                var page = await client.GetAsync<NotificationListResponse>($"{Routes.Notifications}?limit=3&cursor={cursor}");
                all.AddRange(page.Notifications);
                if ((cursor = page.Cursor) == "") return all;
            }
        }
    }

    [Fact]
    public async Task APurchaseTakesItsPriceAndCountsOnceWhereItShould()
    {
        using var player = await test.GuestAsync();
        await player.CallAsync<PurchaseResponse>(BackendRpcConstants.Purchase, new PurchaseRequest { Id = "offer-money-1" });
        var wallet = (await player.CallAsync<WalletPayload>(BackendRpcConstants.Wallet)).Currencies!;
        // The offer costs all 10 gold a new player has and gives 100 money.
        Assert.Equal((0, 100), (wallet["cur-goldcoin"], wallet["cur-money"]));

        // One offer is paid with a receipt, the other has none. Each gets its own buyer, and
        // sending the identical body again must give 409 instead of a second success.
        foreach (var once in new[] { $$"""{"id":"offer-gold-1","receipt":"{{TestReceipt.Create("offer-gold-1")}}"}""", """{"id":"offer-no-ads"}""" })
        {
            using var buyer = await test.GuestAsync();
            Assert.Equal(200, (int)(await buyer.PostAsync(BackendRpcConstants.Purchase, once)).StatusCode);
            Assert.Equal(409, (int)(await buyer.PostAsync(BackendRpcConstants.Purchase, once)).StatusCode);
        }
    }

    [Fact]
    public async Task APaymentThatBeganInTimeIsRedeemedLateAndTheNextGiftWaitsForADay()
    {
        var player = await TestClient.SignInAsync(test.Server.Address, "payer");
        // The offer cannot be bought before it has been triggered: the same intent gives 400 here
        // and 200 after the trigger.
        Assert.Equal(400, await PostAsync(BackendRpcConstants.PurchaseIntent, Intent("offer-timed")));
        Assert.Equal(200, await PostAsync(ServerRpcConstants.Shop.OFFER_TRIGGER, "[\"offer-timed\"]"));
        Assert.Equal(200, await PostAsync(BackendRpcConstants.PurchaseIntent, Intent("offer-timed")));
        // The intent was made before these 61 minutes, the payment comes after them. It is still
        // redeemed, but only once.
        test.Server.Clock.Advance(TimeSpan.FromMinutes(61));
        // PostAsync captures the variable and not its value, so from here on it posts with the new
        // session.
        player = await TestClient.SignInAsync(test.Server.Address, "payer");
        var payment = $$"""{"id":"offer-timed","receipt":"{{TestReceipt.Create("offer-timed")}}"}""";
        Assert.Equal(200, await PostAsync(BackendRpcConstants.Purchase, payment));
        Assert.Equal(409, await PostAsync(BackendRpcConstants.Purchase, payment));

        // The story's own offer leaves the day's gift alone.
        Assert.Equal(200, await PostAsync(BackendRpcConstants.Purchase, payment.Replace("offer-timed", "offer-gold-1", StringComparison.Ordinal)));
        // Buying offer-gold-1 has used up the day's gift, so the intent for offer-booster is
        // turned down on the same day.
        Assert.Equal(400, await PostAsync(BackendRpcConstants.PurchaseIntent, Intent("offer-booster")));

        static string Intent(string id) => $$"""{"id":"{{id}}","sku":"{{id}}"}""";

        async Task<int> PostAsync(string procedure, string body) => (int)(await player.PostAsync(procedure, body)).StatusCode;
    }

    [Fact]
    public async Task EnergyRefillsByItselfAndNotBeyondItsMaximum()
    {
        using var player = await test.GuestAsync();
        Assert.Equal(20, await FuelAsync(BackendRpcConstants.SpendEnergy, new SpendEnergyRequest { Energies = new() { ["en-fuel"] = 10 } }));
        // Six seconds are too short for a refill: 20 less 10 gives exactly 10 below.
        test.Server.Clock.Advance(TimeSpan.FromSeconds(6));
        Assert.Equal(10, await FuelAsync(BackendRpcConstants.SpendEnergy, new SpendEnergyRequest { Energies = new() { ["en-fuel"] = 10 } }));
        test.Server.Clock.Advance(TimeSpan.FromSeconds(6));
        // Twelve seconds after the first spending one unit is back. Spending again halfway must
        // not restart the wait, or this would still be 10.
        Assert.Equal(11, await FuelAsync(BackendRpcConstants.ListEnergies));
        test.Server.Clock.Advance(TimeSpan.FromMinutes(50));
        // Fifty minutes would refill far more than the 19 missing units, so 30 is the cap.
        Assert.Equal(30, await FuelAsync(BackendRpcConstants.ListEnergies));

        async Task<int> FuelAsync(string procedure, object? body = null) =>
            (await player.CallAsync<EnergiesResponse>(procedure, body)).Energies["en-fuel"].Current;
    }

    [Fact]
    public async Task EveryPieceOfEquipmentIsRolledForItself()
    {
        using var player = await test.GuestAsync();
        await player.CallAsync<object>(BackendRpcConstants.GrantItems, new GrantItemsRequest { Items = new() { ["eq-guard-torso"] = 200 } });
        var vests = (await player.CallAsync<InventoryRefreshResponse>(ServerRpcConstants.Inventory.LIST, new ListRequest())).Items!.Values
            .Where(i => i.Id == "eq-guard-torso").ToList();
        // Equipment does not stack: 200 pieces are 200 entries, each with an instance id of its
        // own.
        Assert.Equal(200, vests.Select(v => v.InstanceId).Distinct().Count());
        var common = vests.Where(v => v.StringProperties["rarity"] == "common").ToList();
        // The range is wide because rarity is random. One roll for the whole grant would give 0 or
        // 200 common vests, and both lie outside it.
        Assert.InRange(common.Count, 100, 180);
        // Power and the max-hp stat are the same for all common vests, whatever was rolled. The
        // roll shows in Attributes, where max-hp may be anything from 5 to 10.
        Assert.All(common, vest => Assert.Equal((12, 27), (vest.Power, vest.Stats["max-hp"])));
        Assert.All(vests, vest => Assert.InRange(vest.NumericProperties["stars"], 1, 3));
        Assert.All(common, vest => Assert.InRange(vest.Attributes["max-hp"], 5, 10));
    }
}
