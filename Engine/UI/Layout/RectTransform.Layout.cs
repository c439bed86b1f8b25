using System.Numerics;

namespace Engine;

/// <summary>A size that a layout gave is only lent: otherwise what has grown in a wide window could never shrink again.</summary>
public sealed partial class RectTransform
{
    private Vector2 _ownSize;
    private Vector2 _givenDelta = new(float.NaN);

    /// <summary>The size that its file or some code gave it last.</summary>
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
