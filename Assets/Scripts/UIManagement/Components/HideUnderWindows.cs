using System;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>Hides the buttons along the lower edge while a <see cref="LowWindow"/> covers one of them. Pieces of them would stick out otherwise.</summary>
public sealed class HideUnderWindows : CanvasComponent
{
    private LowWindows? _windows;
    private bool _hidden;

    [Authored(Required = true)] private CanvasGroup[] buttons = [];

    public void Construct(LowWindows? windows = null) => _windows = windows;

    // The window of the game may change its shape at any time.
    protected override void LateUpdating()
    {
        var hidden = _windows is { Shown.Count: > 0 } && _windows.Shown.Exists(window => IsInTheWay(window.GetPlace()));
        if (hidden == _hidden) return;
        _hidden = hidden;
        foreach (var button in buttons) (button.Alpha, button.BlocksRays) = hidden ? (0, false) : (1, true);
    }

    private bool IsInTheWay(Rect window) =>
        Array.Exists(buttons, button => button.Object.ActiveInHierarchy && button.RectTransform.GetScreenRect().Overlaps(window));
}
