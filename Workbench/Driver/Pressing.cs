using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.DebounceService;

namespace Workbench;

// Mouse and keys go through the engine's input, as a player's do.
public static partial class Driver
{
    private const float PressPatience = 15;

    /// <summary>How long a button must be ready before it is pressed. It is longer than the game ignores clicks after a click.</summary>
    private const int RestingFrames = 8;

    /// <summary>A second press at the same place comes no sooner, or the two would be a double click.</summary>
    private const double SecondsToNextPress = ClickDebounceService.DoubleClickSeconds + FrameSeconds;

    /// <summary>So long he looks at what has come up where he has just pressed something else.</summary>
    private const double SecondsOfSurprise = ClickDebounceService.SurpriseSeconds + FrameSeconds;

    private static (RectTransform? Target, Vector2 Pixel, double Time) _lastPress;

    /// <summary>
    /// Whether <see cref="Press(string)"/> and <see cref="TryPress(string)"/> select their buttons and press them with the keyboard, and
    /// whether the player walks with it.
    /// </summary>
    public static bool UsesKeys { get; set; }

    /// <summary>The keyboard is about to press a button on purpose.</summary>
    internal static bool Selecting { get; private set; }

    /// <summary>Called as soon as <see cref="TryPress(string)"/> has found what to click.</summary>
    internal static Action? BeforePress { get; set; }

    /// <summary>
    /// Waits until the object has come to rest and can be pressed, then clicks it. It fails if the path is ambiguous, or if the object
    /// stays covered, disabled or outside the window.
    /// </summary>
    public static void Press(string path) => Press(() => AllShown(path), path);

    public static void Press(Component widget) =>
        Press(() => widget.IsAlive() && widget.Object.ActiveInHierarchy ? [(RectTransform)widget.Transform] : [], ObjectPath.Of(widget.Transform));

    /// <summary>Clicks an object of that path if one can be pressed right now, and says whether it did.</summary>
    public static bool TryPress(string path) => AllShown(path).Exists(TryPress);

    /// <inheritdoc cref="TryPress(string)"/>
    public static bool TryPress(Component widget)
    {
        if (!widget.Object.ActiveInHierarchy || Obstacle((RectTransform)widget.Transform) is not null) return false;
        BeforePress?.Invoke();
        if (UsesKeys) PressWithKeys((RectTransform)widget.Transform);
        else Click(OnScreen((RectTransform)widget.Transform).Center);
        return true;
    }

    /// <summary>Whether a click would reach the object now.</summary>
    public static bool CanPress(RectTransform target) =>
        target.Object.ActiveInHierarchy && Obstacle(target) is null && ClickTaker(Pointers.Raycast(OnScreen(target).Center)!.Value.Object.Transform) == target;

    /// <summary>Presses the button that shows this text.</summary>
    public static void PressText(string text) => Press(
        () => [.. VisibleLabels().Where(label => label.Text == text).Select(label => ClickTaker(label.Transform)).OfType<RectTransform>().Distinct()], text);

    /// <summary>Clicks whatever lies at a pixel, without any check. Pixels count from the lower left corner.</summary>
    public static void Click(Vector2 pixel)
    {
        MouseDown(pixel);
        MouseUp();
    }

    /// <summary>Drags with the mouse and lets go.</summary>
    public static void Swipe(Vector2 from, Vector2 to, float seconds = 0.25f)
    {
        MouseDown(from);
        var frames = MathF.Ceiling(seconds / FrameSeconds);
        for (var frame = 1; frame <= frames; frame++)
        {
            Input.MoveMouse(Vector2.Lerp(from, to, frame / frames));
            Frames(1);
        }
        MouseUp();
    }

    /// <summary>Turns the wheel over a pixel, or over the middle of the window. Positive notches turn it away from the player.</summary>
    public static void Wheel(float notches, Vector2? pixel = null)
    {
        Input.MoveMouse(pixel ?? Window.Size / 2);
        Input.TurnWheel(new Vector2(0, notches));
        Frames(1);
    }

    /// <summary>Drags the lists around an object until it is in view.</summary>
    public static void ScrollTo(string path)
    {
        WaitFor(path);
        foreach (var at in Parents(Shown(path)!.Transform).Reverse())
            if (at.Get<ScrollView>() is { } list) ScrollTo(path, list);
    }

    public static void PressKey(Key key) => HoldKey(key, FrameSeconds);

    public static void HoldKey(Key key, float seconds)
    {
        Input.Press(key);
        Seconds(seconds);
        Input.Release(key);
        Frames(1);
    }

