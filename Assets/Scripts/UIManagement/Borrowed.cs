using System.Numerics;
using Corvane.PoolManagement;
using Engine;

namespace Tarnwick.UIManagement;

/// <summary>One pooled copy that a widget shows for a while, such as a spinner or sparks.</summary>
public sealed class Borrowed<T>(PoolManager pools) where T : Component
{
    private (T Template, T Copy)? _held;

    /// <summary>Upright and in its own size at an anchored position. While it holds one, it gives that.</summary>
    public T Take(T template, Transform parent, Vector2 position)
    {
        if (_held is { } held) return held.Copy;
        var copy = pools.Spawn(template, enable: false);
        _held = (template, copy);
        var rect = (RectTransform)copy.Transform;
        rect.SetParent(parent, keepWorld: false);
        rect.LocalPosition = Vector3.Zero;
        (rect.AnchoredPosition, rect.LocalRotation, rect.LocalScale) = (position, Quaternion.Identity, Vector3.One);
        copy.Object.SetActive(true);
        return copy;
    }

    public void Return()
    {
        if (_held is not var (template, copy)) return;
        _held = null;
        // At the end of the run the pools may be gone first.
        if (pools.IsAlive()) pools.Return(template, copy);
    }
}
