using System.Numerics;
using Corvane.PoolManagement;
using Engine;

namespace Tarnwick.UIManagement;

/// <summary>Holds one pooled object that a widget shows for a while, such as a spinner or sparks.</summary>
public sealed class Borrowed<T>(PoolManager pools) where T : Component
{
    private (T Template, T Copy)? _held;

    /// <summary>Spawns the object unrotated and unscaled at an anchored position. If one is already held, returns that one.</summary>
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
        // The pools may already be destroyed when the program ends.
        if (pools.IsAlive()) pools.Return(template, copy);
    }
}
