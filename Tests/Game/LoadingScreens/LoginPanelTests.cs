/*
 * Drives the sign-in panel against a local server that can be stopped, restarted or answered for
 * by a relay. The constructor starts the game and waits for the play button, so each test begins
 * on the ready panel. Tests that set a server's state by hand call HoldServerList first, since a
 * later reply would overwrite it. The others cover signing in and out, failed sign-ins, choosing a
 * server and losing the connection.
 */
using Engine;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Transport;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Tests.LoadingScreens;

public sealed class LoginPanelTests : PlayTest
{
    public LoginPanelTests() : base(start: false)
    {
        Start(Server.Address);
        WaitFor("Login/Play");
    }

    private static ServerStatusService Status => Get<ServerStatusService>();

    [Fact]
    public void OnePressLeadsInAndThePauseLeadsOutAgain()
    {
        Press("Login/Play");
        WaitForStreet();
        // The server list is refreshed only while the panel is in use: off in the street, on again
        // after the sign-out below.
        Assert.False(Status.Refresh);
        Press("Gameplay/Pause");
        Press("AccountTab");
        Press("SignOut");
        PressText("Sign Out");
        WaitFor("Login/Play");
        Assert.Equal(("", null, true), (Text("Words/Status"), Shown("Progress/Bar"), Status.Refresh));
        Press("Login/Play");
        WaitForStreet();
        // The first session was left from the pause page, and the second must still run at normal
        // speed.
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void ALostServerIsShownWithinSecondsAndRefusesTheSignOut()
    {
        Press("Login/Play");
        WaitForStreet();
        // The socket must be up before the server stops, or the test would not see a connection
        // being lost.
        RunUntil(() => Get<GameServerSocket>().IsConnected, "the socket");
        // The slow way to notice it.
        Get<ServerProbe>().Ask = null;
        Wait(Server.Stop());
        WaitFor("Sign/Icon");
        Press("Gameplay/Pause");
        Press("AccountTab");
        Press("SignOut");
        PressText("Sign Out");
        // A refused sign-out leaves the player signed in on the same page, which is why the same
        // two presses work once the server is back.
        RunUntil(() => Text("InfoPopup/Text") == "No Internet", "the refusal");

        Wait(Server.Start());
        RunUntil(() => Shown("Sign/Icon") is null, "the sign to go");
        Press("SignOut");
        PressText("Sign Out");
        WaitFor("Login/Play");
        Assert.NotEmpty(TakeErrors());
    }

    /// <summary>
    /// Only a server that is up and not under maintenance makes the play button pulse. Maintenance
    /// hides the pulse but keeps the platform button; status 0 takes away both.
    /// </summary>
    [Theory]
    [InlineData(1, false, true)]
    [InlineData(1, true, false)]
    [InlineData(0, false, false)]
    public void ThePanelShowsHowTheServerIs(int status, bool maintenance, bool pulses)
    {
        HoldServerList();
        // The message is set in all three cases, so the last assertion also proves that it stays
        // hidden without maintenance.
        Status.ActiveServer = Status.ActiveServer with { Id = "other", Name = "Other", Status = status,
            Maintenance = maintenance, MaintenanceMessage = "Soon" };
        Frames(1);
        Assert.Equal("Other", Text("Server/Body/Name"));
        Assert.Equal(pulses, Shown("Login/Play")!.Get<Button>()!.PulseEnabled);
        Assert.Equal(status > 0, Shown("Platform") is not null);
        Assert.Equal(maintenance ? "Soon" : null, Text("Maintenance/Text"));
    }

    [Fact]
    public void AFailedSignInSaysSoAndBringsThePanelBack()
    {
        Wait(Server.Stop());
        Press("Login/Play");
        RunUntil(() => Text("Notice/Text") == "Authentication Failed", "the message");
        Assert.Equal((LoginState.Ready, ""), (Login.State, Text("Words/Status")));

        // Here the refusal comes from the status already known on the panel, so the notice is
        // checked right after the press, without waiting for a reply.
        Status.ActiveServer = Status.ActiveServer with { Status = 0 };
        Press("Login/Play");
        Assert.Equal("Server Offline", Text("Notice/Text"));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void WithoutPlatformAccountsTheirButtonIsHidden()
    {
        GameRun.PlatformAccounts.Supported = false;
        HoldServerList();
        Assert.Null(Shown("Platform"));
    }

    [Fact]
    public void AFullDiskIsNotCalledAFailedAuthentication()
    {
        // Only the device sign-in gets the storage error; other requests reach the real server, so
        // the panel otherwise behaves as usual.
        Relay.Rule = request => request.Path == Routes.SignInDevice
            ? Relay.Answer(500, $$"""{"code":{{ErrorResponse.StorageFailed}},"message":"The disk is full."}""")
            : Relay.Pass(request);
        Press("Login/Play");
        RunUntil(() => Text("Window/Content/Text") == "The disk is full." && Login.State == LoginState.Ready, "the advice");
        // The wait gives a late notice time to appear, since the advice must be the only message.
        Seconds(0.5f);
        Assert.Null(Shown("Notice"));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void AServerIsChosenFromTheList()
    {
        // The saved game is set before the restart, after which the list is expected to grow to
        // two servers.
        Server.SavedGame = "chapter 2";
        RestartServer();
        RunUntil(() => Status.Servers.Count == 2, "the developers' second server");
        HoldServerList();
        var first = Status.ActiveServer.Name;
        Press("Login/Server");
        var rows = Shown("List/View/Content")!.GetAllInChildren<Tarnwick.LoadingScreens.ServerListing>();
        var other = Assert.Single(rows, row => !row.Selected);
        // The row is renamed so that the path "Other" finds it, whatever its server is called.
        other.Object.Name = "Other";
        Press("Other");
        RunUntil(() => Shown("Servers") is null, "the list to close");
        Assert.NotEqual(first, other.Server.Name);
        Assert.Equal(other.Server.Name, Text("Server/Body/Name"));

        Press("Login/Server");
        Assert.Equal("Selected", Text("Other/Body/State"));
        // The chosen server now counts as down: its row loses the "Selected" mark and can no
        // longer be pressed.
        other.Server = other.Server with { Id = "down", Status = 0, Maintenance = false };
        Assert.Equal((null, false), (Text("Other/Body/State"), other.Get<Button>()!.Interactable));
    }

    [Fact]
    public void ALostConnectionShowsASignAtOnceAndAPanelAfterHalfAMinute()
    {
        var probe = Get<ForceNetworkProbe>();
        probe.Online = false;
        Assert.NotNull(Shown("Sign/Icon"));
        // The panel is due after thirty seconds without a break. The first 29 are cancelled by the
        // short return, the next 29 are still too few although 58 have passed in all, and two more
        // make 31.
        Seconds(29);
        // Back for a moment only: the sign stays, and the wait starts anew.
        probe.Online = true;
        probe.Online = false;
        Seconds(29);
        Assert.Equal((true, false), (Shown("Sign/Icon") is not null, Shown("NetworkConnection/Panel") is not null));
        Seconds(2);
        Assert.NotNull(Shown("NetworkConnection/Panel"));
        probe.Online = true;
        Seconds(0.5f);
        Assert.Equal((null, null), (Shown("Sign/Icon"), Shown("NetworkConnection/Panel")));
    }

    /// <summary>No reply is on its way that could undo what the test says of a server.</summary>
    private static void HoldServerList()
    {
        // The handler stays attached, so a fetch that ends later switches the refresh off again.
        // Waiting for the flag to fall means that a reply has already come in.
        Status.OnFetched += () => Status.Refresh = false;
        RunUntil(() => !Status.Refresh, "the server list");
    }
}
