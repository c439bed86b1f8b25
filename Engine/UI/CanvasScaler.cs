using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Scales an overlay canvas so that the reference size always fits into the window. Layouts are written for that size. A
/// window of another shape gets additional units in one direction.
/// </summary>
public sealed class CanvasScaler : CanvasComponent
{
    private Vector2 _seen;

    /// <summary>Raised when the window's size or the scale changes.</summary>
    public event Action? OnResized;

    /// <summary>The size, in units, for which layouts are written.</summary>
    [Authored]
    public Vector2 ReferenceSize { get; set; } = new(1242, 2208);

    /// <summary>
    /// At 0 the canvas is exactly as wide as the reference, at 1 exactly as high, unless its width wouldn't fit then. Values
    /// in between mix the two.
    /// </summary>
    [Authored]
    public float Match { get; set; } = 1;

    /// <summary>The number of pixels that one unit takes.</summary>
    public float Factor
    {
        get
        {
            var ratio = Vector2.Max(Window.Size, Vector2.One) / Vector2.Max(ReferenceSize, Vector2.One);
            return MathF.Min(MathF.Pow(ratio.X, 1 - Match) * MathF.Pow(ratio.Y, Match), ratio.X);
        }
    }

    protected internal override void Enabling()
    {
        _seen = Window.Size;
        Get<Canvas>()?.Settle();
    }

    /// <summary>Raises <see cref="OnResized"/> if necessary. Called once per frame, after the canvas has its new size.</summary>
    internal void Notice()
    {
        if (_seen == Window.Size) return;
        _seen = Window.Size;
        OnResized?.Invoke();
    }
}
