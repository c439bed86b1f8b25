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
        var login = Container("Root")!.Get<LoginService>();
        RunUntil(() => login.State == LoginState.Ready, "the sign-in");
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Boot");

        Wait(login.LogInAsGuestAsync(default));
        RunUntil(() => Container("Game")?.Get<GameManager>().State == GameManager.GameState.Playing, "play");
        Assert.Equal(1, Time.Scale);
        Assert.True(Container("Game")!.Get<Satellite>().Available);
    }

    private static Container? Container(string scene) => Scenes.All.SingleOrDefault(found => found.Name == scene && found.Loaded)?.Container;
}
