using System.Numerics;

namespace Engine;

/// <summary>
/// What a finger or a mouse button does to the interface. The same object serves one finger from press to release, so
/// keep what you need of it, not the event itself.
/// </summary>
public sealed class PointerEvent
{
    internal PointerEvent(int pointer, MouseButton button) => (Pointer, Button) = (pointer, button);

    /// <summary>The finger. 0 is also the mouse.</summary>
    public int Pointer { get; }

    /// <summary>Left for every finger.</summary>
    public MouseButton Button { get; }

    public bool IsPrimary => Button == MouseButton.Left;

    /// <summary>In pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Since the frame before.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Notches of the wheel; y is positive when it turns away from the player.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>It has moved far enough to be a drag. No click follows.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>The topmost thing under the pointer.</summary>
    public CanvasHit? Hit { get; internal set; }
}
