using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Tabs;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Finds what Tab and the arrow keys select, among all that can be pressed now.</summary>
internal static class NearButton
{
    /// <summary>How much longer a way to another row counts than one aside, so that the arrow keys skip no row.</summary>
    private const float RowsFirst = 2.5f;

    /// <summary>How much longer a way aside counts than one ahead, where the buttons stand all over the town.</summary>
    private const float Detour = 2.5f;

    /// <summary>
    /// In a view or from above the main button, rather than a figure that explains itself. In the street a button at the player's side that
    /// Space and Enter wouldn't press anyway, above all one that takes what he brings.
    /// </summary>
    public static RectTransform? FindFirst(List<RectTransform> targets)
    {
        // A list is entered where it stands.
        targets = targets.FindAll(ClickTargets.IsOpen);
        var covered = KeyTargets.ViewIsOpen;
        var mainFirst = covered || KeyTargets.LooksFromAbove(targets);
        var eye = Window.Size * new Vector2(0.5f, covered ? 0.2f : 0.5f);
        return targets.OrderBy(target => KeyTargets.KeyOf(target) is ButtonKey.Lose).ThenBy(target => KeyTargets.KeyOf(target) is ButtonKey.Explain)
            .ThenBy(target => mainFirst || KeyTargets.KeyOf(target) is not ButtonKey.Spend || NextButton.IsAskedFor(target))
            .ThenBy(target => MayGoOn(KeyTargets.KeyOf(target)) != mainFirst).ThenBy(target => DistanceToEdge(target.GetScreenRect())).FirstOrDefault();

        // What lies on a larger button comes after it.
        float DistanceToEdge(Rect place) => Vector2.Distance(Vector2.Clamp(eye, place.Min, place.Max), eye);
    }

    /// <summary>The next or the previous one in the order of reading.</summary>
    public static RectTransform? FindNeighbour(List<RectTransform> targets, RectTransform? from, int step)
    {
        var order = Read(targets).ToList();
        var at = from is null ? -1 : order.IndexOf(from);
        return at < 0 ? FindFirst(targets) : order[(at + step + order.Count) % order.Count];
    }

    /// <summary>
    /// The one that an arrow key means, or null if there is none on that side. To the sides it is the next in the same row or, at its end, the
    /// nearest beside it. Up and down it is the nearest outside the row. From above there are no rows. A list that goes on that way comes
    /// before what stands beside it.
    /// </summary>
    public static RectTransform? FindTowards(List<RectTransform> targets, RectTransform from, Vector2 way)
    {
        var lists = KeyTargets.FindLists(from).ToList();
        foreach (var list in lists.FindAll(list => list.GoesOn(way.X != 0 ? Axis.Horizontal : Axis.Vertical)))
        {
            var inList = targets.FindAll(target => KeyTargets.FindLists(target).Contains(list) && ShowsBeside(target, lists));
            if (FindAhead(inList, from, way) is { } next) return next;
        }
        return FindAhead(targets.FindAll(ClickTargets.IsOpen), from, way);
    }

    /// <summary>Row by row. A list is read to its end before what stands beside it, wherever it is scrolled to.</summary>
    private static IEnumerable<RectTransform> Read(IEnumerable<RectTransform> targets, ScrollView? around = null)
    {
        var top = around?.Content!.GetScreenRect().Max.Y ?? 0;
        return targets.GroupBy(target => KeyTargets.FindLists(target).TakeWhile(list => list != around).LastOrDefault()?.RectTransform ?? target)
            .OrderByDescending(part => MathF.Round((part.Key.GetScreenRect().Center.Y - top) / Window.Height * 20))
            .ThenBy(part => part.Key.GetScreenRect().Center.X)
            .SelectMany(part => part.First() == part.Key ? part : Read(part, part.Key.Get<ScrollView>()));
    }

    /// <summary>Whether no other list than these has to be scrolled to it.</summary>
    private static bool ShowsBeside(RectTransform target, List<ScrollView> lists) =>
        KeyTargets.FindLists(target).Except(lists).All(list => list.View.GetScreenRect().Contains(target.GetScreenRect().Center));

    private static RectTransform? FindAhead(List<RectTransform> targets, RectTransform from, Vector2 way)
    {
        var (here, inRows) = (from.GetScreenRect(), !KeyTargets.LooksFromAbove(targets));
        var ahead = targets.FindAll(target => target.GetScreenRect() is var place && Vector2.Dot(place.Center - here.Center, way) > 1
            && (!inRows || ShareRow(here, place) == (way.X != 0)));
        if (ahead.Count == 0 && way.X != 0)
        {
            // Tabs end where their row ends. Only what stands beside the whole row comes after them, such as the hero beside his gear.
            var row = (from.Get<Tab>() is null ? from : from.ParentRect!).GetScreenRect();
            ahead = targets.FindAll(target => KeyTargets.KeyOf(target) is not ButtonKey.Lose
                && Vector2.Dot(target.GetScreenRect().Center - row.Center, way) > (row.Width + target.GetScreenRect().Width) / 2);
        }
        if (ahead.Exists(target => KeyTargets.KeyOf(target) is not ButtonKey.Explain)) ahead.RemoveAll(target => KeyTargets.KeyOf(target) is ButtonKey.Explain);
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
}
