using System;
using System.Numerics;
using Corvane.Utility;
using Engine;

namespace Corvane.UI3DPreview;

/// <summary>The little stage of one preview, far away from the game's world: a camera, a light and the shown object.</summary>
public sealed class PreviewEnvironment : Component
{
    public event Action? OnTargetSpawned;

    [Authored(Required = true)] public PreviewCamera Camera { get; private set; } = null!;
    [Authored(Required = true)] public PreviewLight Light { get; private set; } = null!;

    public Preview Preview
    {
        get;
        internal set
        {
            field = value;
            Object.SetLayerRecursive(value.Layer);
            Camera.Environment = this;
            Light.Environment = this;
        }
    } = null!;

    /// <summary>The shown object. It belongs to the environment: the next one takes its place for good.</summary>
    public SceneObject? Target
    {
        get;
        internal set
        {
            if (field.IsAlive() && field != value)
            {
                // Destroyed at the end of the frame, but no longer in its picture.
                field.SetActive(false);
                field.Destroy();
            }
            field = value;
            if (value is null) return;
            Place(value);
            OnTargetSpawned?.Invoke();
        }
    }

    private void Place(SceneObject target)
    {
        target.Transform.SetParent(Transform, false);
        target.SetLayerRecursive(Preview.Layer);
        if (target.Transform.LocalPosition.LengthSquared() >= 9.9999994e-11f)
            Log.Error("[UI3DPreview] Prefab local position is not zeroed!", Preview.Object);
        target.Transform.LocalPosition = Vector3.Zero;
        target.Transform.Rotation = Quaternion.Identity;
    }
}
