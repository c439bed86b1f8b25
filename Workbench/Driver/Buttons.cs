using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace Workbench;

public static partial class Driver
{
    /// <summary>Everything visible that takes clicks, also outside the view of its list. Each comes with its path and its text, without numbers.</summary>
    public static IEnumerable<(RectTransform Button, string Name)> Buttons() =>
        from rect in FindAll<RectTransform>()
        // A plain button without an action only keeps clicks away from what lies behind it.
        where rect.Get<IPointerClick>() is not (null or PushButton { OnClick.HasAuthored: false }) && Opacity(rect) > 0
        select (rect, NameOf(rect));

    /// <summary>The pixel in the middle of an interface object, on the screen or in the world.</summary>
    public static Vector2 CenterOf(RectTransform target) => OnScreen(target).Center;

    /// <summary>What would take a click at a pixel, or null.</summary>
    public static Transform? ButtonAt(Vector2 pixel) => Pointers.Raycast(pixel)?.Object.Transform is { } hit ? ClickTaker(hit) : null;

    /// <summary>The path of what would take a click at a pixel although it shows nothing there, or null.</summary>
    public static string? UnseenTakerAt(Vector2 pixel) =>
        ButtonAt(pixel) is { } taker && !ShowsSomething(taker) ? ObjectPath.Of(taker) : null;

    /// <summary>Scrolls the lists around an object at once, so that it is in view.</summary>
    public static void BringIntoView(RectTransform target)
    {
        foreach (var at in Parents(target).Reverse())
        {
            if (at.Get<ScrollView>() is not { Content: { } content } list) continue;
            list.StopMovement();
            var way = (list.View.Position - target.Position).AsVector2();
            content.Position += new Vector3(list.Horizontal ? way.X : 0, list.Vertical ? way.Y : 0, 0);
            list.NormalizedPosition = Vector2.Clamp(list.NormalizedPosition, Vector2.Zero, Vector2.One);
            Frames(1);
        }
    }

    private static bool ShowsSomething(Transform at) => at.Object.GetAllInChildren<Graphic>()
        .Exists(part => part is { Enabled: true, Object.ActiveInHierarchy: true, Color.A: > 0 } && Opacity(part.Transform) > 0);

    private static string NameOf(RectTransform button)
    {
        var labels = button.Object.GetAllInChildren<Label>().Where(label => label is { Enabled: true, Object.ActiveInHierarchy: true });
        return Numbers().Replace($"{ObjectPath.Of(button)} {string.Join(' ', labels.Select(label => label.PlainText))}", "").Trim();
    }

    [GeneratedRegex(@"_?\d[\d.,:/]*[KMdhms]?|(?<=\s)!")]
    private static partial Regex Numbers();
}
