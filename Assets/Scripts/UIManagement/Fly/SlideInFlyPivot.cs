using Engine;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.UIManagement.Fly;

/// <summary>
/// A tab that waits beyond the window's edge and slides in for a few seconds while rewards fly to it. It lies over all popups, so it
/// leaves when one opens.
/// </summary>
public abstract class SlideInFlyPivot : InventoryFlyPivot
{
    private readonly Subscriptions _whileScreenOpen = new();
    private ScreenManager _screenManager = null!;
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

    public void Construct(ScreenManager screenManager) => _screenManager = screenManager;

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

    protected override void Starting() => _screenManager.OnActiveChanged += OnScreenChanged;

    protected override void Destroying()
    {
        _screenManager.OnActiveChanged -= OnScreenChanged;
        _whileScreenOpen.Clear();
    }

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        _whileScreenOpen.Clear();
        if (change.Opened?.Popups is { } popups) _whileScreenOpen.Add(() => popups.OnOpen += OnPopupOpen, () => popups.OnOpen -= OnPopupOpen);
    }

    private void OnPopupOpen(UIPopup popup)
    {
        if (Shown) Hide();
    }

    private void Hide()
    {
        Shown = false;
        _hideLater?.Kill();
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
