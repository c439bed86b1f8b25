using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>What the keys can press now, and what each of these buttons means.</summary>
internal static class KeyTargets
{
    /// <summary>Where a popup or a show lies, if one is open: in the middle, or at the bottom as a sheet.</summary>
    private static readonly Vector2[] Fronts = [new(0.5f, 0.5f), new(0.5f, 0.2f)];

    /// <summary>Whether the keys work a page or a popup, rather than what stands in the town.</summary>
    public static bool ViewIsOpen => ClickTargets.WorldIsCovered || FindFront() is not null;

    public static ButtonKey KeyOf(RectTransform target) => target.Get<Button>()?.Key ?? ButtonKey.None;

    /// <summary>What a press of it does now. A selected button whose meaning has changed isn't what the player has chosen.</summary>
    public static (ButtonKey, object?) MeaningOf(RectTransform target) => (KeyOf(target), target.Get<Button>()?.Subject);

    /// <summary>
    /// All that the player can see and use in the view in front, in the order in which it is drawn. The window's counters and corner buttons
    /// also show over popups.
    /// </summary>
    /// <param name="scrolled">Also finds what a list has to bring into view first.</param>
    public static List<RectTransform> Find(bool scrolled = false)
    {
        var targets = new List<RectTransform>();
        ClickTargets.Find(targets, scrolled);
        if (FindFront() is { } front) targets.RemoveAll(target => !ShareView(target, front));
        return targets;
    }

    public static bool IsOpen(RectTransform target) => ClickTargets.IsOpen(target) && IsInFront(target);

    public static bool IsInFront(RectTransform target) => FindFront() is not { } front || ShareView(target, front);

    /// <summary>The page that it belongs to, or null if that is a popup.</summary>
    public static UIScreen? PageOf(RectTransform target) => IsInPopup(target.Object) ? null : target.Object.GetInParents<UIScreen>();

    /// <summary>The lists in which a button scrolls, the innermost first.</summary>
    public static IEnumerable<ScrollView> FindLists(RectTransform target)
    {
        for (var list = ScrollView.Around(target); list is not null; list = ScrollView.Around(list.RectTransform)) yield return list;
    }

    /// <summary>Such as a popup that closes wherever it is tapped.</summary>
    public static bool FillsWindow(RectTransform target) => target.GetScreenRect() is { Width: var width, Height: var height }
        && width > Window.Width * 0.95f && height > Window.Height * 0.95f;

    /// <summary>It isn't a button that lies behind a popup, but the whole view, such as a talk.</summary>
    public static bool GoesOnAnywhere(RectTransform target) => target.Get<Button>() is null && FillsWindow(target);

    /// <summary>From the drone or on the map, where nobody walks.</summary>
    public static bool LooksFromAbove(List<RectTransform> targets) =>
        !ClickTargets.WorldIsCovered && targets.Exists(target => target.Object.GetInParents<OverviewScreen>() is not null);

    /// <summary>Around the button and all that stands over its edge, such as a tag or a badge.</summary>
    public static Rect FindOutline(RectTransform target) =>
        target.Object.GetAllInChildren<Image>().FindAll(image => image is { ActiveAndEnabled: true, Type: ImageType.Sliced })
            .Aggregate(target.GetScreenRect(), (outline, image) => outline.Union(image.RectTransform.GetScreenRect()));

    /// <summary>Something of the popup or the show that lies in front.</summary>
    private static SceneObject? FindFront()
    {
        foreach (var part in Fronts)
            if (Pointers.Raycast(part * Window.Size, forKeys: true)?.Object is { } hit
                && (IsInPopup(hit) || (hit.GetInParents<Button>() is { } button && FillsWindow(button.RectTransform)))) return hit;
        return null;
    }

    /// <summary>Popups may share their window, as the sheets of a business do. A show that goes on wherever it is tapped leaves only its own screen.</summary>
    private static bool ShareView(RectTransform target, SceneObject front) =>
        IsInPopup(front) ? IsInPopup(target.Object) : PageOf(target) == front.GetInParents<UIScreen>();

    private static bool IsInPopup(SceneObject item) => item.GetInParents<UIPopup>() is { Banner: false };
}
