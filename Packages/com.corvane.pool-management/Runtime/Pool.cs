using System.Collections;
using System.Collections.Generic;
using Corvane.Utility;
using Engine;

namespace Corvane.PoolManagement;

/// <summary>The copies of one template: in use, ready, or on their way back.</summary>
public sealed class Pool
{
    private readonly PoolManager _manager;
    private readonly HashSet<SceneObject> _active = [];
    private readonly List<SceneObject> _inactive = [];
    private readonly List<SceneObject> _returning = [];
    private PoolSettings _settings;
    private Routine? _bringingBack;

    public Pool(PoolManager poolManager, SceneObject prefab, PoolSettings settings)
    {
        _manager = poolManager;
        Prefab = prefab;
        _settings = settings;
        Grow(settings.InitialSize);
    }

    public SceneObject Prefab { get; }
    public int ActiveObjects => _active.Count;
    public int InactiveObjects => _inactive.Count;
    public int ReturningObjects => _returning.Count;
    public int TotalObjects => ActiveObjects + InactiveObjects + ReturningObjects;
    public bool Empty => TotalObjects == 0;

    public void UpdateSettings(PoolSettings settings) => _settings = settings;

    public void Grow(int amount)
    {
        for (var i = 0; i < amount; i++)
        {
            var copy = Copies.InstantiateDormant(Prefab, _manager.Transform);
            // A copy in use often ends with whatever it was hung on, and nobody tells the pool.
            copy.Transform.Lifetime.Register(() => Forget(copy));
            _inactive.Add(copy);
        }
    }

    public SceneObject Get(bool enable)
    {
        while (true)
        {
            if (_inactive.Count == 0) Grow(_settings.GrowSize);
            var copy = _inactive[^1];
            _inactive.RemoveAt(_inactive.Count - 1);
            // Others may have destroyed what waits here.
            if (!copy.IsAlive()) continue;

            _active.Add(copy);
            if (enable) copy.TrySetActive(true);
            copy.Get<ISpawnable>()?.OnSpawn();
            return copy;
        }
    }

    /// <summary>Takes back what the pool handed out; anything else is left alone.</summary>
    public void Return(SceneObject? copy)
    {
        if (!copy.IsAlive())
        {
            Clean();
            return;
        }
        if (!_active.Remove(copy)) return;

        copy.TrySetActive(false);
        var away = copy.Transform.Parent != _manager.Transform;
        if (away) _returning.Add(copy);
        copy.Get<IReturnable>()?.OnReturn();
        if (!away) _inactive.Add(copy);
        else if (_bringingBack is not { Ended: false } && _manager.Object.ActiveInHierarchy) _bringingBack = _manager.StartRoutine(BringBack());
    }

    public void Dispose(SceneObject? copy)
    {
        if (!copy.IsAlive()) Clean();
        else if (_active.Remove(copy) || _inactive.Remove(copy) || _returning.Remove(copy)) copy.Destroy();
    }

    public void DisposeAll()
    {
        foreach (var copy in (SceneObject[])[.. _active, .. _inactive, .. _returning]) copy.Destroy();
        _active.Clear();
        _inactive.Clear();
        _returning.Clear();
    }

    /// <summary>Removes copies that other code has destroyed. If none is left, the pool leaves the manager.</summary>
    public void Clean()
    {
        _active.RemoveWhere(copy => !copy.IsAlive());
        _inactive.RemoveAll(copy => !copy.IsAlive());
        _returning.RemoveAll(copy => !copy.IsAlive());
        if (Empty) _manager.Dispose(Prefab);
    }

    private void Forget(SceneObject copy)
    {
        if (_active.Remove(copy) && Empty) _manager.Dispose(Prefab);
    }

    /// <summary>A copy can't change its parent while that one is being switched, so the way back waits for the frame's end.</summary>
    private IEnumerator BringBack()
    {
        yield return IEnumeratorExt.WaitForEndOfFrameDelay;
        var lost = false;
        for (var i = 0; i < _returning.Count; i++)
        {
            var copy = _returning[i];
            lost |= !copy.IsAlive();
            if (!copy.IsAlive()) continue;
            copy.Transform.SetParent(_manager.Transform);
            _inactive.Add(copy);
        }
        _returning.Clear();
        if (lost) Clean();
    }
}
