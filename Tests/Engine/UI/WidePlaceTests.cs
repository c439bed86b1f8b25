/*
 * Checks how the canvas scale, rectangles and layouts follow the window between a tall and a wide
 * shape. MakeCanvas builds the root, Place gives a rectangle its tall values and a WidePlace for
 * the wide ones, and Make comes from RectTests. The tests then resize the shared Window and let
 * frames pass before they look, as the layout follows in a frame. Dispose gives the window its
 * former size back.
 */
using System;
using System.Numerics;
using static Engine.Tests.UI.RectTests;

namespace Engine.Tests.UI;

public class WidePlaceTests : EngineTest
{
    /// <summary>
    /// Field initializers run before the base constructor, so this is the size from before any
    /// set-up of this test.
    /// </summary>
    private readonly Vector2 _sizeBefore = Window.Size;

    [Fact]
    public void TheScaleDoesntJumpWhereAWindowBecomesWide()
    {
        var scaler = MakeCanvas();
        var factor = 0f;
        var turns = 0;
        var wide = false;
        // The width passes through both shapes in steps of 2. The biggest relative step is the
        // first, 2 / 300 or 0.67%, so a scale that follows the width stays below the limit of
        // 1.01.
        for (var width = 300; width < 2000; width += 2)
        {
            Window.Resize(width, 1000);
            Frames(1);
            // A factor of 0 means that there is no earlier width to compare with.
            if (factor > 0) Assert.InRange(scaler.Factor / factor, 1, 1.01f);
            factor = scaler.Factor;
            if (CanvasScaler.IsWide != wide) turns++;
            wide = CanvasScaler.IsWide;
            var room = wide ? CanvasScaler.WideReferenceSize : CanvasScaler.ReferenceSize;
            // The smaller of both equals the room only if the canvas is at least as large in both
            // directions; 0.01 allows for rounding.
            Assert.Equal(room, Vector2.Min(room, scaler.RectTransform.Size + new Vector2(0.01f)));
        }
        // One turn in the whole sweep means that the shape doesn't flicker around the border.
        Assert.Equal((true, 1), (wide, turns));
    }

    [Fact]
    public void AGridHasOtherCellsInAWideWindow()
    {
        Window.Resize(720, 1280);
        var rect = Make("grid", MakeCanvas().RectTransform, new Vector2(1000, 1000));
        var grid = rect.Object.Add<GridLayout>();
        var cell = Make("cell", rect, default);
        rect.Object.Add<WidePlace>().CellSize = new Vector2(300, 200);
        // The test never sets the grid's own cell size of 100. Getting it back in the tall window
        // shows that the wide size didn't replace it for good.
        foreach (var (width, height, expected) in ((int, int, Vector2)[])[(1280, 720, new(300, 200)), (720, 1280, new(100))])
        {
            Window.Resize(width, height);
            Frames(2);
            Assert.Equal((expected, expected), (grid.CellSize, cell.Size));
        }
    }

