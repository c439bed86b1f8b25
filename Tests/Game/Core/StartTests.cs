using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Tests.Server;

namespace Tarnwick.Tests.Core;

public sealed class StartTests : GameTest
{
    private readonly TestServer _server = new();

    public override void Dispose()
    {
        Wait(_server.DisposeAsync().AsTask());
        base.Dispose();
    }

    [Fact]
    public void From_the_boot_scene_to_the_sign_in()
    {
        Wait(_server.Start());
        GameStart.Run(_server.Address);
        RunUntil(() => Find("Root") is { Loaded: true }, "the root scene");
        var login = Find("Root")!.Container!.Get<LoginService>();
        RunUntil(() => login.State is LoginState.Ready, "everything before the sign-in");
        Assert.Null(Find("Boot"));
    }

    private static Scene? Find(string name) => Scenes.All.FirstOrDefault(scene => scene.Name == name);
}
