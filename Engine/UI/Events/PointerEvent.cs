using System.Numerics;

namespace Engine;

/// <summary>An event of a finger or a mouse button. The same object is reused from press to release, so copy what you need later.</summary>
public sealed class PointerEvent
{
    internal PointerEvent(int pointer, MouseButton button) => (Pointer, Button) = (pointer, button);

    /// <summary>The number of the finger. The mouse is 0.</summary>
    public int Pointer { get; }

    /// <summary>The mouse button. For a finger it is always Left.</summary>
    public MouseButton Button { get; }

    public bool IsPrimary => Button == MouseButton.Left;

    /// <summary>In pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The position at which the press began.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement since the previous frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Notches of the wheel; y is positive when it turns away from the player.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>True once the pointer has moved far enough to be dragging. Then no click follows.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>Whether the pointer is far from where the press began, also where nothing can be dragged.</summary>
    public bool IsAway => Vector2.Distance(Position, PressPosition) >= Pointers.DragDistance;

    /// <summary>The topmost graphic under the pointer.</summary>
    public CanvasHit? Hit { get; internal set; }
}
