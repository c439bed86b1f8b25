using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>
/// A scroll view among others: a gesture that it can't use, sideways or past its end, goes to what scrolls above it.
/// </summary>
public class BaseScrollRect : ScrollView
{
    private const float End = 0.0001f;

    [Authored] private NestedScrollRect? nestedScrollRect;
    private bool _routeToParent;

    public BaseScrollRect() => Horizontal = true;

    [Authored] public bool ForwardUnusedEventsToContainer { get; set; }

    public override void OnPotentialDrag(PointerEvent pointer)
    {
        base.OnPotentialDrag(pointer);
        if (pointer.IsPrimary) FindAbove<IPotentialDrag>()?.OnPotentialDrag(pointer);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        // The whole way so far: the last step of a slow hand is a single pixel in any direction.
        _routeToParent = CanNotUse(pointer.Position - pointer.PressPosition, true);
        if (_routeToParent && FindAbove<IBeginDrag>() is { } above) above.OnBeginDrag(pointer);
        else base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (_routeToParent && FindAbove<IDrag>() is { } above) above.OnDrag(pointer);
        else base.OnDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (_routeToParent && FindAbove<IEndDrag>() is { } above) above.OnEndDrag(pointer);
        else if (pointer.IsPrimary) base.OnEndDrag(pointer);
        else return;
        _routeToParent = false;
    }

    public override void OnWheel(PointerEvent pointer)
    {
        if (CanNotUse(pointer.Scroll, false) && FindAbove<IWheel>() is { } above) above.OnWheel(pointer);
        else base.OnWheel(pointer);
    }

    /// <summary>Stands still while the list inside is too short to be pulled.</summary>
    public override void Advance()
    {
        if (nestedScrollRect is not { Draggable: false }) base.Advance();
    }

    private T? FindAbove<T>() where T : class => Transform.Parent?.Object.GetInParents<T>();

    /// <param name="pull">The content follows the gesture, as under a finger; a wheel turns the other way.</param>
    private bool CanNotUse(Vector2 gesture, bool pull)
    {
        var size = Vector2.Abs(gesture);
        if (!ForwardUnusedEventsToContainer || size.X == size.Y) return false;
        return size.X > size.Y
            ? !Horizontal || !HorizontalNeeded || IsPastEnd(HorizontalPosition, pull ? gesture.X : -gesture.X)
            : !Vertical || !VerticalNeeded || IsPastEnd(VerticalPosition, pull ? gesture.Y : -gesture.Y);
    }

    private static bool IsPastEnd(float position, float way) => way > 0 ? position < End : position > 1 - End;
}
