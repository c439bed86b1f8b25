/*
 * Keeps a view and its two scroll bars in step in both directions. A bar's OnChanged event moves
 * the content through FollowHorizontalBar or FollowVerticalBar. In return, Advance calls ShowBars
 * when the bounds of the view or the content have changed, which updates the bars and the
 * viewport's edges. Enabling and Disabling add and remove the listeners.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>When a scroll bar shows.</summary>
public enum ScrollBarRule
{
    /// <summary>
    /// Show doesn't touch the bar's active state under this rule, so a bar that other code has
    /// switched off stays off.
    /// </summary>
    Always = 0,

    /// <summary>Only while the content is larger than the view.</summary>
    WhenNeeded = 1,

    /// <summary>Like <see cref="WhenNeeded"/>, and the viewport uses the room of a hidden bar.</summary>
    WhenNeededAndExpand = 2,
}

/// <summary>The scroll bars of a view.</summary>
public partial class ScrollView
{
    [Authored]
    public ScrollBar? HorizontalBar { get; set => Change(ref field, value); }

    [Authored]
    public ScrollBar? VerticalBar { get; set => Change(ref field, value); }

    [Authored]
    public ScrollBarRule HorizontalBarRule { get; set; }

    [Authored]
    public ScrollBarRule VerticalBarRule { get; set; }

    /// <summary>The gap between the viewport and a bar beside it.</summary>
    [Authored]
    public float BarSpacing { get; set; }

    private void Change(ref ScrollBar? field, ScrollBar? value)
    {
        // Both bars are released before the swap, because the old one can't be reached through the
        // field afterwards. Both are then added again, so the unchanged bar isn't heard twice.
        if (Hooks.Running) ForgetBars();
        field = value;
        if (Hooks.Running) HearBars();
    }

    private void HearBars()
    {
        HorizontalBar?.OnChanged.Add(FollowHorizontalBar);
        VerticalBar?.OnChanged.Add(FollowVerticalBar);
    }

    private void ForgetBars()
    {
        HorizontalBar?.OnChanged.Remove(FollowHorizontalBar);
        VerticalBar?.OnChanged.Remove(FollowVerticalBar);
    }

    private void FollowHorizontalBar(float value) => HorizontalPosition = value;

    private void FollowVerticalBar(float value) => VerticalPosition = value;

    private void ShowBars(Vector2 over)
    {
        if (HorizontalBar is null && VerticalBar is null) return;
        var (view, content) = (View.Rect, ContentBounds);
        Show(HorizontalBar, HorizontalBarRule, view.Width, content.Width, over.X, HorizontalPosition);
        Show(VerticalBar, VerticalBarRule, view.Height, content.Height, over.Y, VerticalPosition);
        if (Viewport is null) return;
        var end = Viewport.OffsetMax;
        var start = Viewport.OffsetMin;
        // Show has already updated ActiveSelf. A bar 20 wide with a gap of 4 puts the right offset
        // at -24, and a hidden one puts it back to 0.
        if (VerticalBarRule == ScrollBarRule.WhenNeededAndExpand && VerticalBar is not null)
            end.X = VerticalBar.Object.ActiveSelf ? -VerticalBar.RectTransform.Size.X - BarSpacing : 0;
        if (HorizontalBarRule == ScrollBarRule.WhenNeededAndExpand && HorizontalBar is not null)
            start.Y = HorizontalBar.Object.ActiveSelf ? HorizontalBar.RectTransform.Size.Y + BarSpacing : 0;
        (Viewport.OffsetMin, Viewport.OffsetMax) = (start, end);
    }

    private static void Show(ScrollBar? bar, ScrollBarRule rule, float view, float content, float over, float value)
    {
        if (bar is null) return;
        if (rule != ScrollBarRule.Always) bar.Object.SetActive(content > view + 0.01f);
        // Pulling past the end shortens the bar: a view of 200 on content of 800 gives 0.25, but
        // 0.2 while it is 40 past the end. Content without any size gives a full bar and avoids
        // dividing by zero.
        bar.Length = content > 0 ? Math.Clamp((view - MathF.Abs(over)) / content, 0, 1) : 1;
        bar.Set(value, false);
    }
}
