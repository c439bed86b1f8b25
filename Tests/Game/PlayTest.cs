using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Tests.Server;

namespace Tarnwick.Tests;

/// <summary>The whole game with its shipped scenes and a real server.</summary>
public abstract class PlayTest : GameTest
{
    private readonly TestServer _server = new();

    protected PlayTest()
    {
        Wait(_server.Start());
        GameStart.Run(_server.Address);
        RunUntil(() => Container("Root") is not null, "the root scene");
    }

    protected TestServer Server => _server;

    protected static LoginService Login => Container("Root")!.Get<LoginService>();

    /// <summary>As a guest, up to the moment when the game runs.</summary>
    protected static void SignIn()
    {
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Wait(Login.LogInAsGuestAsync(default));
        RunUntil(() => Container("Game")?.Get<GameManager>().State == GameManager.GameState.Playing, "play");
    }

    /// <summary>None while the scene isn't there.</summary>
    protected static Container? Container(string scene) => Scenes.All.SingleOrDefault(found => found.Name == scene && found.Loaded)?.Container;

    public override void Dispose()
    {
        Wait(_server.DisposeAsync().AsTask());
        base.Dispose();
    }
}
