using Engine;

namespace Tarnwick.UIManagement;

/// <summary>On a very narrow display the canvas keeps its width instead of its height.</summary>
public sealed class CanvasScalerAdjuster : Component
{
    private const float NARROW_WIDTH = 0.37f;

    [Authored(Required = true)] private CanvasScaler canvasScaler = null!;

    protected override void Starting()
    {
        Adjust();
        // The player may widen the window later, and then the height must fit again.
        canvasScaler.OnResized += Adjust;
    }

    private void Adjust() => canvasScaler.Match = Window.Size.X / Window.Size.Y < NARROW_WIDTH ? 0 : 1;
}
