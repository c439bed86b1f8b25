/*
 * Records what happens to a scene with services, from installing to disposal, as lines of text in
 * one shared list. The installers, services and components at the end add a line from each of
 * their hooks, and Expect compares the list with the expected order and then empties it. Between
 * checks the tests let frames pass, which shows what happens at once in Scenes.Build and what
 * waits for a frame. The second test covers a scene whose service can't be made.
 */
using System;
using System.Collections.Generic;

namespace Engine.Tests.Containers;

/// <summary>The life of a scene with services as one list of calls.</summary>
public class ContextOrderTests : EngineTest
{
    /// <summary>
    /// Static so that the nested classes can write to it without being given anything; the
    /// constructor therefore has to empty it before each test.
    /// </summary>
    private static readonly List<string> Calls = [];

    public ContextOrderTests() => Calls.Clear();

    [Fact]
    public void ASceneWithServicesComesAndGoesInOrder()
    {
        var load = Scenes.Build("Town", () =>
        {
            var services = new SceneObject("Services");
            services.Add<TownInstaller>();
            services.Add<MoreInstaller>();
            new SceneObject("Lamp").Add<Part>();
            var house = new SceneObject("House");
            house.Add<HouseInstaller>();
            house.Add<Part>();
            // Door has no installer of its own, but it is a child of House, so it is injected from
            // House's container.
            new SceneObject("Door", house.Transform).Add<Part>();
        });
        // No frame has passed since Build. Both scene installers run before anything is injected,
        // and House's own installer runs before the parts under it. Waking begins after the last
        // injection, so a component can use its services in Waking.
        Expect("install town", "install more",
            "inject Lamp for Town", "install house", "inject House for House", "inject Door for House",
            "wake Lamp", "wake House", "wake Door", "enable Lamp", "enable House", "enable Door");
        Frames(1, 0.001f);
        // Services are made in the first frame, those of the scene before those of House, since
        // Bell needs Second from Town. They are all initialized before the first part starts, and
        // ticks follow the updates.
        Expect("make First", "make Second", "make Bell",
            "initialize First", "initialize Second", "initialize Bell",
            "start Lamp", "start House", "start Door", "update Lamp", "update House", "update Door", "tick Second");
        var town = load.Result;
        Scenes.Unload(town);
        Frames(1, 0.001f);
        // Unload takes effect in the next frame: parts and ticks run once more, then everything is
        // disabled, destroyed and disposed. Services go in the reverse of the order they were
        // made, so Bell can still use Second while it ends.
        Expect("update Lamp", "update House", "update Door", "tick Second",
            "disable Lamp", "disable House", "disable Door", "destroy Lamp", "destroy House", "destroy Door",
            "dispose Bell", "dispose Second", "dispose First");
        Frames(1, 0.001f);
        // With no arguments this asserts that a further frame calls nothing at all.
        Expect();
        Assert.DoesNotContain(town, Scenes.All);
    }

    [Fact]
    public void ASceneWhoseServicesCannotStartLeavesNothingBehind()
    {
        var load = Scenes.Build("Town", () =>
        {
            new SceneObject("Services").Add<BrokenInstaller>();
            new SceneObject("Lamp").Add<Part>();
        });
        Frames(2);
        // The load carries its failure wrapped, so the container's own exception is the inner one.
        var failure = Assert.IsType<ContainerException>(load.Exception?.InnerException);
        Assert.Equal("Town: IDisposable is not bound; asked by Broken", failure.Message);
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Town");
        // Lamp existed already when the service failed, so cleaning up must destroy it, and
        // nothing may be called after that.
        Assert.Equal("destroy Lamp", Calls[^1]);
    }

    /// <summary>
    /// Checks the calls since the last Expect, not since the start of the test, because it clears
    /// the list when they match.
    /// </summary>
    private static void Expect(params string[] calls)
    {
        Assert.Equal(string.Join("\n", calls), string.Join("\n", Calls));
        Calls.Clear();
    }

    private sealed class Part : Component
    {
        /// <summary>
        /// Names the container that did the injecting, which tells the scene's context from that of
        /// House.
        /// </summary>
        public void Construct(Container container) => Calls.Add($"inject {Name} for {container.Name}");
        protected override void Waking() => Calls.Add($"wake {Name}");
        protected override void Enabling() => Calls.Add($"enable {Name}");
        protected override void Starting() => Calls.Add($"start {Name}");
        protected override void Updating() => Calls.Add($"update {Name}");
        protected override void Disabling() => Calls.Add($"disable {Name}");
        protected override void Destroying() => Calls.Add($"destroy {Name}");
    }

    private abstract class Service : IInitialize, IDisposable
    {
        /// <summary>
        /// GetType gives the concrete class even in the base constructor, so the derived services
        /// need no logging of their own.
        /// </summary>
        protected Service() => Calls.Add($"make {GetType().Name}");
        public void Initialize() => Calls.Add($"initialize {GetType().Name}");
        public void Dispose() => Calls.Add($"dispose {GetType().Name}");
    }

    private sealed class First : Service;

    /// <summary>
    /// The one service with ITick, which is why a frame shows a single tick line.
    /// </summary>
    private sealed class Second : Service, ITick
    {
        public void Tick() => Calls.Add("tick Second");
    }

    private sealed class Bell(Second second) : Service
    {
        public Second Second => second;
    }

    /// <summary>
    /// IDisposable is bound nowhere, so the argument can't be found and the constructor never runs;
    /// no "make Broken" is recorded.
    /// </summary>
    private sealed class Broken(IDisposable missing) : Service
    {
        public IDisposable Missing => missing;
    }

    private sealed class TownInstaller : Installer
    {
        public override void InstallBindings()
        {
            Calls.Add("install town");
            Container.BindAll<First>();
        }
    }

    private sealed class MoreInstaller : Installer
    {
        public override void InstallBindings()
        {
            Calls.Add("install more");
            Container.BindAll<Second>();
        }
    }

    private sealed class HouseInstaller : ObjectInstaller
    {
        public override void InstallBindings()
        {
            Calls.Add("install house");
            Container.BindAll<Bell>();
        }
    }

    private sealed class BrokenInstaller : Installer
    {
        public override void InstallBindings() => Container.BindAll<Broken>();
    }
}
