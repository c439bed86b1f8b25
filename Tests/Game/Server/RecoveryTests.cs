/*
 * Runs the whole game while its server is killed, stopped or not yet started, and while sessions
 * end early. The tests that kill the server first stop the one of the base class, then
 * StartProcess runs a separate process on the same port and state folder, so the address stays
 * valid and stored progress outlives each kill. After a restart they wait for Recovered and then
 * compare the player's goods with exact sums, which shows both losses and double payments.
 */
using System;
using System.Threading.Tasks;
using Engine;
using GameServer.Tests;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Core.Scenes;
using Tarnwick.Economy;
using Tarnwick.Pawns.Combat;
using Tarnwick.ResourceNodes;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Core.Batching;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Constants;
using Tarnwick.Worlds;
using Utility.Exceptions;

namespace Tarnwick.Tests.Server;

/// <summary>The running game and a server that goes away.</summary>
public sealed class RecoveryTests() : PlayTest(start: false)
{
    /// <summary>
    /// Stays null in tests that don't call StartProcess.
    /// </summary>
    private ServerProcess? _process;

    /// <summary>
    /// Looked up anew on each use, so it may be read only while a session exists.
    /// </summary>
    private static Container Session => Container("Session")!;

    /// <summary>
    /// The monitor, the satellite and the socket must all be back; any one of them can lag behind
    /// the others.
    /// </summary>
    private static bool Recovered =>
        Container("Root")!.Get<NetworkMonitor>().Online && Session.Get<Satellite>().Available && Session.Get<GameServerSocket>().IsConnected;

    public override void Dispose()
    {
        _process?.Dispose();
        // Losing a server logs errors, so they are taken before the base class winds up.
        TakeErrors();
        base.Dispose();
    }

    [Fact]
    public void AServerKilledInTheMiddleOfCallsLosesNothingAndTheGameIsBackWithinSeconds()
    {
        // The port and the state folder must be free before the separate process takes them over.
        Wait(Server.Stop());
        StartProcess();
        Start(Server.Address);
        SignIn();
        var batcher = Session.Get<RequestBatchingFactory>().CreatePerKey<PickupNodeCollectRequest, PickupNodeCollectResponse>(
            ServerRpcConstants.PickupNodes.COLLECT, 0, (_, _) => { }, false, null);
        // sent counts the calls to Collect and paid the accepted ones. Each answer starts the next
        // call while collecting is true, so the eight calls below keep eight requests going.
        var (sent, paid, collecting) = (0, 0, true);
        // These coins come back, so one that is told twice would be paid twice.
        void Collect() => batcher.Add($"{++sent}", new PickupNodeCollectRequest { Nodes = [new() { Id = "coins", InstanceId = $"{sent}" }] }, accepted =>
        {
            if (accepted) paid++;
            if (collecting) Collect();
        });

        for (var round = 0; round < 3; round++)
        {
            collecting = true;
            for (var i = 0; i < 8; i++) Collect();
            // Counted from what is already paid, so that 40 more coins must arrive in this round
            // and the kill hits a running stream.
            var goal = paid + 40;
            RunUntil(() => paid >= goal, "coins");
            Frames(1);
            _process!.Kill();
            // Lets the eight chains end with their open answers. The one further Collect is made
            // when the server is already gone.
            collecting = false;
            Collect();
            RunUntil(() => !Session.Get<Satellite>().Connected && !Session.Get<GameServerSocket>().IsConnected, "the game to notice");

            StartProcess();
            RunUntil(() => Recovered && paid == sent, within: 15);
            // Each coin pays 10, so 50 sent must give exactly 500. A lost coin would leave less,
            // and one paid twice would leave more.
            Assert.Equal(10 * sent,
                Wait(Session.Get<RpcService>().SendRequest<WalletPayload>(BackendRpcConstants.Wallet, default)).Currencies!["cur-money"]);
        }
        Assert.True(Playing);
    }

