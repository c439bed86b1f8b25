using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Motions;

/// <summary>
/// A part of a popup that isn't always there, such as the rewards of a letter. Without it, the window is lower, and what is left stands
/// in one column, also in a wide window.
/// </summary>
public sealed class OptionalPart : CanvasComponent
{
    [Authored(Required = true)] private RectTransform window = null!;

    /// <summary>What the part adds to the height of the window in one column.</summary>
    [Authored] private float height;

    private bool _missing;

    public void Show(bool shown)
    {
        if (_missing == !shown) return;
        _missing = !shown;
        var places = window.Object.GetAllInChildren<WidePlace>();
        foreach (var place in places) place.Enabled = false;
        window.SizeDelta += new Vector2(0, shown ? height : -height);
        foreach (var place in places) place.Enabled = shown;
        Object.SetActive(shown);
    }
}
