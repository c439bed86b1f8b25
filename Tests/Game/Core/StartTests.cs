using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Tests.Server;

namespace Tarnwick.Tests.Core;

/// <summary>From the boot scene into play and back, with the shipped scenes and a real server.</summary>
public sealed class StartTests : GameTest
{
    private readonly TestServer _server = new();

    public StartTests()
    {
        Wait(_server.Start());
        GameStart.Run(_server.Address);
        RunUntil(() => Container("Root") is not null, "the root scene");
    }

    public override void Dispose()
    {
        Wait(_server.DisposeAsync().AsTask());
        base.Dispose();
    }

    [Fact]
    public void AGuestGetsIntoTheGame()
    {
        SignIn();
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Boot");
        Assert.Equal(1, Time.Scale);
        Assert.True(Container("Game")!.Get<Satellite>().Available);
    }

    [Fact]
    public void SigningOutLeavesNothingBehind()
    {
        Reachable before = null!;
        for (var i = 0; i < 10; i++)
        {
            SignIn();
            Wait(Login.LogOutAsync(default));
            Frames(10);
            // The first rounds fill what is kept on purpose.
            if (i == 1) before = new Reachable();
        }
        var left = string.Join("\n", new Reachable().MoreThan(before).Take(12));
        Assert.True(left.Length == 0, left);
    }

    private static LoginService Login => Container("Root")!.Get<LoginService>();

    private static void SignIn()
    {
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Wait(Login.LogInAsGuestAsync(default));
        RunUntil(() => Container("Game")?.Get<GameManager>().State == GameManager.GameState.Playing, "play");
    }

    private static Container? Container(string scene) => Scenes.All.SingleOrDefault(found => found.Name == scene && found.Loaded)?.Container;
}
