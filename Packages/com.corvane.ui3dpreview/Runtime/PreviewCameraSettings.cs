using System;
using System.Numerics;
using Engine;

namespace Corvane.UI3DPreview;

/// <summary>How the shown object is looked at. Every setting takes effect at once.</summary>
public sealed class PreviewCameraSettings
{
    /// <summary>Clears the picture before each drawing, also where the environment's own camera draws over the last one.</summary>
    [Authored] public bool clearGLBufferBeforeRendering;

    public event Action? OnChanged;

    /// <summary>From the pivot, about which the rotation turns the camera.</summary>
    [Authored] public Vector3 Position { get; set => Set(out field, value); } = new(0, 0, -3.5f);

    /// <summary>In degrees.</summary>
    [Authored] public Vector3 Rotation { get; set => Set(out field, value); }

    [Authored] public bool Orthographic { get; set => Set(out field, value); }
    [Authored] public float OrthographicSize { get; set => Set(out field, value); } = 5;
    [Authored] public float FOV { get; set => Set(out field, value); } = 35;
    [Authored] public bool LookAtTarget { get; set => Set(out field, value); }
    [Authored] public Color BackgroundColor { get; set => Set(out field, value); } = new(0, 0, 0, 0);

    private void Set<T>(out T field, T value)
    {
        field = value;
        OnChanged?.Invoke();
    }
}