    [Fact]
    public void ARectangleFollowsTheWindowsShapeBothWays()
    {
        var canvas = MakeCanvas();
        Window.Resize(720, 1280);
        Frames(1);
        // The template lies outside the canvas, so both copies meet the window's shape only when
        // they are instantiated under it.
        var template = Make("panel", null, default);
        Place(template, "TopRow", new Vector2(-40, 200), new Vector2(0, -30)).Anchors = Read("RightHalf 10 20 30 40");
        Place(Make("sign", template, default), "Bottom", new Vector2(100, 50), new Vector2(0, 8)).Position = new Vector2(0, 80);
        var panel = (RectTransform)Copies.Instantiate(template.Object, canvas.Transform).Transform;
        var sign = (RectTransform)panel.Find("sign")!;
        var tall = (panel.Size, panel.LocalPosition, sign.AnchoredPosition);
        Assert.Equal(new Vector2(canvas.RectTransform.Size.X - 40, 200), panel.Size);

        // This copy sleeps through the change of shape, while the next one is made after it.
        panel.Object.SetActive(false);
        Window.Resize(1280, 720);
        var late = (RectTransform)Copies.Instantiate(template.Object, canvas.Transform).Transform;
        // What wakes after the change already stands right in its first frame, and so does what was hidden during it.
        panel.Object.SetActive(true);
        Frames(1);
        // RightHalf takes half the width and the full height, and its four numbers are insets: 10
        // + 30 = 40 off the width and 20 + 40 = 60 off the height.
        Assert.Equal(canvas.RectTransform.Size * new Vector2(0.5f, 1) - new Vector2(40, 60), panel.Size);
        Assert.Equal((panel.Size, panel.LocalPosition), (late.Size, late.LocalPosition));
        // The sign's wide place names a position and no size, so its tall size of 100 by 50 stays.
        Assert.Equal((new Vector2(0, 80), new Vector2(100, 50)), (sign.AnchoredPosition, sign.Size));

        Window.Resize(720, 1280);
        Frames(1);
        Assert.Equal(tall, (panel.Size, panel.LocalPosition, sign.AnchoredPosition));

        // One that is switched off lets the tall place count in any window.
        sign.Get<WidePlace>()!.Enabled = false;
        Window.Resize(1280, 720);
        Frames(1);
        Assert.Equal(new Vector2(0, 8), sign.AnchoredPosition);
        // No frame passes between these steps, so switching the component on or off must move the
        // rectangle at once.
        sign.Get<WidePlace>()!.Enabled = true;
        Assert.Equal(new Vector2(0, 80), sign.AnchoredPosition);
        sign.Get<WidePlace>()!.Enabled = false;
        Assert.Equal(new Vector2(0, 8), sign.AnchoredPosition);
    }

    [Fact]
    public void GroupsStandSideBySideOnlyInAWideWindow()
    {
        var groups = Make("groups", MakeCanvas().RectTransform, new Vector2(900));
        groups.Object.Add<SideBySideLayout>();
        var (first, second) = (Make("first", groups, new Vector2(300)), Make("second", groups, new Vector2(300)));
        // The second group stands one group size of 300 below the first, or to its right in a wide
        // window. The tall shape comes twice to check the way back.
        foreach (var (width, height, step) in ((int, int, Vector3)[])[(720, 1280, new(0, -300, 0)), (1280, 720, new(300, 0, 0)), (720, 1280, new(0, -300, 0))])
        {
            Window.Resize(width, height);
            Frames(1);
            Assert.Equal(step, second.LocalPosition - first.LocalPosition);
        }
    }

    [Fact]
    public void WhatAWidePlaceDoesntSayMayMoveMeanwhile()
    {
        var canvas = MakeCanvas();
        Window.Resize(720, 1280);
        var bar = Make("bar", canvas.RectTransform, default);
        Place(bar, "TopRow", new Vector2(0, 290), new Vector2(0, 290)).Size = new Vector2(0, 160);
        Window.Resize(1280, 720);
        Frames(1);
        // The wide place sets just the size, so the position belongs to other code even in the
        // wide window. Back in the tall one the height returns to 290, but the position set here
        // must not be overwritten.
        bar.AnchoredPosition = Vector2.Zero;
        Window.Resize(720, 1280);
        Frames(1);
        Assert.Equal((290, Vector2.Zero), (bar.Size.Y, bar.AnchoredPosition));
    }

    public override void Dispose()
    {
        Window.Resize((int)_sizeBefore.X, (int)_sizeBefore.Y);
        base.Dispose();
    }

    /// <summary>
    /// Anchors come first, since size and position are relative to them. The caller sets the wide
    /// values on the returned component.
    /// </summary>
    private static WidePlace Place(RectTransform rect, string anchors, Vector2 size, Vector2 position)
    {
        (rect.Anchors, rect.SizeDelta, rect.AnchoredPosition) = (Read(anchors), size, position);
        return rect.Object.Add<WidePlace>();
    }

    /// <summary>
    /// A misspelt text fails here with the text in the message, and not later as a wrong position.
    /// </summary>
    private static Anchors Read(string text) => Anchors.TryParse(text, out var anchors) ? anchors : throw new FormatException(text);

    private static CanvasScaler MakeCanvas()
    {
        var canvas = Make("canvas", null, default);
        canvas.Object.Add<Canvas>();
        return canvas.Object.Add<CanvasScaler>();
    }
}
