/*
 * Shares drags, wheel turns and momentum between an inner list and the scroll view around it.
 * VerticalPosition is near 1 at the top of the list, and the sign of the vertical movement decides
 * who moves. The pointer handlers forward events through Pass, while Advance hands over the
 * velocity that remains after a drag.
 */
using System;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>A list inside a <see cref="BaseScrollRect"/> that pulls it along once it stands at its top.</summary>
public sealed class NestedScrollRect : ScrollView
{
    /// <summary>
    /// Slightly below 1, so that a list which rests a hair short of its top still counts as being
    /// there.
    /// </summary>
    private const float Top = 0.99f;

    [Authored(Required = true)] public BaseScrollRect ParentScrollRect { get; set; } = null!;

    /// <summary>There is more than fits.</summary>
    public bool Draggable { get; private set; }

    public override void Advance()
    {
        Draggable = IsLong;
        if (!Draggable) return;
        base.Advance();
        // Negative velocity stays in the list until it reaches the top: -300 at position 0.5 moves
        // only the list, but at 0.995 the parent gets it too. Positive velocity is shared, except
        // while the list is pulled past its top.
        if (Velocity == Vector2.Zero || (Velocity.Y < 0 && VerticalPosition < Top) || (Velocity.Y > 0 && VerticalPosition > 1)) return;
        ParentScrollRect.Velocity = Velocity;
        ParentScrollRect.Advance();
    }

    public override void OnPotentialDrag(PointerEvent pointer)
    {
        Pass<IPotentialDrag>(pointer, static (taker, pointer) => taker.OnPotentialDrag(pointer));
        base.OnPotentialDrag(pointer);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        PassBegin(pointer);
        base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        // The list moves first, so the checks below see its new position.
        base.OnDrag(pointer);
        if (pointer.Delta.Y < 0 && VerticalPosition < Top)
        {
            // Away from the top a downward drag belongs to the list alone, so the parent's drag
            // ends here. Once the top is reached, the code below begins it again within the same
            // gesture.
            if (ParentScrollRect.IsDragging) PassEnd(pointer);
            return;
        }
        if (pointer.Delta.Y < 0 && !ParentScrollRect.IsDragging) PassBegin(pointer);
        if (ParentScrollRect.IsDragging) Pass<IDrag>(pointer, static (taker, pointer) => taker.OnDrag(pointer));
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        PassEnd(pointer);
        base.OnEndDrag(pointer);
    }

    public override void OnWheel(PointerEvent pointer)
    {
        base.OnWheel(pointer);
        if (pointer.Delta.Y >= 0 || VerticalPosition >= Top) Pass<IWheel>(pointer, static (taker, pointer) => taker.OnWheel(pointer));
    }

    /// <summary>Brings the outer view back to where it begins.</summary>
    public void ResetParent()
    {
        if (ParentScrollRect.Content is { } content) content.AnchoredPosition = content.AnchoredPosition with { Y = -100 };
    }

    protected override void Waking() => Draggable = IsLong;

    /// <summary>
    /// Equal heights count as long; a list without content does not.
    /// </summary>
    private bool IsLong => Content is not null && Content.Size.Y >= View.Size.Y;

    private void PassBegin(PointerEvent pointer) => Pass<IBeginDrag>(pointer, static (taker, pointer) => taker.OnBeginDrag(pointer));

    private void PassEnd(PointerEvent pointer) => Pass<IEndDrag>(pointer, static (taker, pointer) => taker.OnEndDrag(pointer));

    /// <summary>
    /// Reaches each active component on the parent's object that takes this kind of event, not just
    /// the scroll view.
    /// </summary>
    private void Pass<T>(PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        var components = ParentScrollRect.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T taker && components[i].ActiveAndEnabled) call(taker, pointer);
    }
}
