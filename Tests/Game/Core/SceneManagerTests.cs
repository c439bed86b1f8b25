/*
 * Loads and unloads three tiny scenes through a SceneManager, with the stress on cancellation and
 * on loads that overlap an unload. The constructor writes the scenes into a temporary folder and
 * opens it as the content, and Dispose deletes it. The tests judge the outcome by Names, the
 * scenes that are really there, as well as by what the manager says of itself.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Core.Scenes;

namespace Tarnwick.Tests.Core;

public sealed class SceneManagerTests : GameTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("scenes").FullName;
    private readonly SceneManager _scenes = new();

    public SceneManagerTests()
    {
        // The object bears the scene's name, and the name is also the AssetReference and the Id by
        // which the tests ask for it.
        foreach (var name in (string[])["First", "Second", "Third"])
            File.WriteAllText(Path.Combine(_folder, $"{name}.xml"), $"<Scene><Object name=\"{name}\" /></Scene>");
        Content.Open(_folder);
    }

    public override void Dispose()
    {
        Directory.Delete(_folder, true);
        base.Dispose();
    }

    [Fact]
    public void AllScenesLeaveNewestFirst()
    {
        var left = new List<string>();
        _scenes.OnUnload += scene => left.Add(scene.Id!);
        foreach (var name in (string[])["First", "Second", "Third"]) Load(name);
        // A disabled scene still has to be unloaded, and in its turn.
        _scenes.Disable("Second");
        Assert.False(_scenes.Enabled("Second"));
        Assert.True(_scenes.Enabled("Third"));

        Wait(_scenes.UnloadAll(default));
        Assert.Equal(["Third", "Second", "First"], left);
        Assert.Empty(Names);
        Assert.False(_scenes.TryGet("First", out _));
    }

    [Fact]
    public void AnUnloadThatIsCancelledHalfWayStillTakesTheRestAway()
    {
        Load("First");
        Load("Second");
        using var canceller = new CancellationTokenSource();
        // Second is the newest and leaves first, so the token is cancelled while First is still
        // loaded.
        _scenes.OnUnload += scene => { if (scene.Id == "Second") canceller.Cancel(); };
        var unload = _scenes.UnloadAll(canceller.Token);
        RunUntil(() => unload.IsCompleted, "the unload");
        Assert.Empty(Names);
    }

    /// <summary>Whenever the cancellation comes, the scene isn't there afterwards, and can be loaded again.</summary>
    [Fact]
    public void ACancelledLoadLeavesNoScene()
    {
        // The rounds cancel after 0 to 5 frames, to hit the load at different stages.
        for (var frames = 0; frames < 6; frames++)
        {
            using var canceller = new CancellationTokenSource();
            var load = _scenes.Load(new SceneLoadRequest { AssetReference = "First" }, canceller.Token);
            Frames(frames);
            // A load that was quicker than the cancellation leaves its scene in place, and longer
            // waits would show nothing new.
            if (load.IsCompletedSuccessfully) break;
            canceller.Cancel();
            RunUntil(() => load.IsCompleted, "the load");
            // A few more frames give a scene that turns up late the chance to be noticed.
            Frames(3);
            Assert.True(load.IsCanceled);
            Assert.Empty(Names);
        }
        // First is there already if the loop was left early; otherwise this load shows that the
        // cancelled ones don't block the name.
        if (!_scenes.TryGet("First", out _)) Load("First");
        Assert.Equal(["First"], Names);
    }

    [Fact]
    public void ASceneOnItsWayDoesNotOutliveTheOthers()
    {
        Load("First");
        // Not awaited, so Second is still loading when UnloadAll starts. Its own token can't be
        // cancelled; the unload must do it.
        var late = _scenes.Load(new SceneLoadRequest { AssetReference = "Second" }, default);
        Wait(_scenes.UnloadAll(default));
        RunUntil(() => late.IsCompleted, "the load");
        Assert.True(late.IsCanceled);
        Assert.Empty(Names);
        Load("Second");
    }

    [Fact]
    public void AScenesArgumentsAreThereWhileItLoads()
    {
        var load = _scenes.Load(new SceneLoadRequest { AssetReference = "First", Args = new Width(3) }, default);
        // Asked before the load is awaited: a scene's objects may need the arguments while they
        // are being built.
        Assert.True(_scenes.TryGetArgs<Width>("First", out var width));
        Assert.Equal(3, width.Value);
        Wait(load);
        Load("Second");
        Assert.False(_scenes.TryGetArgs<Width>("Second", out _));
    }

    /// <summary>
    /// The first scene in the list is there before any load of these tests, so it is left out.
    /// </summary>
    private static IEnumerable<string> Names => Scenes.All.Skip(1).Select(scene => scene.Name);

    private void Load(string name) => Wait(_scenes.Load(new SceneLoadRequest { AssetReference = name }, default));

    private readonly record struct Width(int Value) : ISceneArgs;
}
