using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Chooses among everything that can be pressed now. The targets are in the order in which they are drawn.</summary>
internal static class ButtonChoice
{
    /// <summary>How much longer a way to another row counts than one aside, so that the arrow keys skip no row.</summary>
    private const float RowsFirst = 2.5f;

    /// <summary>How much longer a way aside counts than one ahead, where the buttons stand all over the town.</summary>
    private const float Detour = 2.5f;

    public static ButtonKey KeyOf(RectTransform target) => ButtonOf(target)?.Key ?? ButtonKey.None;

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
    /// What the story points at, or else the main button. It isn't sure where several could be meant, or where it is an offer.
    /// </summary>
    public static (RectTransform? Target, bool Sure) FindNext(List<RectTransform> targets)
    {
        var covered = ClickTargets.WorldIsCovered;
        var main = targets.FindAll(target => ButtonOf(target) is { PointedAt: true });
        // Only in a view does paying come last. In the street the nearest button counts.
        if (main.Count == 0) main = targets.FindAll(target => MayGoOn(KeyOf(target)) && (!covered || !Costs(KeyOf(target))));
        if (main.Count == 0) main = targets.FindAll(target => Costs(KeyOf(target)));
        if (main.Count == 0) main = targets.FindAll(target => KeyOf(target) is ButtonKey.Visit);
        // In the street it is the one nearest to the player.
        if (main.Count > 1 && !covered) main = [main.MinBy(target => Vector2.Distance(target.GetScreenRect().Center, Window.Size / 2))!];
        if (main.Count > 0) return (FindFirst(main), main.Count == 1 && KeyOf(main[0]) is not ButtonKey.Pay);
        if (targets.Find(FillsWindow) is { } anywhere) return (anywhere, true);
        if (covered) return (targets.Find(HasNews) ?? FindWayBack(targets) ?? FindFirst(targets), false);
        return (targets.Find(target => KeyOf(target) is ButtonKey.Guide), true);
    }

    /// <summary>The last to be drawn belongs to the topmost view.</summary>
    public static RectTransform? FindWayBack(List<RectTransform> targets) =>
        targets.FindLast(target => KeyOf(target) is ButtonKey.Back or ButtonKey.Decline)
        ?? targets.FindLast(target => ButtonOf(target) is not null && FillsWindow(target))
        ?? targets.FindLast(target => KeyOf(target) is ButtonKey.Pause);

    /// <summary>
    /// In a view or from above the main button, rather than a figure that explains itself. In the street a button at the player's side that
    /// Space and Enter wouldn't press anyway.
    /// </summary>
    public static RectTransform? FindFirst(List<RectTransform> targets)
    {
        var covered = ClickTargets.WorldIsCovered;
        var mainFirst = covered || LooksFromAbove(targets);
        var eye = Window.Size * new Vector2(0.5f, covered ? 0.2f : 0.5f);
        return targets.OrderBy(target => KeyOf(target) is ButtonKey.Lose).ThenBy(target => KeyOf(target) is ButtonKey.Explain)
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
    /// The one that an arrow key means, or null if there is none on that side. To the sides it is the next in the same row, and up and down
    /// the nearest outside it. From above there are no rows.
    /// </summary>
    public static RectTransform? FindTowards(List<RectTransform> targets, RectTransform from, Vector2 way)
    {
        var (here, inRows) = (from.GetScreenRect(), !LooksFromAbove(targets));
        var ahead = targets.FindAll(target => target.GetScreenRect() is var place && Vector2.Dot(place.Center - here.Center, way) > 1
            && (!inRows || ShareRow(here, place) == (way.X != 0)));
        if (ahead.Exists(target => KeyOf(target) is not ButtonKey.Explain)) ahead.RemoveAll(target => KeyOf(target) is ButtonKey.Explain);
        return ahead.MinBy(Effort);

        float Effort(RectTransform target)
        {
            var place = target.GetScreenRect();
            var offset = Vector2.Abs(place.Center - here.Center);
            if (!inRows) return Vector2.Dot(offset, Vector2.Abs(way)) + Detour * Vector2.Dot(offset, Vector2.One - Vector2.Abs(way));
            var gap = Vector2.Max(offset - (here.Size + place.Size) / 2, Vector2.Zero);
            return way.X != 0 ? gap.X : new Vector2(offset.X, RowsFirst * gap.Y).Length();
        }
    }

    /// <summary>Whether the middle of one lies at the height of the other.</summary>
    private static bool ShareRow(Rect one, Rect other) => MathF.Abs(one.Center.Y - other.Center.Y) < MathF.Max(one.Height, other.Height) / 2;

    private static bool MayGoOn(ButtonKey key) => key is ButtonKey.Continue or ButtonKey.Decline || Costs(key);

    /// <summary>Such as gear that is better than what the hero wears.</summary>
    private static bool HasNews(RectTransform target) => target.Get<BreadcrumbModule>() is { Activator.Active: true };

    private static bool Costs(ButtonKey key) => key is ButtonKey.Pay or ButtonKey.Spend;

    private static Button? ButtonOf(RectTransform target) => target.Get<Button>();
}