    [Fact]
    public void AServerKilledInTheMiddleOfTheHitsPaysForEachTreeOnce()
    {
        Wait(Server.Stop());
        StartProcess();
        Start(Server.Address);
        SignIn();
        WaitForStreet();
        var trees = FindAll<ResourceNode>().FindAll(node => node.Record.Id == "ResourceNode_tree");

        // The kill comes before the report has left, while it is on its way, and after its reply.
        for (var frames = 0; frames < 3; frames++)
        {
            // A fresh tree for each round. The first hit of 40 comes zero, one or two frames
            // before the kill and the second of 60 after it, so the damage of one tree is split
            // over the outage.
            var tree = trees[frames];
            tree.Damage(new DamageContext(PlayerPawn, 40));
            Frames(frames);
            _process!.Kill();
            tree.Damage(new DamageContext(PlayerPawn, 60));
            RunUntil(() => !Session.Get<GameServerSocket>().IsConnected, "the game to notice");
            StartProcess();
            RunUntil(() => Recovered && Wood() >= 9 * (frames + 1), "the wood", within: 40);
            // Gives a second payment for the same tree time to show up before the next round.
            Seconds(1);
        }
        // After the restart the game has to show what was stored: three trees at 9 wood each make
        // 27, and those three trees stay gone.
        RestartGame();
        Assert.Equal((27, trees.Count - 3), (Wood(), FindAll<ResourceNode>().FindAll(node => node.Record.Id == "ResourceNode_tree").Count));

        static long Wood() => Get<Inventory>().Entity.Find("res-wood")?.Count ?? 0;
    }

    [Fact]
    public void AGameThatStartsBeforeItsServerSaysSoAndWaitsForIt()
    {
        Wait(Server.Stop());
        Start(Server.Address);
        RunUntil(() => Notice == "Servers not available", "the notice");
        Wait(Server.Start());
        SignIn();
        Assert.Null(Notice);
    }

    [Fact]
    public void ASocketThatFailsFromTheFirstTryIsTriedUntilItOpens()
    {
        Start(Server.Address);
        // Blocks the handler until the server is down, so the socket finds nobody on its first
        // try. Task.Run keeps the continuations of Stop off the thread that is blocked here.
        Login.OnSessionLoad += () => Task.Run(Server.Stop).Wait();
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Wait(Login.LogInAsGuestAsync(default));
        RunUntil(() => !Container("Root")!.Get<NetworkMonitor>().Online, "the game to give the server up");
        Assert.False(Session.Get<GameServerSocket>().IsConnected);

        Wait(Server.Start());
        RunUntil(() => Session.Get<GameServerSocket>().IsConnected, "the socket");
    }

    [Fact]
    public void ASessionThatEndsOfflineLeavesTheNextOneOnline()
    {
        Start(Server.Address);
        SignIn();
        Wait(Server.Stop());
        // The failed call takes the ForceNetworkProbe offline, while the ServerProbe has to notice
        // the loss by itself.
        Assert.Throws<RpcException>(() => Wait(Session.Get<TimerSystem>().RefreshAsync(default)));
        RunUntil(() => !Container("Root")!.Get<ServerProbe>().Online, "every probe to be offline");
        Assert.False(Container("Root")!.Get<ForceNetworkProbe>().Online);

        Wait(Login.TerminateSessionAsync(default));
        // The server is still stopped, so it is the end of the session and not a new answer that
        // brings the monitor back online.
        Assert.True(Container("Root")!.Get<NetworkMonitor>().Online);
    }

    [Fact]
    public void ASessionThatEndsWhileItLoadsIsNoFailure()
    {
        Start(Server.Address);
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        // The other scenes of the game, the map among them, are still loading when the first one has come.
        Container("Root")!.Get<SceneManager>().OnLoaded += _ =>
        {
            if (Login.State == LoginState.Successful && FindAll<WorldManager>().Count > 0) Login.TerminateSessionAsync(default).Forget();
        };
        Login.LogInAsGuestAsync(default).Forget();
        // Terminated has to be seen first. The state may still be Ready from before the login, and
        // waiting for Ready alone could pass too early.
        RunUntil(() => Login.State == LoginState.Terminated, "the end");
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        // Scenes still loading get a second to finish, in case one of them reports a failure late.
        Seconds(1);
        Assert.DoesNotContain(Texts(), text => text.Contains("could not be loaded", StringComparison.Ordinal));
        Assert.Empty(TakeErrors());
    }

    /// <summary>The game stands still meanwhile: how long a program takes to start is not its doing.</summary>
    private void StartProcess()
    {
        // The old process must let go of port and state folder before the next one starts. Result
        // blocks the test's thread, so no frame runs meanwhile, and Task.Run keeps the start from
        // waiting for that thread.
        _process?.Dispose();
        _process = Task.Run(() => ServerProcess.StartAsync(Server.Settings.StateFolder, Server.Address.Port)).Result;
    }
}
