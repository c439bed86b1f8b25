using Engine;

namespace Corvane.Utility;

/// <summary>Catches presses and draws nothing.</summary>
public sealed class EmptyRect : Graphic
{
    protected override void Draw(CanvasPen pen) { }
}
