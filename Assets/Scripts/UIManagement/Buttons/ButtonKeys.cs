using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>
/// Works all buttons with the keyboard. Space and Enter go on, Escape goes back, and Tab and the arrow keys select any other button. A
/// key presses the middle of its button as the mouse would, so the button's sounds, refusals and waits stay as they are.
/// </summary>
public sealed class ButtonKeys : CanvasComponent
{
    private const float MouseMoved = 4;

    /// <summary>
    /// How much longer a way aside counts than one in the direction of the arrow key, for the keys to the sides and for those up and down.
    /// Rows lie closer together than columns.
    /// </summary>
    private static readonly Vector2 Detour = new(4, 2.5f);

    private static readonly Key[] ContinueKeys = [Key.Space, Key.Enter, Key.KeypadEnter];

    // They make other commands of the same keys.
    private static readonly Key[] Modifiers = [Key.LeftAlt, Key.RightAlt, Key.LeftCtrl, Key.RightCtrl, Key.LeftMeta, Key.RightMeta];

    private static readonly (Key Key, Key Letter, Vector2 Way)[] Arrows =
    [
        (Key.LeftArrow, Key.A, -Vector2.UnitX), (Key.RightArrow, Key.D, Vector2.UnitX),
        (Key.UpArrow, Key.W, Vector2.UnitY), (Key.DownArrow, Key.S, -Vector2.UnitY),
    ];

    private readonly List<RectTransform> _targets = [];
    private RectTransform? _selected;
    private Vector2 _mouse;
    private Key? _held;

    /// <summary>Stands around the selected button.</summary>
    [Authored(Required = true)] private RectTransform ring = null!;

    /// <summary>How far the ring stands off the button.</summary>
    [Authored] private float distance = 10;

    /// <summary>What the next press of Space or Enter would go to, if the player has selected anything.</summary>
    public RectTransform? Selected => _selected.IsAlive() && ClickTargets.IsOpen(_selected) ? _selected : null;

    protected override void Updating()
    {
        if (_held is { } held && !Input.IsHeld(held)) LetGo();
        // One that comes back later is a new question, such as the SKIP of the next lesson.
        if (!_selected.IsAlive() || !_selected.Object.ActiveInHierarchy) _selected = null;
        if (Vector2.Distance(_mouse, Input.MousePosition) > MouseMoved) (_mouse, _selected) = (Input.MousePosition, null);
        if (_held is null && !Array.Exists(Modifiers, Input.IsHeld)) ReadKeys();
    }

    /// <summary>The button may have moved in this frame.</summary>
    protected override void LateUpdating()
    {
        var selected = Selected;
        ring.Object.SetActive(selected is not null);
        if (selected is null) return;
        var (place, unit) = (selected.GetScreenRect(), Canvas!.ScaleFactor);
        ring.Position = new Vector3(place.Center, 0);
        ring.SizeDelta = place.Size / unit + new Vector2(2 * distance);
    }

    protected override void Disabling() => LetGo();

    private static Button? ButtonOf(RectTransform target) => target.Get<Button>();

    private static float DistanceTo(RectTransform target, Vector2 pixel) => Vector2.Distance(target.GetScreenRect().Center, pixel);

    /// <summary>Such as a popup that closes wherever it is tapped.</summary>
    private static bool FillsWindow(RectTransform target) => target.GetScreenRect() is { Width: var width, Height: var height }
        && width > Window.Width * 0.95f && height > Window.Height * 0.95f;

    /// <summary>It isn't a button that lies behind a popup, but the whole view, such as a talk.</summary>
    private static bool GoesOnAnywhere(RectTransform target) => ButtonOf(target) is null && FillsWindow(target);

