using System.Numerics;

namespace Engine;

/// <summary>A switch that changes with each click.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private const float SlideSeconds = 0.12f;

    private bool _isOn;
    private Tween? _slide;

    /// <summary>Setting it raises the event. <see cref="Set"/> can change it silently.</summary>
    [Authored]
    public bool IsOn { get => _isOn; set => Set(value); }

    /// <summary>Shown while it is on.</summary>
    [Authored]
    public SceneObject? OnLook { get; set; }

    /// <summary>Shown while it is off.</summary>
    [Authored]
    public SceneObject? OffLook { get; set; }

    /// <summary>Slides from the left to the right end of its parent when it is switched on.</summary>
    [Authored]
    public RectTransform? Knob { get; set; }

    [Authored]
    public AuthoredEvent<bool> OnChanged { get; private set; } = new();

    public void Set(bool on, bool notify = true)
    {
        if (_isOn == on) return;
        _isOn = on;
        if (!Hooks.Woke) return;
        Show();
        Slide();
        if (notify) OnChanged.Invoke(on);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.IsPrimary && TakesInput) Set(!_isOn);
    }

    protected internal override void Waking()
    {
        Show();
        PlaceKnob(_isOn ? 1 : 0);
    }

    protected internal override void Disabling()
    {
        if (_slide is null) return;
        _slide.Kill();
        PlaceKnob(_isOn ? 1 : 0);
    }

    private void Show()
    {
        OnLook?.SetActive(_isOn);
        OffLook?.SetActive(!_isOn);
    }

    private void Slide()
    {
        _slide?.Kill();
        if (Knob is null || !Object.ActiveInHierarchy) PlaceKnob(_isOn ? 1 : 0);
        else _slide = Tweens.Run(Knob.AnchorMin.X, _isOn ? 1 : 0, SlideSeconds, PlaceKnob).For(this).Unscaled();
    }

    private void PlaceKnob(float part)
    {
        if (Knob is null) return;
        var side = new Vector2(part, 0.5f);
        (Knob.AnchorMin, Knob.AnchorMax, Knob.Pivot) = (side, side, side);
    }
}
