using System;
using Engine;

namespace Corvane.UI3DPreview;

public sealed class PreviewPerformanceSettings
{
    [Authored] public bool limitFrameRate;

    /// <summary>In frames per second.</summary>
    [Authored] public float frameRateLimit = 30;

    public event Action? OnChanged;

    /// <summary>Pixels for one unit of the canvas. Counts from the next picture that is made.</summary>
    [Authored]
    public float RenderScale
    {
        get;
        set
        {
            field = value;
            OnChanged?.Invoke();
        }
    } = 1;
}
