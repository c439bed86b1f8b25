using System;
using System.Numerics;

namespace Engine;

public enum Axis
{
    Horizontal = 0,
    Vertical = 1,
}

/// <summary>
/// The transform of objects on a canvas: a rectangle that is attached to its parent by two anchors. If the anchors differ,
/// the rectangle stretches with the parent. All values are up to date at any time.
/// </summary>
public sealed partial class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    private Vector2 _anchorMin = Middle;
    private Vector2 _anchorMax = Middle;
    private Vector2 _pivot = Middle;
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta;
    private Vector2 _size;

    // The rectangle for which the children were last arranged.
    private Rect _resolved;

    internal RectTransform(SceneObject item) : base(item) { }

    /// <summary>The lower left anchor, as fractions of the parent's size.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }

    /// <summary>The upper right anchor.</summary>
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }

    /// <summary>Both anchors at once.</summary>
    [Authored]
    public Anchors Anchors
    {
        get => new(_anchorMin, _anchorMax);
        set
        {
            (_anchorMin, _anchorMax, _pivot) = (value.Min, value.Max, value.Pivot ?? _pivot);
            if (value.Margin is { } margin) SetOffsets(new Vector2(margin.Left, margin.Bottom), -new Vector2(margin.Right, margin.Top));
            Resolve();
        }
    }

    /// <summary>
    /// The point that is placed at the position, and around which the rectangle rotates and scales. It is given as fractions
    /// of the size.
    /// </summary>
    [Authored]
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    /// <summary>The difference between the size and the area between the anchors. If the anchors are one point, it is the whole size.</summary>
    [Authored(Name = "size")]
    public Vector2 SizeDelta { get => _sizeDelta; set => Set(ref _sizeDelta, value); }

    /// <summary>The offset from the anchors to the pivot.</summary>
    [Authored(Name = "position")]
    public Vector2 AnchoredPosition { get => _anchoredPosition; set => Set(ref _anchoredPosition, value); }

    /// <summary>The offset from the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The offset from the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public override Vector3 LocalPosition
    {
        get => base.LocalPosition;
        set
        {
            _anchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
            base.LocalPosition = value;
        }
    }

    public Vector2 Size => _size;

    /// <summary>The rectangle in its own space, where the pivot is the origin.</summary>
    public Rect Rect => new(-_size * _pivot, _size);

    public RectTransform? ParentRect => Parent as RectTransform;

    /// <summary>Sets the size along one axis, whatever the anchors are.</summary>
    public void SetSize(Axis axis, float size)
    {
        var spanned = (ParentRect?._size ?? Vector2.Zero) * (_anchorMax - _anchorMin);
        SizeDelta = axis == Axis.Horizontal
            ? new Vector2(size - spanned.X, _sizeDelta.Y)
            : new Vector2(_sizeDelta.X, size - spanned.Y);
    }

    /// <summary>Anchors and offsets at once. Without offsets it fills the span of the anchors.</summary>
    public void Stretch(Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin = default, Vector2 offsetMax = default)
    {
        (_anchorMin, _anchorMax) = (anchorMin, anchorMax);
        SetOffsets(offsetMin, offsetMax);
        Resolve();
    }

    /// <summary>Lower left, upper left, upper right, lower right, in world space.</summary>
    public void GetCorners(Span<Vector3> corners)
    {
        var (min, max) = (Rect.Min, Rect.Max);
        var world = ToWorld;
        corners[0] = Vector3.Transform(new Vector3(min, 0), world);
        corners[1] = Vector3.Transform(new Vector3(min.X, max.Y, 0), world);
        corners[2] = Vector3.Transform(new Vector3(max, 0), world);
        corners[3] = Vector3.Transform(new Vector3(max.X, min.Y, 0), world);
    }

    /// <summary>Returns the area of the window that it covers, in pixels. This also works for a panel in the world.</summary>
    public Rect GetScreenRect()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        GetCorners(corners);
        if (Object.GetInParents<Canvas>()?.Root is { Mode: CanvasMode.World, Eye: { } camera })
            for (var i = 0; i < corners.Length; i++) corners[i] = camera.WorldToScreen(corners[i]);
        var (low, high) = (corners[0], corners[0]);
        foreach (var corner in corners[1..]) (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        return Rect.Between(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
    }

    /// <summary>Finds the point of its own space under a pixel of the window. It returns false if there is none.</summary>
    public bool TryFromScreen(Vector2 pixel, out Vector2 point)
    {
        point = default;
        var place = new Vector3(pixel, 0);
        if (Object.GetInParents<Canvas>()?.Root is { Mode: CanvasMode.World } root)
        {
            if (!root.WorldCamera.IsAlive()) return false;
            var ray = root.WorldCamera.ScreenToRay(pixel);
            var facing = Vector3.Dot(ray.Direction, Forward);
            var distance = Vector3.Dot(Position - ray.Origin, Forward) / facing;
            if (MathF.Abs(facing) < 1e-5f || distance < 0) return false;
            place = ray.Origin + ray.Direction * distance;
        }
        if (!Matrix4x4.Invert(ToWorld, out var toLocal)) return false;
        var local = Vector3.Transform(place, toLocal);
        point = new Vector2(local.X, local.Y);
        return true;
    }

    protected internal override void ParentChanged()
    {
        base.ParentChanged();
        Notify(static component => component.Reparenting());
        ParentRect?.Redraw();
    }

    protected internal override void ChildrenChanged()
    {
        base.ChildrenChanged();
        Redraw();
        Notify(static component => component.ChildrenChanging());
    }

    internal override void CopyPose(Transform template)
    {
        base.CopyPose(template);
        var rect = (RectTransform)template;
        (_anchorMin, _anchorMax, _pivot) = (rect._anchorMin, rect._anchorMax, rect._pivot);
        (_anchoredPosition, _sizeDelta, _size) = (rect._anchoredPosition, rect._sizeDelta, rect._size);
        _resolved = rect._resolved;
    }

    private protected override void Linked() => Resolve();

    private Vector2 AnchorPoint
    {
        get
        {
            var parent = ParentRect?.Rect ?? default;
            return parent.Min + parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
        }
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Resolve();
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        var size = max - min;
        var position = min + size * _pivot;
        if (size == _sizeDelta && position == _anchoredPosition) return;
        (_sizeDelta, _anchoredPosition) = (size, position);
        Resolve();
    }

    /// <summary>Updates the size and position, and those of the children that depend on them.</summary>
    private void Resolve()
    {
        _size = (ParentRect?._size ?? Vector2.Zero) * (_anchorMax - _anchorMin) + _sizeDelta;
        base.LocalPosition = new Vector3(AnchorPoint + _anchoredPosition, base.LocalPosition.Z);
        if (Rect == _resolved) return;
        _resolved = Rect;
        var children = Children;
        for (var i = 0; i < children.Count; i++) (children[i] as RectTransform)?.Resolve();
        Redraw();
        Notify(static component => component.Resizing());
    }

    private void Notify(Action<CanvasComponent> hook)
    {
        if (!Object.ActiveInHierarchy) return;
        var components = Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is CanvasComponent { Hooks.Running: true } component) Guard.Run(component, hook);
    }
}
