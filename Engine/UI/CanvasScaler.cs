using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Gives an overlay canvas the same size in units whatever the window measures, so that layouts are written once. What
/// is left over in a window of another shape comes in addition.
/// </summary>
public sealed class CanvasScaler : CanvasComponent
{
    private Vector2 _seen;

    /// <summary>The window has another size, or the canvas another scale.</summary>
    public event Action? OnResized;

    /// <summary>The size in units of the window that layouts are written for.</summary>
    [Authored]
    public Vector2 ReferenceSize { get; set; } = new(1242, 2208);

    /// <summary>0 keeps the width of the reference, 1 its height unless that would cut its width; between them both give way.</summary>
    [Authored]
    public float Match { get; set; } = 1;

    /// <summary>Pixels for one unit.</summary>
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

    /// <summary>Once per frame, after the canvas took its new size.</summary>
    internal void Notice()
    {
        if (_seen == Window.Size) return;
        _seen = Window.Size;
        OnResized?.Invoke();
    }
}
