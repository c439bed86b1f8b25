/*
 * Looks for interface parts that the player can't see whole, by comparing their rectangles on the
 * screen with the window and with popups. It judges the current frame and changes nothing. Only
 * overlay canvases count.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;

namespace Workbench;

public static partial class Driver
{
    /// <summary>
    /// One line for each visible button and text that reaches out of the window, and for each button that a popup at the lower edge cuts off.
    /// What a list can scroll into view is no fault.
    /// </summary>
    public static string[] PlaceFaults()
    {
        // The margin lets a box pass the edge by 1 before it is a fault.
        var window = new Rect(Vector2.Zero, Window.Size).Grow(1);
        return
        [
            .. from found in Buttons() where IsOutside(found.Button, OnScreen(found.Button)) select $"{found.Name} reaches out of the window",
            .. from label in VisibleLabels()
               where IsOutside(label.RectTransform, TextBox(label))
               select $"{ObjectPath.Of(label.Transform)} reaches out of the window: {label.Text}",
            .. from popup in FindAll<LowWindow>()
               from button in FindAll<Button>()
               where Opacity(button.Transform) > 0 && IsCutOff(button.RectTransform, popup.Transform)
               select $"{ObjectPath.Of(button.Transform)} sticks out from under {ObjectPath.Of(popup.Transform)}",
        ];

        // Max and Min work per axis, so one coordinate beyond the edge is enough: a Min of (-5,
        // 10) becomes (-1, 10) and differs.
        bool IsOutside(RectTransform rect, Rect box) =>
            (box.Min != Vector2.Max(box.Min, window.Min) || box.Max != Vector2.Min(box.Max, window.Max))
            && rect.Object.GetInParents<Canvas>()?.Root.Mode == CanvasMode.Overlay && !Parents(rect).Any(at => at.Get<ScrollView>() is not null);
    }

    /// <summary>
    /// The button must overlap the popup and also reach beyond it: heights 80 to 120 against 0 to
    /// 100 join to 0 to 120. Buttons under the popup's own parent are exempt, its own included.
    /// </summary>
    private static bool IsCutOff(RectTransform button, Transform popup)
    {
        var (box, cover) = (OnScreen(button), OnScreen((RectTransform)popup));
        return box.Overlaps(cover.Grow(-1)) && box.Union(cover) != cover && !Parents(button).Contains(popup.Parent)
            && button.Object.GetInParents<Canvas>()?.Root.Mode == CanvasMode.Overlay;
    }

    /// <summary>
    /// The label's rectangle can be larger than its text. Text 40 wide in a box of 100, with an
    /// alignment part of 0.5, starts 30 in.
    /// </summary>
    private static Rect TextBox(Label label)
    {
        var (box, scale) = (OnScreen(label.RectTransform), label.Transform.WorldScale);
        var size = label.ShownSize * new Vector2(scale.X, scale.Y);
        return new Rect(box.Min + (box.Size - size) * label.Alignment.Part(), size);
    }
}
