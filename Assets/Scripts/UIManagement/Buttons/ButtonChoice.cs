using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Tabs;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Chooses among everything that can be pressed now. The targets are in the order in which they are drawn.</summary>
internal static class ButtonChoice
{
    /// <summary>How much longer a way to another row counts than one aside, so that the arrow keys skip no row.</summary>
    private const float RowsFirst = 2.5f;

    /// <summary>How much longer a way aside counts than one ahead, where the buttons stand all over the town.</summary>
    private const float Detour = 2.5f;

    /// <summary>Where a popup or a show lies, if one is open: in the middle, or at the bottom as a sheet.</summary>
    private static readonly Vector2[] Fronts = [new(0.5f, 0.5f), new(0.5f, 0.2f)];

    public static ButtonKey KeyOf(RectTransform target) => ButtonOf(target)?.Key ?? ButtonKey.None;

    /// <summary>All that the player can see and use in the view in front. The window's counters and corner buttons also show over popups.</summary>
    public static void Find(List<RectTransform> targets)
    {
        ClickTargets.Find(targets);
        if (FindFront() is { } front) targets.RemoveAll(target => !ShareView(target, front));
    }

    public static bool IsOpen(RectTransform target) => ClickTargets.IsOpen(target) && IsInFront(target);

    public static bool IsInFront(RectTransform target) => FindFront() is not { } front || ShareView(target, front);

    /// <summary>The page that it belongs to, or null if that is a popup.</summary>
    public static UIScreen? PageOf(RectTransform target) => IsInPopup(target.Object) ? null : target.Object.GetInParents<UIScreen>();

    /// <summary>Such as a popup that closes wherever it is tapped.</summary>
    public static bool FillsWindow(RectTransform target) => target.GetScreenRect() is { Width: var width, Height: var height }
        && width > Window.Width * 0.95f && height > Window.Height * 0.95f;

    /// <summary>From the drone or on the map, where nobody walks.</summary>
    public static bool LooksFromAbove(List<RectTransform> targets) =>
        !ClickTargets.WorldIsCovered && targets.Exists(target => target.Object.GetInParents<OverviewScreen>() is not null);

    /// <summary>Around the button and all that stands over its edge, such as a tag or a badge.</summary>
    public static Rect FindOutline(RectTransform target) =>
        target.Object.GetAllInChildren<Image>().FindAll(image => image is { ActiveAndEnabled: true, Type: ImageType.Sliced })
            .Aggregate(target.GetScreenRect(), (outline, image) => outline.Union(image.RectTransform.GetScreenRect()));

    /// <summary>It isn't a button that lies behind a popup, but the whole view, such as a talk.</summary>
    public static bool GoesOnAnywhere(RectTransform target) => ButtonOf(target) is null && FillsWindow(target);

    /// <summary>
    /// What the story points at, or else what waits for the player or goes on, and the way back only when nothing else is left. It isn't sure
    /// where several could be meant.
    /// </summary>
    public static (RectTransform? Target, bool Sure) FindNext(List<RectTransform> targets)
    {
        var covered = IsView();
        var main = targets.FindAll(target => ButtonOf(target) is { PointedAt: true });
        // Only in a view does paying come last. In the street the nearest button counts.
        if (main.Count == 0) main = targets.FindAll(target => KeyOf(target) is ButtonKey.Continue or ButtonKey.Decline || (!covered && IsAskedFor(target)));
        if (main.Count == 0 && covered) main = targets.FindAll(target => KeyOf(target) is ButtonKey.Spend);
        if (main.Count == 0) main = targets.FindAll(target => KeyOf(target) is ButtonKey.Visit);
        // In the street it is the one nearest to the player.
        if (main.Count > 1 && !covered) main = [main.MinBy(target => Vector2.Distance(target.GetScreenRect().Center, Window.Size / 2))!];
        if (main.Count > 0) return (FindFirst(main), main.Count == 1);
        if (targets.Find(FillsWindow) is { } anywhere) return (anywhere, true);
        if (covered && (targets.Find(HasNews) ?? FindNextTab(targets)) is { } news) return (news, false);
        if (!covered && targets.Find(target => KeyOf(target) is ButtonKey.Guide) is { } guide) return (guide, true);
        return (FindExit(targets), false);
    }

    public static RectTransform? FindWayBack(List<RectTransform> targets) =>
        FindExit(targets)
        ?? targets.FindLast(target => ButtonOf(target) is not null && FillsWindow(target))
        ?? targets.FindLast(target => KeyOf(target) is ButtonKey.Pause);

