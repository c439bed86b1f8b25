using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Scales an overlay canvas so that a reference size always fits into the window. There are two, for tall and for wide windows, and
/// the one counts that shows everything larger. Between them nothing jumps, because at that border both give the same scale. A window
/// of another shape gets additional units in one direction.
/// </summary>
public sealed class CanvasScaler : CanvasComponent
{
    /// <summary>The size, in units, for which layouts are written.</summary>
    public static readonly Vector2 ReferenceSize = new(1242, 2208);

    /// <summary>The size for which the layout of a wide window is written. It has room for two columns of the other one.</summary>
    public static readonly Vector2 WideReferenceSize = new(2520, 1700);

    private Vector2 _seen;
    private bool _wasWide;

    /// <summary>Raised when the window's size or the scale changes. By then, every <see cref="WidePlace"/> has followed.</summary>
    public event Action? OnResized;

    /// <summary>Whether the window is wide enough for things to stand side by side. Cameras ask it too.</summary>
    public static bool IsWide => Fit(WideReferenceSize) >= Fit(ReferenceSize);

    /// <summary>The number of pixels that one unit takes.</summary>
    public float Factor => MathF.Max(Fit(WideReferenceSize), Fit(ReferenceSize));

    protected internal override void Enabling()
    {
        (_seen, _wasWide) = (Window.Size, IsWide);
        Get<Canvas>()?.Settle();
    }

    /// <summary>Follows a change of the window. Called once per frame, after the canvas has its new size.</summary>
    internal void Notice()
    {
        if (_seen == Window.Size) return;
        _seen = Window.Size;
        if (_wasWide != IsWide)
        {
            _wasWide = IsWide;
            foreach (var place in Object.GetAllInChildren<WidePlace>()) place.Follow();
        }
        OnResized?.Invoke();
    }

    private static float Fit(Vector2 reference)
    {
        var ratio = Vector2.Max(Window.Size, Vector2.One) / reference;
        return MathF.Min(ratio.X, ratio.Y);
    }
}
