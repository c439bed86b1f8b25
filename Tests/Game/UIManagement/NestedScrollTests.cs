/*
 * Checks which of two nested scroll views a drag moves. The tests build their own canvas and views
 * with known sizes, so the resulting offsets can be worked out by hand. Drag moves one finger in
 * quarters, and the first quarter only turns the touch into a drag: a way of 100 scrolls by 75.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.Tests.UIManagement;

public sealed class NestedScrollTests : GameTest
{
    /// <summary>A row inside a column: each way of the finger moves the one that can go there.</summary>
    [Fact]
    public void AGestureGoesToTheViewThatCanUseIt()
    {
        var canvas = MakeCanvas();
        var column = AddView<ScrollView>(canvas, new Vector2(400, 400), new Vector2(400, 1000));
        var row = AddView<BaseScrollRect>(column.Content!, new Vector2(400, 200), new Vector2(900, 200));
        (row.Vertical, row.ForwardUnusedEventsToContainer) = (false, true);
        // The row's centre comes to lie 100 below the top of the column, which is 100 above the
        // middle of the window, where Drag puts the finger down.
        row.RectTransform.AnchoredPosition = new Vector2(0, 400);

        // The small part across the row, here 10, must not move the column.
        Drag(new Vector2(-100, 10));
        Assert.Equal((-75, 0), Places());
        Drag(new Vector2(10, 100));
        Assert.Equal((-75, 75), Places());
        Drag(new Vector2(10, -100));
        Drag(new Vector2(100, 10));
        Assert.Equal((0, 0), Places());

        (int, int) Places() => ((int)MathF.Round(row.Content!.AnchoredPosition.X), (int)MathF.Round(column.Content!.AnchoredPosition.Y));
    }

    [Fact]
    public void AListAtItsTopPullsTheOuterViewAlong()
    {
        var outer = AddView<BaseScrollRect>(MakeCanvas(), new Vector2(400, 400), new Vector2(400, 1000));
        var inner = AddView<NestedScrollRect>(outer.Content!, new Vector2(400, 400), new Vector2(400, 2000), inner => inner.ParentScrollRect = outer);
        inner.RectTransform.AnchoredPosition = new Vector2(0, 200);
        outer.Content!.AnchoredPosition = new Vector2(0, 150);
        inner.Content!.AnchoredPosition = new Vector2(0, 300);

        // The inner list is not at its top, so it takes the whole way, 300 - 75 = 225, and the
        // outer view stays.
        Drag(new Vector2(0, -100));
        Assert.Equal(150, outer.Content.AnchoredPosition.Y, 0.5f);
        Assert.Equal(225, inner.Content.AnchoredPosition.Y, 0.5f);
        // At 1 the list stands at its top and can't follow a finger going down, so the outer view
        // has to move up from 150.
        inner.VerticalPosition = 1;
        Drag(new Vector2(0, -100));
        Assert.InRange(outer.Content.AnchoredPosition.Y, 40, 140);
    }

    private static RectTransform MakeCanvas()
    {
        var canvas = new SceneObject("canvas", null, true).Add<Canvas>();
        canvas.Object.Add<CanvasRaycaster>();
        return canvas.RectTransform;
    }

    /// <summary>Its content hangs on the upper left corner.</summary>
    private static T AddView<T>(RectTransform parent, Vector2 size, Vector2 contentSize, Action<T>? set = null) where T : ScrollView, new()
    {
        var view = Make("view", parent, size);
        var content = Make("content", view, contentSize);
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0, 1);
        // Switched off while it is put together, so that the scroll view first becomes active with
        // its content, and whatever set assigns, in place.
        view.Object.SetActive(false);
        // Gives the raycaster something to hit where the content is empty.
        view.Object.Add<Image>();
        var scroll = view.Object.Add<T>();
        (scroll.Content, scroll.Inertia) = (content, false);
        set?.Invoke(scroll);
        view.Object.SetActive(true);
        return scroll;
    }

    private static RectTransform Make(string name, Transform parent, Vector2 size)
    {
        var rect = (RectTransform)new SceneObject(name, parent, true).Transform;
        rect.SizeDelta = size;
        return rect;
    }

    private static void Drag(Vector2 way)
    {
        // One frame lets views that were just made or moved settle before the touch.
        Frames(1);
        for (var part = 0f; part <= 1; part += 0.25f)
        {
            // Pressing the same touch again moves it.
            Input.PressTouch(0, Window.Size / 2 + new Vector2(0, 100) + way * part);
            Frames(1);
        }
        Input.ReleaseTouch(0);
        Frames(40);
    }
}
