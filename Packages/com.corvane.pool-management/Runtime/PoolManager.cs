using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Corvane.Utility;
using Engine;

namespace Corvane.PoolManagement;

/// <summary>
/// Hands out copies of template objects and takes them back for the next caller. The template is the key both ways.
/// </summary>
public sealed class PoolManager : Component
{
    private readonly Dictionary<SceneObject, Pool> _pools = [];

    public IReadOnlyDictionary<SceneObject, Pool> Pools => _pools;

    /// <summary>Makes a pool ahead of its first use.</summary>
    public Pool Create(SceneObject prefab, PoolSettings settings)
    {
        Require(prefab);
        if (_pools.ContainsKey(prefab)) throw new ArgumentException($"Pool already exists (prefab: {prefab.Name})");
        var pool = new Pool(this, prefab, settings);
        _pools.Add(prefab, pool);
        return pool;
    }

    /// <param name="prefab">The template to copy.</param>
    /// <param name="settings">Replaces the settings that the pool has; counts from its next growth.</param>
    /// <param name="enable">False leaves it to the caller to switch the copy on, once it has all it needs.</param>
    public SceneObject Spawn(SceneObject prefab, PoolSettings? settings = null, bool enable = true)
    {
        Require(prefab);
        if (!_pools.TryGetValue(prefab, out var pool)) pool = Create(prefab, settings ?? new PoolSettings(1));
        else if (settings is not null) pool.UpdateSettings(settings.Value);
        return pool.Get(enable);
    }

    /// <summary>Spawns a copy and returns its component of that type, or null.</summary>
    public TObject? Spawn<TObject>(SceneObject prefab, PoolSettings? settings = null, bool enable = true)
        where TObject : class =>
        Spawn(prefab, settings, enable).Get<TObject>();

    /// <summary>Copies the object that carries the component.</summary>
    public TObject Spawn<TObject>(TObject prefab, PoolSettings? settings = null, bool enable = true)
        where TObject : Component =>
        Spawn<TObject>(prefab.GetSceneObject()!, settings, enable)!;

    public void Return(SceneObject prefab, SceneObject? instance)
    {
        Require(prefab);
        if (_pools.TryGetValue(prefab, out var pool))
        {
            pool.Return(instance);
        }
        else if (instance.IsAlive())
        {
            Log.Warning($"[O] Pool not found (prefab: {prefab.Name}), destroying {instance.Name}");
            instance.Destroy();
        }
    }

    public void Return<TObject>(TObject prefab, TObject? instance) where TObject : Component =>
        Return(prefab.GetSceneObject()!, instance.GetSceneObject());

    /// <summary>Destroys one copy.</summary>
    public void Dispose(SceneObject? prefab, SceneObject? instance)
    {
        if (Find(prefab) is not { } pool) return;
        pool.Dispose(instance);
        if (pool.Empty) _pools.Remove(pool.Prefab);
    }

    /// <summary>Destroys all copies of a template, those in use too.</summary>
    public void Dispose(SceneObject? prefab)
    {
        if (Find(prefab) is not { } pool) return;
        _pools.Remove(pool.Prefab);
        pool.DisposeAll();
    }

    public void DisposeAll()
    {
        var pools = _pools.Values.ToArray();
        _pools.Clear();
        foreach (var pool in pools) pool.DisposeAll();
    }

    /// <summary>Forgets the copies that others have destroyed.</summary>
    public void Clean(SceneObject? prefab) => Find(prefab)?.Clean();

    public void CleanAll()
    {
        foreach (var pool in _pools.Values.ToArray()) pool.Clean();
    }

    private Pool? Find(SceneObject? prefab) => prefab.IsAlive() ? _pools.GetValueOrDefault(prefab) : null;

    private static void Require([NotNull] SceneObject? prefab)
    {
        if (!prefab.IsAlive()) throw new ArgumentNullException(nameof(prefab));
    }
}
