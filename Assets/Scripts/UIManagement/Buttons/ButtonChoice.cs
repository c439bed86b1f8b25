using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Chooses among everything that can be pressed now. The targets are in the order in which they are drawn.</summary>
internal static class ButtonChoice
{
    /// <summary>
    /// How much longer a way aside counts than one in the direction of the arrow key, for the keys to the sides and for those up and down.
    /// Rows lie closer together than columns.
    /// </summary>
    private static readonly Vector2 Detour = new(4, 2.5f);

    public static ButtonKey KeyOf(RectTransform target) => ButtonOf(target)?.Key ?? ButtonKey.None;

    /// <summary>Such as a popup that closes wherever it is tapped.</summary>
    public static bool FillsWindow(RectTransform target) => target.GetScreenRect() is { Width: var width, Height: var height }
        && width > Window.Width * 0.95f && height > Window.Height * 0.95f;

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
        // In the street it is the one nearest to the player.
        if (main.Count > 1 && !covered) main = [main.MinBy(target => Vector2.Distance(target.GetScreenRect().Center, Window.Size / 2))!];
        if (main.Count > 0) return (FindFirst(main), main.Count == 1 && KeyOf(main[0]) is not ButtonKey.Pay);
        if (targets.Find(FillsWindow) is { } anywhere) return (anywhere, true);
        return covered ? (FindWayBack(targets) ?? FindFirst(targets), false) : (targets.Find(target => KeyOf(target) is ButtonKey.Guide), true);
    }

    /// <summary>The last to be drawn belongs to the topmost view.</summary>
    public static RectTransform? FindWayBack(List<RectTransform> targets) =>
        targets.FindLast(target => KeyOf(target) is ButtonKey.Back or ButtonKey.Decline)
        ?? targets.FindLast(target => ButtonOf(target) is not null && FillsWindow(target))
        ?? targets.FindLast(target => KeyOf(target) is ButtonKey.Pause);

    /// <summary>
    /// In a view the main button, rather than a figure that explains itself. In the street a button at the player's side that Space and
    /// Enter wouldn't press anyway.
    /// </summary>
    public static RectTransform? FindFirst(List<RectTransform> targets)
    {
        var covered = ClickTargets.WorldIsCovered;
        var eye = Window.Size * new Vector2(0.5f, covered ? 0.2f : 0.5f);
        return targets.OrderBy(target => MayGoOn(KeyOf(target)) != covered)
            .ThenBy(target => DistanceToEdge(target.GetScreenRect())).FirstOrDefault();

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

    /// <summary>The one that an arrow key means, or null if there is none on that side.</summary>
    public static RectTransform? FindTowards(List<RectTransform> targets, RectTransform from, Vector2 way)
    {
        var start = from.GetScreenRect().Center;
        return targets.FindAll(target => Vector2.Dot(target.GetScreenRect().Center - start, way) > 1).MinBy(Effort);

        float Effort(RectTransform target)
        {
            var offset = target.GetScreenRect().Center - start;
            var forward = Vector2.Dot(offset, way);
            return forward + Vector2.Dot(Detour, Vector2.Abs(way)) * (offset - forward * way).Length();
        }
    }

    private static bool MayGoOn(ButtonKey key) => key is ButtonKey.Continue or ButtonKey.Decline || Costs(key);

    private static bool Costs(ButtonKey key) => key is ButtonKey.Pay or ButtonKey.Spend;

    private static Button? ButtonOf(RectTransform target) => target.Get<Button>();
}
