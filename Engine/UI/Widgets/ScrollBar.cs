using System;
using System.Numerics;

namespace Engine;

/// <summary>A scroll bar. Its own rectangle is the track, along which its handle can be dragged.</summary>
public sealed class ScrollBar : Control, IPointerDown, IPotentialDrag, IDrag
{
    private float _value;
    private float _length = 1;
    private float _grip;

    [Authored]
    public Axis Axis { get; set; } = Axis.Vertical;

    [Authored]
    public RectTransform? Handle { get; set; }

    /// <summary>The position, from 0 at the left or bottom to 1 at the right or top.</summary>
    public float Value { get => _value; set => Set(value); }

    /// <summary>The length of the handle as a fraction of the track.</summary>
    public float Length
    {
        get => _length;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_length == value) return;
            _length = value;
            Show();
        }
    }

    [Authored]
    public AuthoredEvent<float> OnChanged { get; private set; } = new();

    public void Set(float value, bool notify = true)
    {
        value = Math.Clamp(value, 0, 1);
        if (_value == value) return;
        _value = value;
        Show();
        if (notify) OnChanged.Invoke(value);
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!TryPlace(pointer, out var place)) return;
        var start = _value * (1 - _length);
        // A press beside the handle moves its middle there.
        _grip = place >= start && place <= start + _length ? place - start : _length / 2;
        Follow(place);
    }

    /// <summary>Handled here so that a scroll view around it doesn't start to move.</summary>
    public void OnPotentialDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer)
    {
        if (TryPlace(pointer, out var place)) Follow(place);
    }

    protected internal override void Waking() => Show();

    private bool TryPlace(PointerEvent pointer, out float place)
    {
        place = 0;
        if (!pointer.IsPrimary || !TakesInput || !RectTransform.TryFromScreen(pointer.Position, out var point)) return false;
        var part = (point - RectTransform.Rect.Min) / Vector2.Max(RectTransform.Size, Vector2.One);
        place = Axis == Axis.Horizontal ? part.X : part.Y;
        return true;
    }

    private void Follow(float place)
    {
        if (_length < 1) Set((place - _grip) / (1 - _length));
    }

    private void Show()
    {
        if (Handle is null) return;
        var start = _value * (1 - _length);
        var horizontal = Axis == Axis.Horizontal;
        Handle.AnchorMin = horizontal ? new Vector2(start, 0) : new Vector2(0, start);
        Handle.AnchorMax = horizontal ? new Vector2(start + _length, 1) : new Vector2(1, start + _length);
    }
}
