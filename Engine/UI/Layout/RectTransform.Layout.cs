using System.Numerics;

namespace Engine;

/// <summary>
/// Remembers a rectangle's own size while a layout has changed it. Without that, what has grown in a wide window could never
/// shrink again.
/// </summary>
public sealed partial class RectTransform
{
    private Vector2 _ownSize;
    private Vector2 _givenDelta = new(float.NaN);

    /// <summary>The size before a layout changed it, as the content file or code has set it.</summary>
    internal float OwnSize(Axis axis) => SizeDelta[(int)axis] == _givenDelta[(int)axis] ? _ownSize[(int)axis] : Size[(int)axis];

    internal override void ChildSwitched()
    {
        if (Get<LayoutGroup>() is { Enabled: true }) Layouts.MarkDirty(this);
    }

    internal void GiveSize(Axis axis, float size)
    {
        _ownSize[(int)axis] = OwnSize(axis);
        SetSize(axis, size);
        _givenDelta[(int)axis] = SizeDelta[(int)axis];
    }
}
