using System.Numerics;

namespace Engine;

/// <summary>A plain button: it gives way under the finger, springs back and tells of the click.</summary>
public sealed class PushButton : Control, IPointerDown, IPointerUp, IPointerClick
{
    private const float PressedScale = 0.9f;

    /// <summary>What shrinks while it is held. Leave the object itself out, or its edge would slip from under the finger.</summary>
    [Authored]
    public RectTransform? Body { get; set; }

    [Authored]
    public AuthoredEvent OnClick { get; private set; } = new();

    public void OnPointerDown(PointerEvent pointer)
    {
        if (pointer.IsPrimary && TakesInput) SetScale(PressedScale);
    }

    public void OnPointerUp(PointerEvent pointer) => SetScale(1);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.IsPrimary && TakesInput) OnClick.Invoke();
    }

    protected internal override void Disabling() => SetScale(1);

    private void SetScale(float scale)
    {
        if (Body is not null) Body.LocalScale = new Vector3(scale, scale, 1);
    }
}
