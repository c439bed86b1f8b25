using System.Collections.Generic;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Puts pooled decorations, such as a glow or sparks, behind the cell or in front of it.</summary>
public sealed class LayerModule : ItemElementModule
{
    private PoolManager _poolManager = null!;

    [Authored(Required = true)] public Transform BackgroundLayer { get; set; } = null!;
    [Authored(Required = true)] public Transform ForegroundLayer { get; set; } = null!;

    /// <summary>The decorations survive while the cell is inactive, for example on a hidden page.</summary>
    public bool KeepObjectsOnDisable { get; set; }

    public HashSet<LayerObject> BackgroundObjects { get; } = [];
    public HashSet<LayerObject> ForegroundObjects { get; } = [];

    public void Construct(PoolManager poolManager) => _poolManager = poolManager;

    public override void Initialize()
    {
        KeepObjectsOnDisable = false;
        base.Initialize();
    }

    public T SpawnBackgroundObject<T>(LayerObject layerObject) where T : class => Add<T>(BackgroundObjects, SpawnObject(layerObject, BackgroundLayer));

    public T SpawnForegroundObject<T>(LayerObject layerObject) where T : class => Add<T>(ForegroundObjects, SpawnObject(layerObject, ForegroundLayer));

    /// <summary>Returns the record with its instance filled in.</summary>
    public LayerObject SpawnObject(LayerObject layerObject, Transform parent)
    {
        var instance = layerObject.Instance ?? _poolManager.Spawn(layerObject.Template.Object).Transform;
        var rect = (RectTransform)instance.Transform;
        rect.AttachTo(parent);
        (rect.AnchoredPosition, rect.LocalScale) = (layerObject.AnchoredPositionOffset, layerObject.Scale);
        return layerObject with { Instance = instance };
    }

    public void Clear()
    {
        Return(BackgroundObjects);
        Return(ForegroundObjects);
    }

    public override void Disable()
    {
        if (!KeepObjectsOnDisable) Clear();
    }

    private static T Add<T>(HashSet<LayerObject> layer, LayerObject spawned) where T : class
    {
        layer.Add(spawned);
        return spawned.Instance!.Get<T>()!;
    }

    private void Return(HashSet<LayerObject> layer)
    {
        foreach (var item in layer)
            if (_poolManager.IsAlive()) _poolManager.Return(item.Template.Object, item.Instance!.Object);
        layer.Clear();
    }

    /// <param name="Instance">When it is null, a copy of the template is taken from the pool.</param>
    public record struct LayerObject(Component Template, Component? Instance, Vector2 AnchoredPositionOffset, Vector3 Scale);
}
