namespace Engine;

/// <summary>Makes the canvas on the same object receive pointer events. A canvas without one only displays.</summary>
public sealed class CanvasRaycaster : CanvasComponent
{
}