    /// <summary>
    /// In a view or from above the main button, rather than a figure that explains itself. In the street a button at the player's side that
    /// Space and Enter wouldn't press anyway, above all one that takes what he brings.
    /// </summary>
    public static RectTransform? FindFirst(List<RectTransform> targets)
    {
        var covered = IsView();
        var mainFirst = covered || LooksFromAbove(targets);
        var eye = Window.Size * new Vector2(0.5f, covered ? 0.2f : 0.5f);
        return targets.OrderBy(target => KeyOf(target) is ButtonKey.Lose).ThenBy(target => KeyOf(target) is ButtonKey.Explain)
            .ThenBy(target => mainFirst || KeyOf(target) is not ButtonKey.Spend || IsAskedFor(target))
            .ThenBy(target => MayGoOn(KeyOf(target)) != mainFirst).ThenBy(target => DistanceToEdge(target.GetScreenRect())).FirstOrDefault();

        // What lies on a larger button comes after it.
        float DistanceToEdge(Rect place) => Vector2.Distance(Vector2.Clamp(eye, place.Min, place.Max), eye);
    }

    /// <summary>The next or the previous one in the order of reading.</summary>
    public static RectTransform? FindNeighbour(List<RectTransform> targets, RectTransform? from, int step)
    {
        var rows = targets.OrderByDescending(target => MathF.Round(target.GetScreenRect().Center.Y / Window.Height * 20))
            .ThenBy(target => target.GetScreenRect().Center.X).ToList();
        var at = from is null ? -1 : rows.IndexOf(from);
        return at < 0 ? FindFirst(rows) : rows[(at + step + rows.Count) % rows.Count];
    }

    /// <summary>
    /// The one that an arrow key means, or null if there is none on that side. To the sides it is the next in the same row or, at its end, the
    /// nearest beside it. Up and down it is the nearest outside the row. From above there are no rows.
    /// </summary>
    public static RectTransform? FindTowards(List<RectTransform> targets, RectTransform from, Vector2 way)
    {
        var (here, inRows) = (from.GetScreenRect(), !LooksFromAbove(targets));
        var ahead = targets.FindAll(target => target.GetScreenRect() is var place && Vector2.Dot(place.Center - here.Center, way) > 1
            && (!inRows || ShareRow(here, place) == (way.X != 0)));
        if (ahead.Count == 0 && way.X != 0)
            ahead = targets.FindAll(target => KeyOf(target) is not ButtonKey.Lose
                && Vector2.Dot(target.GetScreenRect().Center - here.Center, way) > (here.Width + target.GetScreenRect().Width) / 2);
        if (ahead.Exists(target => KeyOf(target) is not ButtonKey.Explain)) ahead.RemoveAll(target => KeyOf(target) is ButtonKey.Explain);
        return ahead.MinBy(Effort);

        float Effort(RectTransform target)
        {
            var place = target.GetScreenRect();
            var offset = Vector2.Abs(place.Center - here.Center);
            if (!inRows) return Vector2.Dot(offset, Vector2.Abs(way)) + Detour * Vector2.Dot(offset, Vector2.One - Vector2.Abs(way));
            var gap = Vector2.Max(offset - (here.Size + place.Size) / 2, Vector2.Zero);
            return way.X != 0 ? new Vector2(gap.X, RowsFirst * gap.Y).Length() : new Vector2(offset.X, RowsFirst * gap.Y).Length();
        }
    }

    /// <summary>Whether the middle of one lies at the height of the other.</summary>
    private static bool ShareRow(Rect one, Rect other) => MathF.Abs(one.Center.Y - other.Center.Y) < MathF.Max(one.Height, other.Height) / 2;

    private static bool MayGoOn(ButtonKey key) => key is ButtonKey.Continue or ButtonKey.Decline or ButtonKey.Spend or ButtonKey.Choose;

    /// <summary>Such as gear that is better than what the hero wears.</summary>
    private static bool HasNews(RectTransform target) => target.Get<BreadcrumbModule>() is { Activator.Active: true };

    /// <summary>The next page where something waits. Each page comes once, because some dots stay until the whole view has closed.</summary>
    private static RectTransform? FindNextTab(List<RectTransform> targets) =>
        targets.SkipWhile(target => target.Get<Tab>() is not { Selected: true }).FirstOrDefault(target =>
            target.Get<Tab>() is { Selected: false } && target.Object.GetInChildren<BreadcrumbActivator>() is { Active: true });

    /// <summary>The player brings something to the place to which the story has sent him.</summary>
    private static bool IsAskedFor(RectTransform target) => KeyOf(target) is ButtonKey.Spend && target.Object.GetInParents<Objective>() is { Shown: true };

    /// <summary>The last to be drawn belongs to the topmost view.</summary>
    private static RectTransform? FindExit(List<RectTransform> targets) => targets.FindLast(target => KeyOf(target) is ButtonKey.Back or ButtonKey.Decline);

    /// <summary>Whether the keys work a page or a popup, rather than what stands in the town.</summary>
    private static bool IsView() => ClickTargets.WorldIsCovered || FindFront() is not null;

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

    private static Button? ButtonOf(RectTransform target) => target.Get<Button>();
}
