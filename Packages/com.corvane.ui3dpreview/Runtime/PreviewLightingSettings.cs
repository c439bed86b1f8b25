/*
 * Stores the settings of a preview's light and announces each assignment through OnChanged, on
 * which the light applies them all again.
 */
using System;
using System.Numerics;
using Engine;

namespace Corvane.UI3DPreview;

/// <summary>The preview's own light. Without it, the object is lit by the world's light.</summary>
public sealed class PreviewLightingSettings
{
    public event Action? OnChanged;

    [Authored] public bool Enable { get; set => Set(out field, value); }
    [Authored] public Vector3 Position { get; set => Set(out field, value); } = new(0, 0, -2.5f);

    /// <summary>In degrees.</summary>
    [Authored] public Vector3 Rotation { get; set => Set(out field, value); }

    [Authored] public LightType Type { get; set => Set(out field, value); } = LightType.Directional;
    [Authored] public Color Color { get; set => Set(out field, value); } = Color.White;
    [Authored] public float Intensity { get; set => Set(out field, value); } = 1;

    private void Set<T>(out T field, T value)
    {
        // Stored before the event, since handlers read the property back. Assigning an equal value
        // raises it too, so a handler that sets a property here would call itself again.
        field = value;
        OnChanged?.Invoke();
    }
}
