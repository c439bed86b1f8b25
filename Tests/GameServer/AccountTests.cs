/*
 * Checks how players sign in, stay signed in, link and unlink accounts and are shut out, by HTTP
 * calls to a running server. The tests share one server through the class fixture, so each uses
 * device names of its own to get players of its own. Two of them restart that server to see what
 * it keeps. PostAsync and RefreshAsync give back the bare status, which is what most checks
 * compare.
 */
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Json;
using System.Threading.Tasks;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory.Payloads.Responses;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Constants;
using static Tarnwick.Server.Backend.BackendRpcConstants;

namespace GameServer.Tests;

public class AccountTests(TestServer test) : IClassFixture<TestServer>
{
    [Fact]
    public async Task AGuestStartsWithTheFirstThingsAndFindsThemAgainAfterARestartAndALogOut()
    {
        using var first = await TestClient.SignInAsync(test.Server.Address, "my-device");
        var items = await first.CallAsync<InventoryRefreshResponse>(ServerRpcConstants.Inventory.LIST, new ListRequest { IncludeConfig = true });
        // The items come in a dictionary keyed by instance, so their ids are sorted before they
        // are compared.
        Assert.Equal(["to-crowbar", "to-tool", "veh-ventura"], items.Items!.Values.Select(i => i.Id).Order());
        Assert.Equal(10, (await first.CallAsync<WalletPayload>(Wallet)).Currencies!["cur-goldcoin"]);

        await test.RestartAsync();
        // Takes over the session from before the restart without signing in again, so the server
        // must still accept the old token.
        using var second = new TestClient(test.Server.Address, first.Session);
        var kept = await second.CallAsync<InventoryRefreshResponse>(ServerRpcConstants.Inventory.LIST, new ListRequest());
        // The keys are instance ids. Equal keys mean the very same items and not a second set of
        // first things.
        Assert.Equal(items.Items.Keys.Order(), kept.Items!.Keys.Order());

        var goodbye = await second.SendAsync(HttpMethod.Post, Routes.Logout, $$"""{"refresh_token":"{{first.Session.RefreshToken}}"}""");
        Assert.True(goodbye.IsSuccessStatusCode);
        // Logging out ends the session token as well as the refresh token, though only the latter
        // was sent.
        Assert.Equal(401, (int)(await second.PostAsync(Wallet)).StatusCode);
        Assert.Equal(401, await RefreshAsync(second, first.Session.RefreshToken));

        // The device is still known after the log out, so it leads back to the same player and the
        // same items.
        using var third = await TestClient.SignInAsync(test.Server.Address, "my-device");
        Assert.Equal(first.PlayerId, third.PlayerId);
        Assert.Equal(items.Items.Keys.Order(),
            (await third.CallAsync<InventoryRefreshResponse>(ServerRpcConstants.Inventory.LIST, new ListRequest())).Items!.Keys.Order());
    }

    [Fact]
    public async Task APlatformAccountTakesOverFromTheDeviceAndBelongsToOnePlayer()
    {
        using var guest = await TestClient.SignInAsync(test.Server.Address, "linking-device");
        using var other = await test.GuestAsync();

        Assert.Equal(200, await PostAsync(guest, Routes.Link, """{"code":"player-one"}"""));
        // The account already belongs to the first guest, so the second gets a conflict and does
        // not take it over.
        Assert.Equal(409, await PostAsync(other, Routes.Link, """{"code":"player-one"}"""));

        var account = await guest.GetAsync<AccountResponse>(Routes.Account);
        // The test server takes the code itself as the account's id, so the code that was sent can
        // be compared directly.
        Assert.Equal("player-one", account.User.GoogleId);
        // The device may go because the platform account remains as a way in. Removing that one
        // too would leave the player with none, so the next call is refused.
        Assert.Equal(200, await PostAsync(guest, Routes.Unlink, $$"""{"device_id":"{{account.Devices.Single().Id}}"}"""));
        Assert.Equal(400, await PostAsync(guest, Routes.Unlink, """{"code":"player-one"}"""));

        // The unlinked device is unknown again and gets a new player.
        using var newGuest = await TestClient.SignInAsync(test.Server.Address, "linking-device");
        Assert.NotEqual(guest.PlayerId, newGuest.PlayerId);
        var back = await guest.SendAsync(HttpMethod.Post, Routes.SignInPlatform, """{"code":"player-one","create":true}""");
        var session = await back.Content.ReadFromJsonAsync<SessionResponse>(WireJson.Options);
        // The player's id is read out of the new session token. It must be the old guest's,
        // although the sign-in allowed a new player to be created.
        Assert.True(SessionToken.TryRead(session.Token, out var token));
        Assert.Equal(guest.PlayerId, token.UserId);
    }

    [Fact]
    public async Task ABannedPlayerIsOutAndMeets403AtEveryDoor()
    {
        using var client = await TestClient.SignInAsync(test.Server.Address, "bad-device");
        await test.Server.BanAsync(client.PlayerId);

        // The token handed out before the ban stops working at once. Refreshing and signing in
        // answer 403, and asking to create a player does not get round the ban.
        Assert.Equal(401, (int)(await client.PostAsync(Wallet)).StatusCode);
        Assert.Equal(403, await RefreshAsync(client, client.Session.RefreshToken));
        Assert.Equal(403, await PostAsync(client, Routes.SignInDevice, """{"id":"bad-device","create":true}"""));
    }

    [Fact]
    public async Task TheStateFolderHoldsNoCredentialInClear()
    {
        // A long and unusual device id, so that finding it in a file cannot be chance.
        using var client = await TestClient.SignInAsync(test.Server.Address, "a-device-id-nobody-may-read");
        await client.CallAsync<WalletPayload>(Wallet);
        // The server carries its state over a restart, so the folder holds this player's data when
        // it is searched.
        await test.RestartAsync();
        foreach (var file in Directory.GetFiles(test.Folder))
        {
            // Latin1 turns every byte into one character and never fails, so files that are not
            // text can be searched too.
            var text = System.Text.Encoding.Latin1.GetString(await File.ReadAllBytesAsync(file));
            Assert.DoesNotContain("a-device-id-nobody-may-read", text);
            Assert.DoesNotContain(client.Session.RefreshToken, text);
        }
    }

    private static async Task<int> PostAsync(TestClient client, string path, string body) =>
        (int)(await client.SendAsync(HttpMethod.Post, path, body)).StatusCode;

    private static Task<int> RefreshAsync(TestClient client, string token) => PostAsync(client, Routes.Refresh, $$"""{"refresh_token":"{{token}}"}""");
}
