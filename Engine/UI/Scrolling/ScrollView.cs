using System;
using System.Numerics;

namespace Engine;

/// <summary>What happens at the end of the content.</summary>
public enum ScrollLimit
{
    Unrestricted = 0,

    /// <summary>The content can be pulled past its end and springs back.</summary>
    Elastic = 1,

    /// <summary>The content stops at its end.</summary>
    Clamped = 2,
}

/// <summary>
/// Scrolls content that is larger than its viewport, by dragging, wheel or scroll bars. It ignores the time scale. The
/// viewport needs a <see cref="RectMask"/>.
/// </summary>
[Order(200)]
public partial class ScrollView : CanvasComponent, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IWheel
{
    private const float Rubber = 0.55f;

    private Vector2 _velocity;
    private Vector2 _pressPoint;
    private Vector2 _contentAtPress;
    private Vector2 _lastPosition;
    private (Rect View, Rect Content) _shown;
    private (int Content, int View, Vector2 Size, Vector2 ViewSize) _resting;

    [Authored]
    public RectTransform? Content { get; set; }

    /// <summary>The visible area. If it is null, the object's own rectangle is used.</summary>
    [Authored]
    public RectTransform? Viewport { get; set; }

    [Authored]
    public bool Horizontal { get; set; }

    [Authored]
    public bool Vertical { get; set; } = true;

    [Authored]
    public ScrollLimit Limit { get; set; } = ScrollLimit.Elastic;

    /// <summary>The seconds that springing back takes.</summary>
    [Authored]
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Whether the content keeps moving after the release.</summary>
    [Authored]
    public bool Inertia { get; set; } = true;

    /// <summary>The fraction of the speed that is left one second after the release.</summary>
    [Authored]
    public float DecelerationRate { get; set; } = 0.135f;

    /// <summary>The units that one notch of the wheel scrolls.</summary>
    [Authored]
    public float ScrollSensitivity { get; set; } = 120;

    /// <summary>Raised with the new <see cref="NormalizedPosition"/>.</summary>
    [Authored]
    public AuthoredEvent<Vector2> OnValueChanged { get; private set; } = new();

    public RectTransform View => Viewport ?? RectTransform;

    /// <summary>In units per second.</summary>
    public Vector2 Velocity { get => _velocity; set => _velocity = value; }

    public bool IsDragging { get; protected set; }

    public bool HorizontalNeeded => ContentBounds.Width > View.Size.X + 0.01f;

    public bool VerticalNeeded => ContentBounds.Height > View.Size.Y + 0.01f;

