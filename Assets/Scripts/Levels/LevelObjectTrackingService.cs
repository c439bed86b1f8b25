/*
 * Listens to the scene manager and registers the LevelObjects of each scene that is loaded or
 * enabled, until it is unloaded or disabled. The dictionary holds the registered component by
 * scene reference, so that the same one is taken out again later.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core.Scenes;

namespace Tarnwick.Levels;

/// <summary>Keeps the objects of a level in the world object tracker while its scene is loaded and enabled.</summary>
public sealed class LevelObjectTrackingService(SceneManager sceneManager) : IInitialize, IDisposable
{
    private readonly Dictionary<AssetReference, LevelObjects> _trackedLevels = [];

    public void Initialize()
    {
        sceneManager.OnLoaded += Associate;
        sceneManager.OnEnabled += Associate;
        sceneManager.OnUnload += Dissociate;
        sceneManager.OnDisabled += Dissociate;
    }

    public void Dispose()
    {
        sceneManager.OnLoaded -= Associate;
        sceneManager.OnEnabled -= Associate;
        sceneManager.OnUnload -= Dissociate;
        sceneManager.OnDisabled -= Dissociate;
    }

    private void Associate(AssetReference reference)
    {
        if (!sceneManager.TryGet(reference, out var scene)) return;
        // An inactive component is passed over here, but its scene gets another chance when it is
        // enabled.
        var objects = scene.Roots.Select(root => root.Get<LevelObjects>()).FirstOrDefault(found => found is { Object.ActiveInHierarchy: true });
        // TryAdd fails for a scene that is tracked already, so a load followed by an enable
        // associates its objects once.
        if (objects is not null && _trackedLevels.TryAdd(reference, objects)) objects.Associate();
    }

    private void Dissociate(AssetReference reference)
    {
        // Likewise, a disable followed by an unload finds no entry the second time and does
        // nothing.
        if (_trackedLevels.Remove(reference, out var objects)) objects.Dissociate();
    }
}
