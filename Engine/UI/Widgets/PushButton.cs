using System.Numerics;

namespace Engine;

/// <summary>A plain button. It shrinks while it is pressed and springs back.</summary>
public sealed class PushButton : Control, IPointerDown, IPointerUp, IPointerClick
{
    private const float PressedScale = 0.9f;

    private Tween? _spring;

    /// <summary>
    /// The part that shrinks while the button is pressed. Don't use the button's own object: its edge could move away from
    /// under the pointer.
    /// </summary>
    [Authored]
    public RectTransform? Body { get; set; }

    [Authored]
    public AuthoredEvent OnClick { get; private set; } = new();

    /// <summary>Without an action it only keeps clicks away from what lies behind it.</summary>
    bool IPointerClick.TakesInput => TakesInput && OnClick.HasListeners;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (pointer.IsPrimary && TakesInput) Spring(PressedScale, 0.08f, Ease.OutCubic);
    }

    public void OnPointerUp(PointerEvent pointer) => Spring(1, 0.2f, Ease.OutBack);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.IsPrimary && TakesInput) OnClick.Invoke();
    }

    protected internal override void Disabling()
    {
        _spring?.Kill();
        if (Body is not null) Body.LocalScale = Vector3.One;
    }

    private void Spring(float scale, float seconds, Ease ease)
    {
        _spring?.Kill();
        _spring = Body?.ScaleTo(scale, seconds).Ease(ease).Unscaled();
    }
}
