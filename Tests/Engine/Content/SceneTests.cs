/*
 * Checks the order in which a scene calls its components while it loads, starts and unloads. The
 * constructor writes a street with two root objects, and the Tellers in it note their calls in the
 * static list Calls, as the engine creates them and the test holds no instance. Until steps frames
 * while a load is under way, and Expect compares the list and empties it for the next stage.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Engine.Tests;

public class SceneTests : ContentTest
{
    private static readonly List<string> Calls = [];

    public SceneTests()
    {
        Calls.Clear();
        Write("Templates/Lamp.xml", """<Object name="Lamp"><Teller /><Object name="Light" active="false"><Teller /></Object></Object>""");
        Write("Scenes/Street.xml", """
            <Scene>
              <Object name="Road"><Teller next="#Lamp" /><Use template="Templates/Lamp" /></Object>
              <Object name="Sign"><Teller enabled="false" /><Teller opens="#Lamp/Light" /></Object>
            </Scene>
            """);
    }

    [Fact]
    public void AWholeSceneComesAndGoesInOrder()
    {
        var load = Scenes.Load("Scenes/Street");
        Until(load);
        // The load is complete here, so this runs at once on this thread, and "loaded" lands
        // behind whatever was called before completion.
        load.ContinueWith(_ => Calls.Add("loaded"), TaskContinuationOptions.ExecuteSynchronously);
        var scene = load.Result;
        // Two scenes are open, Street and one that was there before, and Street has two roots: 2 +
        // 2 - 1 = 3.
        Assert.Equal((3, "Street"), (Scenes.All.Count + scene.Roots.Count - 1, scene.Name));
        // Sign wakes twice but is enabled once, as one of its two Tellers is disabled. Light
        // sleeps in an inactive object until the other Teller's Starting opens it.
        Expect("""
            wake Road -> Lamp, wake Lamp, wake Sign, wake Sign
            enable Road, enable Lamp, enable Sign
            start Road, start Lamp, start Sign, wake Light, enable Light, start Light
            loaded
            """);

        var gone = Scenes.Unload(scene);
        // Unload doesn't destroy at once: the objects live until the next frame.
        Assert.True(scene.Roots[0].IsAlive());
        Frames(1);
        Expect("""
            disable Road, disable Lamp, disable Light, disable Sign
            destroy Road, destroy Lamp, destroy Light, destroy Sign, destroy Sign
            """);
        Assert.True(gone.IsCompleted);
        Assert.Empty(scene.Roots);
        Assert.DoesNotContain(scene, Scenes.All);
    }

    [Fact]
    public void ACancelledLoadLeavesNothingBehind()
    {
        var cancel = new CancellationTokenSource();
        Scenes.OnLoaded += _ => Calls.Add("loaded");
        var load = Scenes.Load("Scenes/Street", cancel.Token);
        while (Calls.Count == 0) Frames(1);
        cancel.Cancel();
        Until(load);
        Assert.True(load.IsCanceled);
        Assert.Single(Scenes.All);
        // Five is one destroy for each Teller: Road, Lamp, Light and two on Sign. The cancel came
        // after the first call, so objects were already there to clear away.
        Assert.Equal((5, 0), (Calls.FindAll(call => call.StartsWith("destroy")).Count, Calls.FindAll(call => call == "loaded").Count));
    }

    [Fact]
    public void AMissingSceneIsAnErrorWithAHint()
    {
        var load = Scenes.Load("Scenes/Stret");
        Until(load);
        Assert.Equal("there is no scene \"Scenes/Stret\"; did you mean \"Scenes/Street\"?", load.Exception!.InnerException!.Message);
    }

    private static void Until(Task task)
    {
        // The sleep gives work on other threads time, and the limit of 1000 frames turns a hang
        // into a failed assertion.
        for (var i = 0; i < 1000 && !task.IsCompleted; i++)
        {
            Frames(1, 0.001f);
            Thread.Sleep(1);
        }
        Assert.True(task.IsCompleted);
    }

    private static void Expect(string calls)
    {
        Assert.Equal(calls.ReplaceLineEndings(", "), string.Join(", ", Calls));
        Calls.Clear();
    }

    public class Teller : Component
    {
        [Authored] private Teller? next;
        [Authored] private SceneObject? opens;

        protected override void Waking() => Calls.Add($"wake {Name}{(next is null ? "" : $" -> {next.Name}")}");
        protected override void Enabling() => Calls.Add($"enable {Name}");
        protected override void Disabling() => Calls.Add($"disable {Name}");
        protected override void Destroying() => Calls.Add($"destroy {Name}");

        protected override void Starting()
        {
            Calls.Add($"start {Name}");
            opens?.SetActive(true);
        }
    }
}
