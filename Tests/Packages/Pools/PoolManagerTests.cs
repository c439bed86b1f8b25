/*
 * Tests pooling of copies made from a template object. Spawn takes an idle copy or grows the pool,
 * and Return puts a copy back, at once or at the end of the frame if it was moved to another
 * parent. The pool's counters of active, inactive and returning objects show in which state the
 * copies are.
 */
using System;
using Corvane.PoolManagement;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Pools;

public class PoolManagerTests : EngineTest
{
    /// <summary>
    /// Counts the callbacks, so that a repeated return or a skipped spawn notice becomes visible.
    /// </summary>
    private sealed class Pooled : Component, ISpawnable, IReturnable
    {
        public int Spawned { get; private set; }
        public int Returned { get; private set; }

        public void OnSpawn() => Spawned++;

        public void OnReturn() => Returned++;
    }

    private readonly PoolManager _pools = new SceneObject("Pools").Add<PoolManager>();
    private readonly Pooled _template = new SceneObject("Template").Add<Pooled>();

    /// <summary>
    /// Looks the pool up anew each time; it exists only after a first Spawn or Create for the
    /// template.
    /// </summary>
    private Pool Pool => _pools.Pools[_template.Object];

    [Fact]
    public void RecyclesCopies()
    {
        var first = _pools.Spawn(_template);
        Assert.True(first.Object.ActiveInHierarchy);
        Assert.Equal((1, 0), (Pool.ActiveObjects, Pool.InactiveObjects));

        _pools.Return(_template, first);
        // Returning the same copy twice must not list it twice, or two later spawns would share
        // one object.
        _pools.Return(_template, first);
        Assert.False(first.Object.ActiveSelf);
        Assert.Equal((0, 1), (Pool.ActiveObjects, Pool.InactiveObjects));

        // With enable off the copy stays inactive but still gets OnSpawn, so the count is 2.
        Assert.Same(first, _pools.Spawn(_template, enable: false));
        Assert.False(first.Object.ActiveSelf);
        Assert.Equal((2, 1), (first.Spawned, first.Returned));
    }

    [Fact]
    public void GrowsByItsSettings()
    {
        // A negative start size creates nothing, and a growth of 0 still yields one copy when
        // needed. For the existing pool the later settings change only the growth: 1 + 4 = 5, with
        // the 9 ignored.
        _pools.Create(_template.Object, new PoolSettings(-3, 0));
        Assert.Equal(0, Pool.TotalObjects);
        _pools.Spawn(_template);
        Assert.Equal(1, Pool.TotalObjects);
        _pools.Spawn(_template, new PoolSettings(9, 4));
        Assert.Equal(5, Pool.TotalObjects);
        Assert.Throws<ArgumentException>(() => _pools.Create(_template.Object, default));
    }

    [Fact]
    public void ACopyThatWasMovedAwayIsBackAtTheEndOfTheFrame()
    {
        var elsewhere = new SceneObject("Elsewhere").Transform;
        var copies = new[] { _pools.Spawn(_template), _pools.Spawn(_template) };
        foreach (var copy in copies)
        {
            copy.Transform.SetParent(elsewhere);
            _pools.Return(_template, copy);
        }
        Assert.Equal((2, 0), (Pool.ReturningObjects, Pool.InactiveObjects));
        Assert.DoesNotContain(_pools.Spawn(_template), copies);

        Frames(1);
        Assert.Equal((0, 2), (Pool.ReturningObjects, Pool.InactiveObjects));
        Assert.All(copies, copy => Assert.Same(_pools.Transform, copy.Transform.Parent));
    }

    [Fact]
    public void SurvivesCopiesThatOthersDestroy()
    {
        var (lost, kept) = (_pools.Spawn(_template), _pools.Spawn(_template));
        _pools.Return(_template, lost);
        lost.Object.Destroy();
        Frames(1);
        // The destroyed copy was waiting in the pool and has to be passed over. The total of 2 is
        // the kept copy and a new one.
        Assert.NotSame(lost, _pools.Spawn(_template));
        Assert.Equal(2, Pool.TotalObjects);

        kept.Object.Destroy();
        Frames(1);
        Assert.Equal(1, Pool.TotalObjects);
        _pools.Return(_template, kept);
        Assert.Equal(1, Pool.TotalObjects);
    }

    [Fact]
    public void DestroysWhatItDisposesAndWhatHasNoPool()
    {
        var (used, stray) = (_pools.Spawn(_template), Copies.Instantiate(_template));
        // While the template has a pool, a copy it did not make is left alone. Once the pool is
        // gone, the same call destroys it.
        _pools.Return(_template, stray);
        Assert.True(stray.Object.ActiveSelf);
        _pools.Dispose(_template.Object);
        _pools.Return(_template, stray);
        Frames(1);
        Assert.Empty(_pools.Pools);
        Assert.False(used.IsAlive() || stray.IsAlive());
        Assert.Throws<ArgumentNullException>(() => _pools.Spawn((SceneObject)null!));
    }
}