    private void ReadKeys()
    {
        if (Array.Find(ContinueKeys, Input.WasPressed) is var key && key != default) Hold(key, FindNext());
        else if (Input.WasPressed(Key.Escape)) GoBack();
        else if (Input.WasPressed(Key.Tab)) SelectNext(Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift) ? -1 : 1);
        else if (Array.Find(Arrows, arrow => Input.WasPressed(arrow.Key) || Input.WasPressed(arrow.Letter)) is { Way: var way } && way != Vector2.Zero)
            SelectTowards(way);
    }

    private void Hold(Key key, RectTransform? target)
    {
        if (target is null) return;
        _held = key;
        Pointers.Hold(target);
        // It was shorter than a frame.
        if (!Input.IsHeld(key)) LetGo();
    }

    private void LetGo()
    {
        if (_held is null) return;
        _held = null;
        Pointers.Release();
    }

    /// <summary>
    /// What the player selected, or else the button that a lesson points at, or the main one. Where several could be meant, or where
    /// it costs money, the first press only selects.
    /// </summary>
    private RectTransform? FindNext()
    {
        if (Selected is { } selected) return selected;
        ClickTargets.Find(_targets);
        var covered = ClickTargets.WorldIsCovered;
        var main = _targets.FindAll(target => ButtonOf(target) is { PointedAt: true });
        if (main.Count == 0) main = _targets.FindAll(target => ButtonOf(target) is { Key: ButtonKey.Continue });
        // In the street it is the one nearest to the player.
        if (main.Count == 1 || (main.Count > 1 && !covered))
        {
            var nearest = main.MinBy(target => DistanceTo(target, Window.Size / 2))!;
            if (ButtonOf(nearest) is not { Key: ButtonKey.Pay }) return nearest;
            main = [nearest];
        }
        if (main.Count == 0) main = _targets.FindAll(target => ButtonOf(target) is { Key: ButtonKey.Pay });
        if (main.Count == 0 && _targets.Find(FillsWindow) is { } anywhere) return anywhere;
        if (main.Count == 0 && covered) main = _targets;
        _selected = FindFirst(main);
        return null;
    }

    /// <summary>Where there is no way back, as in a talk, it takes back what was selected.</summary>
    private void GoBack()
    {
        if (FindWayBack() is { } target) Hold(Key.Escape, target);
        else _selected = null;
    }

    /// <summary>The last to be drawn belongs to the topmost view.</summary>
    private RectTransform? FindWayBack()
    {
        ClickTargets.Find(_targets);
        return _targets.FindLast(target => ButtonOf(target) is { Key: ButtonKey.Back })
            ?? _targets.FindLast(target => ButtonOf(target) is not null && FillsWindow(target))
            ?? _targets.FindLast(target => ButtonOf(target) is { Key: ButtonKey.Pause });
    }

    /// <summary>
    /// In a view the main button, rather than a figure that explains itself. In the street a button at the player's side that Space and
    /// Enter wouldn't press anyway.
    /// </summary>
    private static RectTransform? FindFirst(List<RectTransform> targets)
    {
        var covered = ClickTargets.WorldIsCovered;
        var eye = Window.Size * new Vector2(0.5f, covered ? 0.2f : 0.5f);
        return targets.OrderBy(target => ButtonOf(target) is { Key: ButtonKey.Continue or ButtonKey.Pay } != covered)
            .ThenBy(target => DistanceToEdge(target.GetScreenRect())).FirstOrDefault();

        // What lies on a larger button comes after it.
        float DistanceToEdge(Rect place) => Vector2.Distance(Vector2.Clamp(eye, place.Min, place.Max), eye);
    }

    /// <summary>In the order of reading.</summary>
    private void SelectNext(int step)
    {
        ClickTargets.Find(_targets);
        _targets.RemoveAll(FillsWindow);
        if (_targets.Count == 0) return;
        var rows = _targets.OrderByDescending(target => MathF.Round(target.GetScreenRect().Center.Y / Window.Height * 20))
            .ThenBy(target => target.GetScreenRect().Center.X).ToList();
        var at = _selected is null ? -1 : rows.IndexOf(_selected);
        _selected = at < 0 ? FindFirst(rows) : rows[(at + step + rows.Count) % rows.Count];
    }

    /// <summary>
    /// While the world can be reached, these keys walk, and whoever walks on has chosen nothing. A talk often begins under way: the steps
    /// that are still to come must not select its only button, the one that skips it.
    /// </summary>
    private void SelectTowards(Vector2 way)
    {
        if (!ClickTargets.WorldIsCovered)
        {
            _selected = null;
            return;
        }
        ClickTargets.Find(_targets);
        if (_selected is null && _targets.Exists(GoesOnAnywhere)) return;
        _targets.RemoveAll(FillsWindow);
        if (_selected is null || !_targets.Contains(_selected))
        {
            _selected = FindFirst(_targets);
            return;
        }
        var from = _selected.GetScreenRect().Center;
        var ahead = _targets.FindAll(target => Vector2.Dot(target.GetScreenRect().Center - from, way) > 1);
        if (ahead.Count > 0) _selected = ahead.MinBy(Effort);

        float Effort(RectTransform target)
        {
            var offset = target.GetScreenRect().Center - from;
            var forward = Vector2.Dot(offset, way);
            return forward + Vector2.Dot(Detour, Vector2.Abs(way)) * (offset - forward * way).Length();
        }
    }
}
