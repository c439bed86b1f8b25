/*
 * Checks which messages from the server reach a player in the game, and when. The constructor
 * signs in and waits for the socket, so that announcements can arrive. Announce sends one and
 * returns when it is there, after which the tests move the clock themselves.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Server;
using Tarnwick.Levels;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace Tarnwick.Tests.Server;

/// <summary>What the server has to tell a player who is in the game.</summary>
public sealed class NoticeTests : PlayTest
{
    public NoticeTests()
    {
        SignIn();
        RunUntil(() => Container("Session")!.Get<GameServerSocket>().IsConnected, "the socket");
    }

    private static SceneObject Countdown => Scenes.All.Single(scene => scene.Name == "Game").Roots
        .Select(root => root.Get<ServerRestartService>()).OfType<ServerRestartService>().Single().Transform.Find("RestartCountdown")!.Object;

    [Theory, InlineData(30), InlineData(-5)]
    public void ARestartIsCountedDownAndThenTold(int seconds)
    {
        Announce(seconds);
        // A second announcement with a later time must not move the first. With 30 seconds the
        // countdown is still up after 29 and the notice is there after 31; with -5 it comes within
        // two frames.
        Announce(600);
        if (seconds > 0)
        {
            Frames(seconds - 1, seconds: 1);
            Assert.True(Countdown.ActiveInHierarchy);
            Assert.Null(Notice);
        }
        Frames(2, seconds: 1);
        Assert.Equal((false, "Server Restarting"), (Countdown.ActiveInHierarchy, Notice));
        Assert.False(Container("Session")!.Get<Supervisor>().TryGet("ServerRestartService", out _));
    }

    [Fact]
    public void TheCountdownEndsWithTheSession()
    {
        Announce(3600);
        Wait(Login.LogOutAsync(default));
        // Two hours pass, twice the announced time, so a countdown that outlived the session would
        // show its notice.
        Frames(2, seconds: 3600);
        Assert.Null(Notice);
    }

    [Fact]
    public void ANewerVersionIsToldWithTheNextLevel()
    {
        Assert.Null(Notice);
        var status = Container("Root")!.Get<ServerStatusService>();
        // The app's own version with a further .0 counts as newer, but the notice waits for the
        // level to start again.
        status.ActiveServer = status.ActiveServer with { SoftVersion = $"{Plexora.appVersion}.0" };
        Container("Game")!.Get<LevelManager>().Restart();
        RunUntil(() => Notice == "Game Update Available", "the notice");
    }

    /// <summary>No time passes in the game until it has arrived.</summary>
    private void Announce(int seconds)
    {
        // The handler is attached before the announcement is sent, so it can't be missed. Waiting
        // with frames of zero seconds keeps the countdown at its full length for the caller.
        var arrived = false;
        Container("Session")!.Get<ServerNotificationService>().OnReceived += _ => arrived = true;
        _ = Server.Running.AnnounceRestartAsync(TimeSpan.FromSeconds(seconds), "Back soon.");
        RunUntil(() => arrived, "the announcement", seconds: 0);
    }
}
