using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Tests.UIManagement;

/// <summary>Compares the keys with the mouse in all lists that show: whatever one can scroll to, the other must reach.</summary>
internal static class ListRound
{
    /// <summary>How much of a view a list is scrolled on, so that each button shows whole at least once.</summary>
    private const float Step = 0.4f;

    /// <summary>Tab has been everywhere when so many presses bring nothing new.</summary>
    private const int VainPresses = 5;

    /// <summary>To one end of a list, to the other and back.</summary>
    private static readonly (Key, Vector2)[] Columns = [(Key.UpArrow, Vector2.UnitY), (Key.DownArrow, -Vector2.UnitY), (Key.UpArrow, Vector2.UnitY)];

    private static readonly (Key, Vector2)[] Rows = [(Key.LeftArrow, -Vector2.UnitX), (Key.RightArrow, Vector2.UnitX), (Key.LeftArrow, -Vector2.UnitX)];

    private static RectTransform? Selected => Find<ButtonKeys>().Selected;

    public static IEnumerable<string> Faults()
    {
        var lists = FindAll<ScrollView>().FindAll(IsInFront);
        if (lists.Count == 0) return [];
        var buttons = FindWithMouse(lists);
        var reached = FindWithTab();
        return buttons.Where(button => !reached.Exists(button.Is)).Select(button => $"Tab doesn't reach {button.Name}")
            .Concat(lists.SelectMany(list => WalkThrough(list, buttons.FindAll(button => button.List == list)))).ToList();
    }

    private static bool IsInFront(ScrollView list) =>
        (list.GoesOn(Axis.Horizontal) || list.GoesOn(Axis.Vertical))
        && Pointers.Raycast(CenterOf(list.View))?.Object is { } hit && ListsOf(hit.Transform).Contains(list);

    private static List<Place> FindWithMouse(List<ScrollView> lists)
    {
        var found = new List<Place>();
        foreach (var list in lists)
        {
            BringIntoView(list.RectTransform);
            var (before, pages) = (list.NormalizedPosition, list.Content!.Size / list.View.Size);
            var steps = MathF.Ceiling((list.Vertical ? pages.Y : pages.X) / Step);
            for (var step = 0; step <= steps; step++)
            {
                list.NormalizedPosition = Vector2.One * (1 - step / steps);
                Frames(1);
                foreach (var (button, name) in Buttons())
                {
                    if (ListsOf(button).FirstOrDefault() != list || !CanPress(button)) continue;
                    var place = Place.Of(button, name);
                    if (!found.Exists(place.Is)) found.Add(place);
                }
            }
            list.NormalizedPosition = before;
        }
        Frames(1);
        return found;
    }

    private static List<Place> FindWithTab()
    {
        var reached = new List<Place>();
        for (var vain = 0; vain < VainPresses;)
        {
            PressKey(Key.Tab);
            if (Selected is { } selected && Place.Of(selected) is var place && !reached.Exists(place.Is)) (vain, reached) = (0, [.. reached, place]);
            else vain++;
        }
        return reached;
    }

    /// <summary>Enters the list with Tab, and goes from one end to the other and back with the arrow keys.</summary>
    private static IEnumerable<string> WalkThrough(ScrollView list, List<Place> buttons)
    {
        if (buttons.Count == 0) yield break;
        for (var presses = 0; !IsIn(list, Selected); presses++)
        {
            // That is one of the faults above.
            if (presses > buttons.Count + 100) yield break;
            PressKey(Key.Tab);
        }
        foreach (var (key, way) in list.Vertical ? Columns : Rows)
        {
            var end = buttons.Max(button => Vector2.Dot(button.Middle, way));
            while (Selected is { } last && end - Vector2.Dot(Place.Of(last).Middle, way) > MathF.Abs(Vector2.Dot(last.Size, way)) * 0.8f)
            {
                PressKey(key);
                if (Selected != last && IsIn(list, Selected)) continue;
                yield return $"{key} leads from {last.Name} to {Selected?.Name} before {list.Object.Name} has ended";
                yield break;
            }
        }
    }

    private static bool IsIn(ScrollView list, RectTransform? button) => button is not null && ListsOf(button).Contains(list);

    /// <summary>Those in which an object scrolls, the innermost first.</summary>
    private static IEnumerable<ScrollView> ListsOf(Transform start)
    {
        for (var at = start; at is not null; at = at.Parent)
            if (at.Get<ScrollView>() is { } list) yield return list;
    }

    /// <summary>A button by its place in its list. That stays while the list scrolls, also where few cells show many things.</summary>
    private sealed record Place(ScrollView? List, Vector2 Middle, string Name)
    {
        public static Place Of(RectTransform button, string name = "")
        {
            var list = ListsOf(button).FirstOrDefault();
            var middle = button.ToWorldPoint(new Vector3(button.Rect.Center, 0));
            return new Place(list, (list?.Content!.ToLocalPoint(middle) ?? middle).AsVector2(), name);
        }

        public bool Is(Place other) => other.List == List && Vector2.Distance(other.Middle, Middle) < 4;
    }
}
