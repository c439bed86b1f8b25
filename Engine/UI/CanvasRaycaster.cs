namespace Engine;

/// <summary>Lets presses reach what stands on the canvas of the same object. Without one a canvas only shows.</summary>
public sealed class CanvasRaycaster : CanvasComponent
{
}
