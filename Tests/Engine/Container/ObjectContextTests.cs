/*
 * Checks scene objects that are created or injected through a container and may carry services of
 * their own. Each test adds to a switched-off Pawn template, copies it through the container or a
 * pool, and looks at what the copy received. An ObjectInstaller on the template gives every copy
 * its own container, whose services should end with that copy or with the context above it.
 * Disposable services write to a shared list as they end, so the tests can tell which ended and in
 * what order.
 */
using System;
using System.Collections.Generic;

namespace Engine.Tests.Containers;

/// <summary>Objects with services of their own: made from templates, taken from pools, gone with their context.</summary>
public class ObjectContextTests : EngineTest
{
    /// <summary>
    /// Shared by the nested services and emptied in the constructor, as a static list outlives a
    /// single test.
    /// </summary>
    private static readonly List<string> Ended = [];

    private readonly Container _game = new("Game");
    private readonly SceneObject _template = new("Pawn");

    public ObjectContextTests()
    {
        Ended.Clear();
        // Switched off before Pawn is added, so the component never becomes active on the template
        // itself.
        _template.SetActive(false);
        _template.Add<Pawn>();
    }

    [Fact]
    public void ExtrasReachTheTreeAndACopyHasItsOwnServices()
    {
        _template.Add<PawnInstaller>();
        new SceneObject("Hand", _template.Transform).Add<Hand>();
        var a = _game.Instantiate(_template.Get<Pawn>()!, null, "Anna");
        var b = _game.Instantiate(_template.Get<Pawn>()!, null, "Bert");
        Assert.Equal(("Anna", "Bert"), (a.Title, b.Title));
        // Hand sits on a child object and gets its Skin from the copy's container, which in turn
        // was built with the Pawn at the root of the same copy.
        Assert.Same(a, a.Object.GetInChildren<Hand>()!.Skin.Pawn);
        Assert.NotSame(a.Object.Container!.Get<Skin>(), b.Object.Container!.Get<Skin>());

        Frames(1);
        a.Object.Destroy();
        Frames(1);
        Assert.Equal(["Anna"], Ended);
        _game.Dispose();
        // Ending the game's context ends Bert's services too, though his object was never
        // destroyed. Anna's, already gone, are not disposed a second time.
        Assert.Equal(["Anna", "Bert"], Ended);
    }

    [Fact]
    public void AChildEndsWithTheObjectMadeThroughIt()
    {
        var child = _game.Child();
        // Nothing asks for Ending by hand, but it is created all the same, or there would be
        // nothing to dispose below.
        child.BindAll<Ending>().With("child");
        var pawn = child.Instantiate(_template, null, "Anna");
        Frames(1);
        pawn.Destroy();
        Frames(1);
        // The test never disposes the child container: destroying the object made through it is
        // what ends it.
        Assert.Equal(["child"], Ended);
    }

    [Fact]
    public void APooledObjectIsInjectedOnceOrGetsNewServicesEachTime()
    {
        _template.Add<PawnInstaller>();
        var pawn = Copies.Instantiate(_template).Get<Pawn>()!;
        _game.InjectOnce(pawn.Object, "Anna");
        // The object has been injected already, so this call changes nothing and the title stays
        // "Anna".
        _game.InjectOnce(pawn.Object, "Bert");
        Assert.Equal("Anna", pawn.Title);
        var before = pawn.Object.Container!.Get<Skin>();
        _game.Inject(pawn.Object, "Bert");
        Assert.Equal("Bert", pawn.Title);
        Assert.NotSame(before, pawn.Object.Container!.Get<Skin>());
        // Skin writes the title its pawn has at the moment of disposal. "Anna" therefore shows
        // that the old services end before the new title is injected; the other order would record
        // "Bert".
        Assert.Equal(["Anna"], Ended);
    }

