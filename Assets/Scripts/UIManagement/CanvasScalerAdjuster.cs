using Engine;

namespace Tarnwick.UIManagement;

/// <summary>On a very narrow display the canvas keeps its width instead of its height.</summary>
public sealed class CanvasScalerAdjuster : Component
{
    private const float NARROW_WIDTH = 0.37f;

    [Authored(Required = true)] private CanvasScaler canvasScaler = null!;

    protected override void Starting()
    {
        if (Window.Size.X / Window.Size.Y < NARROW_WIDTH) canvasScaler.Match = 0;
    }
}
