using System.Numerics;
using Corvane.PoolManagement;
using Engine;

namespace Tarnwick.UIManagement;

public static class CanvasPoolExt
{
    /// <summary>A pooled copy at an anchored position, upright and in its own size, whatever its last user did to it.</summary>
    public static T SpawnAt<T>(this PoolManager pools, T template, Transform parent, Vector2 position) where T : Component
    {
        var copy = pools.Spawn(template, enable: false);
        var rect = (RectTransform)copy.Transform;
        rect.SetParent(parent, keepWorld: false);
        rect.LocalPosition = Vector3.Zero;
        (rect.AnchoredPosition, rect.LocalRotation, rect.LocalScale) = (position, Quaternion.Identity, Vector3.One);
        copy.Object.SetActive(true);
        return copy;
    }
}
