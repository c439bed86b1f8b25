using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>A tab that waits beyond the window's edge and slides in for a few seconds while rewards fly to it.</summary>
public abstract class SlideInFlyPivot : InventoryFlyPivot
{
    private Tween? _slide;
    private Tween? _hideLater;

    [Authored(Required = true)] private RectTransform slideTransform = null!;
    [Authored] private float slideInPositionX;
    [Authored] private float slideInDuration = 0.25f;
    [Authored] private Ease slideInEase = Ease.OutBack;
    [Authored] private float slideOutPositionX = -200;
    [Authored] private float slideOutDuration = 0.25f;
    [Authored] private Ease slideOutEase = Ease.InBack;
    [Authored] private float showDuration = 4;

    public bool Shown { get; private set; }

    public override void PopIcon()
    {
        base.PopIcon();
        if (!Shown) Show();
    }

    public override void Show()
    {
        Shown = true;
        Slide(slideInPositionX, slideInDuration, slideInEase);
        _hideLater?.Kill();
        _hideLater = Tweens.Later(showDuration, Hide).For(this).Unscaled();
    }

    private void Hide()
    {
        Shown = false;
        Slide(slideOutPositionX, slideOutDuration, slideOutEase);
    }

    private void Slide(float x, float seconds, Ease ease)
    {
        _slide?.Kill();
        _slide = slideTransform.MoveAnchoredXTo(x, seconds).Ease(ease).Unscaled();
    }
}

/// <summary>The bag that is used when the open screen shows none of its own.</summary>
public sealed class InventorySlideInFlyPivot : SlideInFlyPivot;

/// <summary>The landing point of rewards in the campaign shop.</summary>
public sealed class CampaignShopSlideInFlyPivot : SlideInFlyPivot;