    /// <summary>The scroll position from 0 to 1: 0 0 shows the lower left end of the content, 1 1 the upper right end.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(GetNormalized(Axis.Horizontal), GetNormalized(Axis.Vertical));
        set
        {
            SetNormalized(Axis.Horizontal, value.X);
            SetNormalized(Axis.Vertical, value.Y);
        }
    }

    public float HorizontalPosition { get => GetNormalized(Axis.Horizontal); set => SetNormalized(Axis.Horizontal, value); }

    public float VerticalPosition { get => GetNormalized(Axis.Vertical); set => SetNormalized(Axis.Vertical, value); }

    public void StopMovement() => _velocity = Vector2.Zero;

    public virtual void OnPotentialDrag(PointerEvent pointer)
    {
        if (!pointer.IsPrimary) return;
        _velocity = Vector2.Zero;
        _reveal?.Kill();
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || Content is null) return;
        if (!View.TryFromScreen(pointer.Position, out _pressPoint)) _pressPoint = Vector2.Zero;
        _contentAtPress = Content.AnchoredPosition;
        IsDragging = true;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || !IsDragging || Content is null || !View.TryFromScreen(pointer.Position, out var point)) return;
        var position = _contentAtPress + point - _pressPoint;
        var over = Overshoot(position - Content.AnchoredPosition);
        position += over;
        if (Limit == ScrollLimit.Elastic) position -= new Vector2(Stretch(over.X, View.Size.X), Stretch(over.Y, View.Size.Y));
        MoveContent(position);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (pointer.IsPrimary) IsDragging = false;
    }

    public virtual void OnWheel(PointerEvent pointer)
    {
        if (Content is null) return;
        var delta = new Vector2(pointer.Scroll.X, -pointer.Scroll.Y);
        // If only one axis scrolls, a horizontal wheel moves it too.
        if (Vertical && !Horizontal) delta = new Vector2(0, MathF.Abs(delta.X) > MathF.Abs(delta.Y) ? delta.X : delta.Y);
        if (Horizontal && !Vertical) delta = new Vector2(MathF.Abs(delta.Y) > MathF.Abs(delta.X) ? delta.Y : delta.X, 0);
        delta *= ScrollSensitivity;
        if (Limit == ScrollLimit.Clamped) delta += Overshoot(delta);
        MoveContent(Content.AnchoredPosition + delta);
    }

    /// <summary>Moves the content by one frame of inertia and springing back. It is called each frame.</summary>
    public virtual void Advance()
    {
        if (Content is null) return;
        var state = (Content.Version, View.Version, Content.Size, View.Size);
        if (!IsDragging && _velocity == Vector2.Zero && state == _resting) return;
        var delta = Time.RealDelta;
        if (!IsDragging) RunOut(delta);
        else if (Inertia && delta > 0)
            _velocity = Vector2.Lerp(_velocity, (Content.AnchoredPosition - _lastPosition) / delta, Math.Clamp(delta * 10, 0, 1));
        _lastPosition = Content.AnchoredPosition;
        var shown = (View.Rect, ContentBounds);
        if (shown != _shown)
        {
            _shown = shown;
            ShowBars(Overshoot(Vector2.Zero));
            OnValueChanged.Invoke(NormalizedPosition);
        }
        _resting = Overshoot(Vector2.Zero) == Vector2.Zero || Limit != ScrollLimit.Elastic ? (Content.Version, View.Version, Content.Size, View.Size) : default;
    }

    protected internal override void LateUpdating() => Advance();

    protected internal override void Enabling()
    {
        _resting = default;
        _shown = default;
        if (Content is not null) _lastPosition = Content.AnchoredPosition;
        HearBars();
    }

    protected internal override void Disabling()
    {
        IsDragging = false;
        _velocity = Vector2.Zero;
        ForgetBars();
    }

    protected virtual void MoveContent(Vector2 position)
    {
        var now = Content!.AnchoredPosition;
        position = new Vector2(Horizontal ? position.X : now.X, Vertical ? position.Y : now.Y);
        if ((position - now).LengthSquared() > 1e-10f) Content.AnchoredPosition = position;
    }

    private void RunOut(float delta)
    {
        var over = Overshoot(Vector2.Zero);
        if (over == Vector2.Zero && _velocity == Vector2.Zero) return;
        var position = Content!.AnchoredPosition;
        position.X = RunOut(position.X, over.X, ref _velocity.X, delta);
        position.Y = RunOut(position.Y, over.Y, ref _velocity.Y, delta);
        if (Limit == ScrollLimit.Clamped) position += Overshoot(position - Content.AnchoredPosition);
        MoveContent(position);
    }

    private float RunOut(float position, float over, ref float velocity, float delta)
    {
        if (Limit == ScrollLimit.Elastic && over != 0)
        {
            var settled = Glide.Settle(position, position + over, ref velocity, Elasticity, delta);
            if (MathF.Abs(velocity) >= 1 || MathF.Abs(position + over - settled) > 0.1f) return settled;
            velocity = 0;
            return position + over;
        }
        velocity = Inertia ? velocity * MathF.Pow(DecelerationRate, delta) : 0;
        if (MathF.Abs(velocity) < 1) velocity = 0;
        return position + velocity * delta;
    }

    /// <summary>The shown distance of a pull past the end. It grows more and more slowly.</summary>
    private static float Stretch(float over, float view) =>
        (1 - 1 / (MathF.Abs(over) * Rubber / MathF.Max(view, 1) + 1)) * view * MathF.Sign(over);
}
