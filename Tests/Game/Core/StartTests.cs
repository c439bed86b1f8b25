using System.Linq;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Tests.Core;

public class StartTests : GameTest
{
    [Fact]
    public void TheBootSceneBringsTheRootAndLeaves()
    {
        _ = Scenes.Load("Scenes/Boot");
        RunUntil(() => Scenes.All.Any(scene => scene.Name == "Root" && scene.Loaded), "the root scene");
        var root = Scenes.All.Single(scene => scene.Name == "Root").Container!.Get<RootManager>();
        RunUntil(() => root.Loaded, "everything before the sign-in");
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Boot");
    }
}
