using System;
using System.Numerics;

namespace Engine;

/// <summary>A slider. Its own rectangle is the track.</summary>
public sealed class Slider : Control, IPointerDown, IPointerClick, IPotentialDrag, IDrag
{
    private float _value;

    [Authored]
    public float Min { get; set => Change(ref field, value); }

    [Authored]
    public float Max { get; set => Change(ref field, value); } = 1;

    /// <summary>Stops at whole numbers only.</summary>
    [Authored]
    public bool Whole { get; set; }

    [Authored]
    public Axis Axis { get; set; }

    /// <summary>Setting it raises the event. <see cref="Set"/> can change it silently.</summary>
    [Authored]
    public float Value { get => _value; set => Set(value); }

    /// <summary>The value as a fraction, from 0 at Min to 1 at Max.</summary>
    public float Part => Max > Min ? Math.Clamp((_value - Min) / (Max - Min), 0, 1) : 0;

    /// <summary>Stretched from the start of its parent up to the value.</summary>
    [Authored]
    public RectTransform? Fill { get; set; }

    /// <summary>Moved to the value within its parent.</summary>
    [Authored]
    public RectTransform? Handle { get; set; }

    [Authored]
    public AuthoredEvent<float> OnChanged { get; private set; } = new();

    public void Set(float value, bool notify = true)
    {
        // While a content file is being read, the range may not be set yet.
        if (Hooks.Woke) value = Fit(value);
        if (_value == value) return;
        _value = value;
        if (!Hooks.Woke) return;
        Show();
        if (notify) OnChanged.Invoke(value);
    }

    /// <summary>Moves it by so many tenths of its range, but by a whole number if it stops at those only.</summary>
    public void Step(int tenths)
    {
        var step = (Max - Min) / 10;
        Set(_value + tenths * (Whole ? MathF.Max(1, MathF.Round(step)) : step));
    }

    public void OnPointerDown(PointerEvent pointer) => Follow(pointer);

    /// <summary>The press has moved it already. A click makes it something that the keys can select.</summary>
    public void OnPointerClick(PointerEvent pointer) { }

    /// <summary>Handled here so that a scroll view around it doesn't start to move.</summary>
    public void OnPotentialDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected internal override void Waking()
    {
        _value = Fit(_value);
        Show();
    }

    private float Fit(float value)
    {
        value = Math.Clamp(value, Min, Math.Max(Min, Max));
        return Whole ? MathF.Round(value) : value;
    }

    private void Change(ref float field, float value)
    {
        field = value;
        if (!Hooks.Woke) return;
        Set(_value);
        Show();
    }

    private void Follow(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || !TakesInput) return;
        var track = Handle?.ParentRect ?? RectTransform;
        if (!track.TryFromScreen(pointer.Position, out var point)) return;
        var place = (point - track.Rect.Min) / Vector2.Max(track.Size, Vector2.One);
        Set(Min + (Max - Min) * Math.Clamp(Axis == Axis.Horizontal ? place.X : place.Y, 0, 1));
    }

    private void Show()
    {
        var end = Axis == Axis.Horizontal ? new Vector2(Part, 1) : new Vector2(1, Part);
        if (Fill is not null) Fill.AnchorMax = end;
        if (Handle is null) return;
        var at = Axis == Axis.Horizontal ? new Vector2(Part, 0.5f) : new Vector2(0.5f, Part);
        (Handle.AnchorMin, Handle.AnchorMax) = (at, at);
    }
}