    [Fact]
    public void ASpawnPoolTellsTheirPartsAndUsesCopiesAgain()
    {
        _template.Add<Marker>();
        _game.Bind<string>().Given("Anna");
        var pool = new SpawnPool<Marker, string, int>(_game, _template.Get<Marker>()!);
        var first = pool.Spawn("a", 1);
        Assert.Equal(("a1", "Anna", true), (first.Shown, first.Get<Pawn>()!.Title, first.Object.ActiveInHierarchy));
        pool.Despawn(first);
        // Giving the same object back twice must count once. If the pool kept it twice, the spawns
        // of "b" and "c" below would both return it.
        pool.Despawn(first);
        Assert.Equal(("", false), (first.Shown, first.Object.ActiveInHierarchy));
        Assert.Same(first, pool.Spawn("b", 2));
        Assert.NotSame(first, pool.Spawn("c", 3));
    }

    [Fact]
    public void AnObjectWithNothingToShowStaysOff()
    {
        _template.Add<EmptyInstaller>();
        _template.SetActive(true);
        var pawn = _game.Instantiate(_template);
        pawn.SetActive(false);
        pawn.SetActive(true);
        Assert.False(pawn.ActiveInHierarchy);
        // An empty title means Construct was never called. No string is bound here, so an attempt
        // to inject would have thrown.
        Assert.Equal("", pawn.Get<Pawn>()!.Title);
    }

    [Fact]
    public void AFailedInjectionLeavesNoObject()
    {
        // Counted after the constructor made the template, so a copy left behind by the failure
        // would show up as one more root.
        var before = Scenes.Active.Roots.Count;
        // Pawn needs a string, and neither a binding nor an extra provides one.
        Assert.Throws<ContainerException>(() => _game.Instantiate(_template));
        Assert.Equal(before, Scenes.Active.Roots.Count);
    }

    [Fact]
    public void AServiceWhoseHooksNobodyWouldCallIsAMistake()
    {
        _template.Add<ForgetfulInstaller>();
        var mistake = Assert.Throws<ContainerException>(() => _game.Instantiate(_template, null, "Anna"));
        Assert.Contains("Ending is bound without its interfaces, so nobody calls its Dispose: use BindAll", mistake.Message);
    }

    private sealed class Pawn : Component
    {
        public string Title { get; private set; } = "";

        public void Construct(string title) => Title = title;
    }

    private sealed class Marker : Component, ISpawned<string, int>
    {
        public string Shown { get; private set; } = "";

        /// <summary>
        /// Joins both values, so "a" and 1 show as "a1" and prove that each argument arrived in its
        /// place.
        /// </summary>
        public void OnSpawned(string first, int second) => Shown = first + second;

        public void OnDespawned() => Shown = "";
    }

    private sealed class Hand : Component
    {
        public Skin Skin { get; private set; } = null!;

        public void Construct(Skin skin) => Skin = skin;
    }

    private sealed class Skin(Pawn pawn) : IDisposable
    {
        public Pawn Pawn => pawn;

        /// <summary>
        /// Reads the title when it is disposed, not when it is built; the pooling test depends on
        /// this.
        /// </summary>
        public void Dispose() => Ended.Add(pawn.Title);
    }

    private sealed class Ending(string text) : IDisposable
    {
        public void Dispose() => Ended.Add(text);
    }

    private sealed class PawnInstaller : ObjectInstaller
    {
        public override void InstallBindings()
        {
            // Lets services ask for the Pawn that already sits on the copy, where a plain binding
            // of a component would be refused.
            Container.Bind<Pawn>().FromRoot();
            Container.BindAll<Skin>();
        }
    }

    private sealed class ForgetfulInstaller : ObjectInstaller
    {
        /// <summary>
        /// Binds Ending under its own type alone, leaving out IDisposable; this is the mistake the
        /// test wants reported.
        /// </summary>
        public override void InstallBindings() => Container.Bind<Ending>();
    }

    private sealed class EmptyInstaller : ObjectInstaller
    {
        /// <summary>
        /// StayOff keeps the copy inactive whatever SetActive is told later, and its parts are not
        /// injected.
        /// </summary>
        public override void InstallBindings() => StayOff();
    }
}