    /// <summary>Selects the button with the tab key. In a popup that closes wherever one taps, there is nothing to select.</summary>
    private static void PressWithKeys(RectTransform target)
    {
        var (keys, button, reached) = (Find<ButtonKeys>(), (RectTransform)ClickTaker(target)!, new HashSet<string>());
        Selecting = true;
        try
        {
            for (var presses = 0; keys.Selected != button; presses++)
            {
                if (presses > 200) throw new DriverException($"The tab key doesn't reach {ObjectPath.Of(target)}, but {string.Join(", ", reached)}.");
                PressKey(Key.Tab);
                if (keys.Selected is not { } selected) break;
                reached.Add(ObjectPath.Of(selected, 2));
            }
            PressKey(Key.Space);
        }
        finally
        {
            Selecting = false;
        }
    }

    private static void MouseDown(Vector2 pixel)
    {
        Input.MoveMouse(pixel);
        Input.Press(MouseButton.Left);
        Frames(2);
    }

    private static void MouseUp()
    {
        Input.Release(MouseButton.Left);
        Frames(1);
    }

    private static void ScrollTo(string path, ScrollView list)
    {
        var view = OnScreen(list.View);
        for (var swipes = 0; swipes < 100; swipes++)
        {
            var before = Middle(path);
            var way = Vector2.Clamp(view.Center - before, view.Size * -0.4f, view.Size * 0.4f) * new Vector2(list.Horizontal ? 1 : 0, list.Vertical ? 1 : 0);
            if (way.Length() < 2 * Pointers.DragDistance) return;
            Swipe(view.Center, view.Center + way);
            list.StopMovement();
            Seconds(0.5f);
            // The list has reached its end.
            if (Vector2.Distance(before, Middle(path)) < Pointers.DragDistance) return;
        }
    }

    /// <summary>For a new run, whose time may just have come to where the last one ended.</summary>
    internal static void ForgetLastPress() => _lastPress = default;

    private static void Press(Func<List<RectTransform>> find, string name)
    {
        string? obstacle = null;
        var (middle, resting) = (Vector2.Zero, 0);
        if (!TryRunUntil(IsReady, PressPatience)) throw new DriverException(obstacle ?? $"\"{name}\" doesn't come to rest.");
        _lastPress = (find()[0], middle, Time.RealNow);
        if (UsesKeys) PressWithKeys(find()[0]);
        else Click(middle);

        bool IsReady()
        {
            var (found, before) = (find(), middle);
            if (found is [var target])
            {
                middle = OnScreen(target).Center;
                obstacle = Obstacle(target) is { } why ? $"\"{name}\" can't be pressed: {ObjectPath.Of(target)} {why}." : null;
            }
            else obstacle = found.Count == 0 ? $"\"{name}\" doesn't show." : Ambiguity(found, name);
            resting = obstacle is null && Vector2.Distance(before, middle) < 2 ? resting + 1 : 0;
            return resting >= RestingFrames && !WouldDoubleClick(found[0]);
        }
    }

    private static bool WouldDoubleClick(RectTransform target)
    {
        var since = Time.RealNow - _lastPress.Time;
        // A real game that was started again counts its time anew.
        return since >= 0 && since < (target == _lastPress.Target ? SecondsToNextPress : SecondsOfSurprise) && OnScreen(target).Contains(_lastPress.Pixel);
    }

    private static string? Obstacle(RectTransform target)
    {
        var box = OnScreen(target);
        if (!new Rect(Vector2.Zero, Window.Size).Contains(box.Center)) return $"lies outside the window, at {box.Center}";
        if (Opacity(target) == 0) return "is invisible";
        var taker = ClickTaker(target);
        if (!CanvasGroup.AllowInput(target) || taker?.Get<Button>() is { TakesInput: false }) return "is disabled";
        if (Pointers.Raycast(box.Center)?.Object.Transform is not { } hit) return "takes no clicks, or a mask hides it";
        var reached = Parents(hit).Contains(target) || (taker is not null && ClickTaker(hit) == taker);
        return reached ? null : $"is covered by {ObjectPath.Of(hit)}";
    }

    private static Transform? ClickTaker(Transform start) => Parents(start).FirstOrDefault(at => at.Get<IPointerClick>() is not null);

    private static IEnumerable<Transform> Parents(Transform start)
    {
        for (var at = start; at is not null; at = at.Parent) yield return at;
    }
}
