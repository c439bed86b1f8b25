using System.Numerics;

namespace Engine;

/// <summary>Brings items of the content into view, for keys.</summary>
public partial class ScrollView
{
    private const float RevealSeconds = 0.15f;
    private const float NeighbourShown = 0.8f;

    private Tween? _reveal;

    /// <summary>Whether it is just bringing an item into view.</summary>
    public bool IsRevealing => _reveal is { IsActive: true };

    /// <summary>The nearest view in which an item can be scrolled, or null.</summary>
    public static ScrollView? Around(Transform item)
    {
        for (var at = item; at.Parent is { } parent; at = parent)
        {
            var list = parent.Object.GetInParents<ScrollView>();
            if (list?.Content == at && (list.GoesOn(Axis.Horizontal) || list.GoesOn(Axis.Vertical))) return list;
        }
        return null;
    }

    /// <summary>Whether there is more along this axis than fits.</summary>
    public bool GoesOn(Axis axis) => axis == Axis.Horizontal ? Horizontal && HorizontalNeeded : Vertical && VerticalNeeded;

    /// <summary>Scrolls until an item of the content shows, and most of the next one on each side, so that the player sees how it goes on.</summary>
    public void Reveal(RectTransform item)
    {
        if (Content is null || IsDragging) return;
        var (view, place) = (View.Rect, PlaceInView(item));
        var margin = Vector2.Clamp(place.Size * NeighbourShown, Vector2.Zero, Vector2.Max(view.Size - place.Size, Vector2.Zero) / 2);
        var move = Vector2.Max(view.Min - place.Min + margin, Vector2.Zero) + Vector2.Min(view.Max - place.Max - margin, Vector2.Zero);
        var start = Content.AnchoredPosition;
        var end = start + move + Overshoot(move);
        _velocity = Vector2.Zero;
        _reveal?.Kill();
        _reveal = Tweens.Run(0, 1, RevealSeconds, part => MoveContent(Vector2.Lerp(start, end, part))).Ease(Ease.OutQuad).For(this).Unscaled();
    }

    /// <summary>Ends the way there at once.</summary>
    public void FinishReveal() => _reveal?.Finish();
}
