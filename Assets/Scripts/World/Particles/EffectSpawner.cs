/*
 * Plays effects at the object's position. One-shot effects go to WorldParticleManager by key and
 * need no further care here. Loops come from the pool and are kept by template in _spawnedLoopVfx
 * until StopLoopEffect or the object's destruction returns them.
 */
using System.Collections.Generic;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement.Keys;

namespace Tarnwick.Worlds.Particles;

/// <summary>Lets authored events play effects at this object.</summary>
public sealed class EffectSpawner : Component
{
    private readonly Dictionary<SceneObject, SceneObject> _spawnedLoopVfx = [];
    private WorldParticleManager _worldParticleManager = null!;
    private PoolManager _pooling = null!;

    [Authored] private string[] singlePlayVfx = [];
    [Authored] private AssetKey[] singlePlayVfxKey = [];
    [Authored] private SceneObject[] loopVfx = [];

    public void Construct(WorldParticleManager worldParticleManager, PoolManager poolManager) =>
        (_worldParticleManager, _pooling) = (worldParticleManager, poolManager);

    [Callable]
    public void SpawnEffect()
    {
        foreach (var key in singlePlayVfx) _worldParticleManager.SpawnEffect(key, Transform.Position);
        foreach (var key in singlePlayVfxKey) _worldParticleManager.SpawnEffect(key, Transform.Position);
    }

    [Callable]
    public void StartLoopEffect()
    {
        // A second start would overwrite the entries, and the first instances could no longer be
        // returned.
        if (_spawnedLoopVfx.Count > 0) return;
        foreach (var template in loopVfx) (_spawnedLoopVfx[template] = _pooling.Spawn(template)).Transform.Position = Transform.Position;
    }

    [Callable]
    public void StopLoopEffect()
    {
        foreach (var (template, instance) in _spawnedLoopVfx) _pooling.Return(template, instance);
        // The empty dictionary lets StartLoopEffect work again and makes a second stop harmless.
        _spawnedLoopVfx.Clear();
    }

    // The pooled loops don't belong to the level, so they would outlive it.
    protected override void Destroying() => StopLoopEffect();
}
