using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>Put this on the window of a popup that stands at the lower edge and dims nothing. Buttons that it would cut off hide.</summary>
public sealed class LowWindow : CanvasComponent
{
    private LowWindows? _windows;

    /// <summary>The service is null when a layout is shown outside the game.</summary>
    public void Construct(LowWindows? windows = null) => _windows = windows;

    /// <summary>The pixels that it covers once it has popped in.</summary>
    internal Rect GetPlace()
    {
        var parent = RectTransform.ParentRect!;
        var outside = parent.GetScreenRect();
        var unit = outside.Width / parent.Size.X;
        var corner = new Vector2(RectTransform.LocalPosition.X, RectTransform.LocalPosition.Y) + RectTransform.Rect.Min - parent.Rect.Min;
        return new Rect(outside.Min + corner * unit, RectTransform.Size * unit);
    }

    protected override void Enabling() => _windows?.Shown.Add(this);

    protected override void Disabling() => _windows?.Shown.Remove(this);
}

/// <summary>The windows that stand at the lower edge at the moment.</summary>
public sealed class LowWindows
{
    internal List<LowWindow> Shown { get; } = [];
}
