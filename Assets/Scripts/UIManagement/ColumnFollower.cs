using System;
using Engine;

namespace Tarnwick.UIManagement;

/// <summary>
/// Spans the window in the street, and the column of a screen that covers it. So what hangs at its edges stays near the prices in a wide
/// window too.
/// </summary>
public sealed class ColumnFollower : CanvasComponent
{
    private const string Column = "Backdrop/Column";

    private ScreenManager _screenManager = null!;
    private UIScreen? _screen;
    private RectTransform? _column;

    public void Construct(ScreenManager screenManager) => _screenManager = screenManager;

    protected override void LateUpdating()
    {
        if (_screen != _screenManager.Active) (_screen, _column) = (_screenManager.Active, _screenManager.Active?.Transform.Find(Column) as RectTransform);
        var width = _column.IsAlive() ? Math.Min(0, _column.Size.X - RectTransform.ParentRect!.Size.X) : 0;
        if (RectTransform.SizeDelta.X != width) RectTransform.SizeDelta = RectTransform.SizeDelta with { X = width };
    }
}
