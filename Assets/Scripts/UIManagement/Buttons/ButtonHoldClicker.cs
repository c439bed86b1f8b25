using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Repeats a button's action while it is held, as the plus of an amount does.</summary>
public sealed class ButtonHoldClicker : Component, IPointerDown, IPointerUp
{
    private bool _held;
    private double _pressedAt;
    private double _repeatedAt;

    /// <summary>Left out, it is the one on the same object.</summary>
    [Authored] private Button? button;

    [Authored] private float delayBetweenClicks = 0.1f;
    [Authored] private float delayBeforeFirstClick = 0.5f;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!pointer.IsPrimary) return;
        _pressedAt = _repeatedAt = Time.RealNow;
        _held = true;
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.IsPrimary) _held = false;
    }

    protected override void Waking() => button ??= Get<Button>();

    protected override void Updating()
    {
        if (!_held || Time.RealNow - _pressedAt < delayBeforeFirstClick || Time.RealNow - _repeatedAt < delayBetweenClicks) return;
        _repeatedAt = Time.RealNow;
        button!.OnClick.Invoke();
    }

    /// <summary>The release won't reach it any more.</summary>
    protected override void Disabling() => _held = false;
}
