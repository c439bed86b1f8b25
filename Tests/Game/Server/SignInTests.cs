/*
 * Takes the whole game from the directory of servers into a session and out again. Launch restarts
 * the engine and the game, RestartServer does the same for the server, and the tests compare user
 * ids and belongings from before and after. They change the directory's replies through
 * Relay.Rule, pick a server through Status.ActiveServer before signing in, and follow the outcome
 * in Login.State, Notice and Playing.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Core.Login;
using Tarnwick.Core.Registries;
using Tarnwick.Core.Server;
using Tarnwick.Server.Account;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Transport;

namespace Tarnwick.Tests.Server;

/// <summary>From the directory of servers into a session, and out of it again.</summary>
public sealed class SignInTests() : PlayTest(start: false)
{
    /// <summary>
    /// Looked up on each use, so that after a restart it is the service of the game now running.
    /// </summary>
    private static ServerStatusService Status => Container("Root")!.Get<ServerStatusService>();

    [Fact]
    public void AGuestKeepsAccountAndBelongingsOverRestartsAndASignOut()
    {
        Launch();
        SignIn();
        var session = Container("Session")!;
        Assert.Equal(["to-crowbar", "to-tool", "veh-ventura"], session.Get<InventorySystem>().Items!.Values.Select(item => item.Id).Order());
        Wait(session.Get<BackendEconomySystem>().PurchaseAsync("offer-money-1", null, default));
        // The money is written out as 100 and not read, so the comparison also proves that the
        // purchase has reached the wallet.
        var mine = (Belongings().Things, Money: 100L);

        GameRun.RestartEngine();
        RestartServer();
        Launch();
        RunUntil(() => Playing, "the stored session to be taken up");
        Assert.Equal(mine, Belongings());

        Wait(Login.LogOutAsync(default));
        // With no stored session left, the sign-in that follows has to find the same account by
        // the device.
        Assert.False(Container("Root")!.Get<AuthManager>().Restorable);
        SignIn();
        Assert.Equal(mine, Belongings());
    }

    [Fact]
    public void NeitherTheDiskNorTheDirectoryGetsToSeeWhatOpensTheAccount()
    {
        Launch();
        SignIn();
        var auth = Container("Root")!.Get<AuthManager>();
        // Everything the game has written to its preferences, and the path of each request the
        // relay has seen, in one text.
        var shown = File.ReadAllText(Path.Combine(App.DataFolder, "preferences.json")) + string.Concat(Relay.Seen.Select(request => request.Path));
        // These two checks prove that the text really holds both sources. On an empty text the
        // search for secrets would pass without meaning anything.
        Assert.Contains("gameserver.deviceId", shown);
        Assert.Contains("/status?id=", shown);
        foreach (var secret in new[] { Status.DeviceId, auth.AuthToken, auth.RefreshToken }) Assert.DoesNotContain(secret, shown);
    }

    /// <summary>
    /// Plain http is kept for the loopback names and becomes https for other hosts. The last case
    /// only begins like a loopback address and must not count as one.
    /// </summary>
    [Theory]
    [InlineData("127.0.0.1", "http://127.0.0.1:80"), InlineData("localhost", "http://localhost:80")]
    [InlineData("status.example", "https://status.example:80"), InlineData("127.0.0.1.example", "https://127.0.0.1.example:80")]
    public void OnlyThisMachineIsAskedInClear(string host, string url) => Assert.Equal(url, ServerConfigRecord.SafeUrl("http", host, 80));

    /// <summary>
    /// Each row spoils the directory's reply in one way: an error status, no default entry, a
    /// version that can't be read, and a required version above the game's own. Only the last one
    /// asks for an update.
    /// </summary>
    [Theory]
    [InlineData(503, "", "", "Servers not available")]
    [InlineData(200, "\"default\"", "\"other\"", "Servers not available")]
    [InlineData(200, "0.1.0", "soon", "Servers not available")]
    [InlineData(200, "0.1.0", "999.0", "Game Update Required")]
    public void AStartThatCannotGoOnSaysWhyAndGoesOnWhenItCan(int status, string text, string changed, string notice)
    {
        // Replace throws on an empty search text, so the row without one gets an empty body and is
        // not forwarded at all.
        Relay.Rule = async request => new Relay.Reply(status, text == "" ? "" : (await request.Forward()).Body.Replace(text, changed));
        Launch();
        RunUntil(() => Notice == notice, "the notice");
        Assert.Equal(LoginState.None, Login.State);

        // There is no new launch here: the game has to ask again by itself, go on to the sign-in
        // and take its notice down.
        Relay.Rule = Relay.Pass;
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Assert.Null(Notice);
        Assert.Equal(["local"], Status.Servers.Keys);
        TakeErrors();
    }

    [Fact]
    public void AnOutdatedGameGetsIntoNoServerThatWasChosenLater()
    {
        Launch();
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        // The copy keeps the address of a working server, so the refusal can only come from the
        // required version.
        Status.ActiveServer = Status.ActiveServer with { Id = "other", HardVersion = "999.0" };
        Assert.Throws<InvalidOperationException>(() => Wait(Login.LogInAsGuestAsync(default)));
        Assert.Equal((LoginState.Ready, "Game Update Required"), (Login.State, Notice));
        Assert.Null(Container("Root")!.Get<AuthManager>().Session);
    }

    /// <summary>
    /// With 2 hours the stored session has run out by the next start, with 0 it is still good. Both
    /// must lead to the same town.
    /// </summary>
    [Theory]
    [InlineData(0), InlineData(2)]
    public void WhoeverHasTriedTheTestServerIsBackInHisOwnTownAtTheNextStart(int hours)
    {
        Launch();
        SignIn();
        var mine = Container("Game")!.Get<UserRepository>().User.Id;
        Wait(Login.LogOutAsync(default));
        Server.SavedGame = "chapter 2";
        RestartServer();
        // The game isn't launched again after the server's restart, so the new entry has to reach
        // the list while it is running.
        RunUntil(() => Status.Servers.ContainsKey("test"));
        Status.ActiveServer = Status.Servers["test"];
        SignIn();
        var other = Container("Game")!.Get<UserRepository>().User.Id;

        GameRun.RestartEngine();
        Server.SavedGame = "";
        RestartServer();
        SkipTime(TimeSpan.FromHours(hours));
        Launch();
        RunUntil(() => Playing);
        // The first user is expected although the test server was the last one chosen.
        Assert.Equal(mine, Container("Game")!.Get<UserRepository>().User.Id);

        // What he has built there isn't lost either.
        Wait(Login.LogOutAsync(default));
        Status.ActiveServer = Status.Servers.Values.Single(server => server.Name == "Test");
        SignIn();
        // A second start, now from inside the test server's session, shows that this town too is
        // taken up again from what is stored.
        Launch();
        RunUntil(() => Playing);
        Assert.Equal(other, Container("Game")!.Get<UserRepository>().User.Id);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void WhoeverHasOnlyPlayedOnTheTestServerStaysThere(bool remembered)
    {
        Server.SavedGame = "chapter 2";
        RestartServer();
        Launch();
        RunUntil(() => Status.Servers.ContainsKey("test"));
        Status.ActiveServer = Status.Servers["test"];
        SignIn();
        var mine = Container("Game")!.Get<UserRepository>().User.Id;

        GameRun.RestartEngine();
        // Takes away the stored choice of server before Launch can read it, so the game has to
        // reach the same account without it.
        if (!remembered) Preferences.Delete(RegistryConstants.ACTIVE_SERVER_ID);
        Server.SavedGame = "";
        RestartServer();
        Launch();
        RunUntil(() => Playing);
        Assert.Equal(mine, Container("Game")!.Get<UserRepository>().User.Id);
    }

    [Fact]
    public void OnlyASignOutThatTheServerNeverHeardOfLeavesThePlayerInTheGame()
    {
        Launch();
        SignIn();
        Wait(Server.Stop());
        // The server can't be told, so the sign-out must fail as a whole and leave the session
        // running.
        Assert.ThrowsAny<Exception>(() => Wait(Login.LogOutAsync(default)));
        Assert.True(Login.State == LoginState.Successful && Playing);

        Wait(Server.Start());
        using var impatient = new CancellationTokenSource();
        // Cancels the token in the middle of the sign-out, as soon as OnLogout is raised. From
        // there on it must be carried through to the end in spite of the cancellation.
        Container("Root")!.Get<AuthManager>().OnLogout += impatient.Cancel;
        Wait(Login.LogOutAsync(impatient.Token));
        Assert.Equal(LoginState.Ready, Login.State);
        Assert.Null(Container("Session"));
        TakeErrors();
    }

    [Fact]
    public void ABannedPlayerIsPutOutAndToldSoAtTheNextStart()
    {
        Launch();
        SignIn();
        // The ban is to hit a player whose socket is open, and the session must then end without
        // any action in the game.
        RunUntil(() => Container("Session")!.Get<GameServerSocket>().IsConnected, "the socket");
        Wait(Server.Running.BanAsync(Container("Game")!.Get<UserRepository>().User.Id));
        RunUntil(() => Login.State == LoginState.Ready, "the end of the session");

        Launch();
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        // Gives the notice time to appear, and shows that it is still there after the sign-in has
        // come up.
        Frames(60);
        Assert.Equal("Account Banned", Notice);
        TakeErrors();
    }

    [Fact]
    public void ASessionThatWasEndedElsewhereLeadsBackToTheSignIn()
    {
        Launch();
        SignIn();
        var auth = Container("Root")!.Get<AuthManager>();
        // Ends the session through the client alone, past Login, so the game has to find out by
        // itself that it is over.
        Wait(auth.Client!.Logout(auth.Session!, default));
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Assert.Null(Container("Session"));
        SignIn();
        TakeErrors();
    }

    [Fact]
    public void PlayingOnAnotherDeviceSignsThisOneOut()
    {
        Launch();
        SignIn();
        var auth = Container("Root")!.Get<AuthManager>();
        RunUntil(() => Container("Session")!.Get<GameServerSocket>().IsConnected, "the socket");
        // Links the tablet to this account first; otherwise its sign-in would not lead to the same
        // user.
        Wait(auth.Client!.LinkDevice(auth.Session!, "tablet", default));
        using var tablet = new GameServerClient("http", Server.Address.Host, Server.Address.Port, "local");
        var there = Wait(tablet.AuthenticateDevice("tablet", new Dictionary<string, string> { ["device_id"] = "tablet" }, default));
        // This second socket for the same user is what puts the first device out.
        Wait(new GameServerSocket(tablet).ConnectAsync(there, true, 60, "en", default));

        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        // The next start must not take the old session up again, while the tablet's own session
        // goes on working.
        Assert.False(auth.Restorable);
        Assert.Equal(there.UserId, Wait(tablet.GetAccount(there, default)).User.Id);
        TakeErrors();
    }

    /// <summary>
    /// Needs an open session and a wallet that holds cur-money. The item keys are sorted, because
    /// the order of a dictionary is not fixed and would make equal belongings differ.
    /// </summary>
    private static (string Things, long Money) Belongings() => (
        string.Join(" ", [Container("Game")!.Get<UserRepository>().User.Id, .. Container("Session")!.Get<InventorySystem>().Items!.Keys.Order()]),
        Container("Session")!.Get<EconomySystem>().Wallet!["cur-money"]);

    /// <summary>Starts the program anew, with what it has stored.</summary>
    private void Launch()
    {
        // Tests that also restart the server call this beforehand as well, so that the old game
        // has ended before its server goes away.
        GameRun.RestartEngine();
        Start(Server.Address);
    }
}
