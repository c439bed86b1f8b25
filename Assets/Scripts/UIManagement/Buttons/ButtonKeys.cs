using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>
/// Works all buttons with the keyboard. Space and Enter go on, Escape goes back, and Tab and the arrow keys select any other button. A
/// key presses the middle of its button as the mouse would, so the button's sounds, refusals and waits stay as they are.
/// <list type="bullet">
/// <item>
/// What walks, walks: steps that go on without a pause select nothing, whatever has come up meanwhile. W, A, S and D also fly over the
/// town, and in a view they only move a ring that the player has placed with another key.
/// </item>
/// <item>Space spends nothing that the player hasn't selected himself, unless it is all that the open window is about.</item>
/// <item>Space takes what waits for him first, and proposes the way back last.</item>
/// <item>Only what he can see and use in the view in front is selected.</item>
/// </list>
/// </summary>
[Order(400)] // The ring follows buttons that have moved with the camera.
public sealed class ButtonKeys : CanvasComponent
{
    private const float MouseMoved = 4;

    /// <summary>Presses that follow each other in fewer seconds hurry through a talk. They don't mean what has come up since.</summary>
    private const double Hurry = 0.5;

    /// <summary>Steps that follow each other in fewer seconds are one walk.</summary>
    private const double Pause = 1;

    /// <summary>An arrow key that is held moves a slider on after the first, and then each time after the second.</summary>
    private const double RepeatDelay = 0.35, RepeatInterval = 0.06;

    /// <summary>So many seconds the camera shows the way. Whoever presses on sees himself again before it sets off once more.</summary>
    private const double WayShown = 4;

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
    private ButtonKey _meaning;

    /// <summary>The page that was open when it was selected. A counter of the window may also show in the next one.</summary>
    private UIScreen? _page;

    /// <summary>How much lower and larger than the selected button it is together with its tag and its badge, in pixels.</summary>
    private Rect _overhang;

    private Vector2 _mouse;
    private Key? _held;
    private double _wentOn = double.NegativeInfinity;

    /// <summary>When an arrow key last led the player.</summary>
    private double _walked = double.NegativeInfinity;

    /// <summary>An arrow key has selected something over the town, where it doesn't walk, and is still held.</summary>
    private bool _points;

    private double _slidesNext;
    private double _guidesNext;

    /// <summary>Where the player last selected something in a page. After a press, its list is often filled anew.</summary>
    private (UIScreen? Page, Vector2 Place) _last;

    /// <summary>Space selected it, and the player hasn't agreed yet.</summary>
    private bool _proposed;

    /// <summary>The main button when the selected one was proposed or pressed.</summary>
    private RectTransform? _mainThen;

    /// <summary>Stands around the selected button.</summary>
    [Authored(Required = true)] private RectTransform ring = null!;

    /// <summary>How far the ring stands off the button.</summary>
    [Authored] private float distance = 10;

    /// <summary>What the next press of Space or Enter would go to, if the player has selected anything.</summary>
    public RectTransform? Selected => _selected.IsAlive() && ButtonChoice.IsOpen(_selected) ? _selected : null;

    private bool Walks => Time.RealNow - _walked < Pause;

    protected override void Updating()
    {
        if (_held is { } held && !Input.IsHeld(held)) LetGo();
        // One that comes back later is a new question, such as the SKIP of the next lesson. So is one that has changed, such as an upgrade
        // that has reached its end.
        if (!_selected.IsAlive() || !_selected.Object.ActiveInHierarchy || ButtonChoice.KeyOf(_selected) != _meaning) _selected = null;
        if (_page is not null && (!_page.IsAlive() || !_page.Object.ActiveInHierarchy)) (_page, _selected) = (null, null);
        if (Vector2.Distance(_mouse, Input.MousePosition) > MouseMoved) (_mouse, _selected, _last) = (Input.MousePosition, null, default);
        if (_held is null && !Array.Exists(Modifiers, Input.IsHeld)) ReadKeys();
        FollowSteps();
    }

    /// <summary>The button may have moved in this frame.</summary>
    protected override void LateUpdating()
    {
        var selected = Selected;
        ring.Object.SetActive(selected is not null);
        if (selected is null) return;
        var (button, unit) = (selected.GetScreenRect(), Canvas!.ScaleFactor);
        var place = new Rect(button.Min + _overhang.Min, button.Size + _overhang.Size).Grow(distance * unit).Intersect(new Rect(Vector2.Zero, Window.Size));
        ring.Position = new Vector3(place.Center, 0);
        ring.SizeDelta = place.Size / unit;
    }

    protected override void Disabling() => LetGo();

    private void ReadKeys()
    {
        if (Array.Find(ContinueKeys, Input.WasPressed) is var key && key != default) GoOn(key);
        else if (Input.WasPressed(Key.Escape)) GoBack();
        else if (Input.WasPressed(Key.Tab)) SelectNext(Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift) ? -1 : 1);
        else if (Array.Find(Arrows, arrow => Input.WasPressed(arrow.Key) || Input.WasPressed(arrow.Letter)) is { Way: var way } pressed && way != Vector2.Zero)
            SelectTowards(way, Input.WasPressed(pressed.Letter));
        else if (Time.RealNow >= _slidesNext && Array.Find(Arrows, arrow => Input.IsHeld(arrow.Key) || Input.IsHeld(arrow.Letter)) is { Way.X: not 0 } held)
            Slide(held.Way, RepeatInterval);
    }

    private void Hold(Key key, RectTransform target)
    {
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

    private void Select(RectTransform? target, bool proposed = false)
    {
        (_selected, _proposed, _mainThen) = (target, proposed, proposed ? target : null);
        if (target is null) return;
        _page = _targets.Select(ButtonChoice.PageOf).FirstOrDefault(page => page is not null);
        if (!proposed && ButtonChoice.PageOf(target) is { } own) _last = (own, target.GetScreenRect().Center);
        var (button, whole) = (target.GetScreenRect(), ButtonChoice.FindOutline(target));
        (_meaning, _overhang) = (ButtonChoice.KeyOf(target), new Rect(whole.Min - button.Min, whole.Size - button.Size));
    }

    /// <summary>Presses what is selected, or else what comes next. Where that isn't sure, the first press only selects it.</summary>
    private void GoOn(Key key)
    {
        var hurried = Time.RealNow - _wentOn < Hurry;
        _wentOn = Time.RealNow;
        // It has closed a hint, and that is enough for one press.
        if (Input.PressWasAwaited) return;
        ButtonChoice.Find(_targets);
        var (next, sure) = ButtonChoice.FindNext(_targets);
        // What has come up since is the answer to his last press, such as the CLAIM of what he has ordered.
        var answered = sure && _mainThen is not null && next != _mainThen && ButtonChoice.KeyOf(next!) is not ButtonKey.Guide;
        if (!answered && Selected is { } selected && selected.Get<Slider>() is null)
        {
            if (_proposed && hurried) return;
            Hold(key, selected);
            // He has only agreed to go there, and the next press asks again what waits. What he has selected himself stays selected.
            _selected = _proposed ? null : selected;
            _mainThen = next;
            return;
        }
        // A slider that is selected takes no press. Unless the view goes on, it stays selected.
        if (!sure && Selected is not null) return;
        _selected = null;
        if (next is null || !sure)
        {
            Select(hurried ? null : next, proposed: true);
            return;
        }
        var meaning = ButtonChoice.KeyOf(next);
        if (hurried && meaning is (ButtonKey.Guide or ButtonKey.Visit or ButtonKey.Spend)) return;
        if (meaning is ButtonKey.Guide && Time.RealNow < _guidesNext)
        {
            // The player can't go there from above.
            if (ButtonChoice.LooksFromAbove(_targets)) Select(ButtonChoice.FindWayBack(_targets), proposed: true);
            return;
        }
        if (meaning is ButtonKey.Guide) _guidesNext = Time.RealNow + WayShown;
        Hold(key, next);
    }

    /// <summary>Closes one thing. Where nothing can be closed, it takes back what was selected, and only then it pauses.</summary>
    private void GoBack()
    {
        if (Input.PressWasAwaited) return;
        ButtonChoice.Find(_targets);
        var back = ButtonChoice.FindWayBack(_targets);
        if (back is null || (Selected is not null && ButtonChoice.KeyOf(back) is ButtonKey.Pause)) _selected = null;
        else Hold(Key.Escape, back);
    }

    private void SelectNext(int step)
    {
        ButtonChoice.Find(_targets);
        _targets.RemoveAll(ButtonChoice.FillsWindow);
        if (_targets.Count > 0) Select(FindLost() ?? ButtonChoice.FindNeighbour(_targets, _selected, step));
    }

    /// <summary>A key that is still held when a popup has closed leads him on, and that is a step too.</summary>
    private void FollowSteps()
    {
        if (!Array.Exists(Arrows, static arrow => Input.IsHeld(arrow.Key))) _points = false;
        else if (Walks || (!_points && !ClickTargets.WorldIsCovered)) _walked = Time.RealNow;
    }

    /// <summary>
    /// While the street can be reached, these keys walk, and whoever walks on has chosen nothing. A talk or a popup often comes up under way:
    /// the steps that are still to come must select nothing there. From above, the letters fly and the arrows select.
    /// </summary>
    private void SelectTowards(Vector2 way, bool letter)
    {
        ButtonChoice.Find(_targets);
        if (!ClickTargets.WorldIsCovered && (letter || !ButtonChoice.LooksFromAbove(_targets)))
        {
            (_selected, _last) = (null, default);
            if (!letter) _walked = Time.RealNow;
            return;
        }
        if (letter ? Selected is null || _proposed : Walks) return;
        (_points, _slidesNext) = (!ClickTargets.WorldIsCovered, double.PositiveInfinity);
        if (Slide(way, RepeatDelay)) return;
        if (_selected is null && _targets.Exists(ButtonChoice.GoesOnAnywhere)) return;
        _targets.RemoveAll(ButtonChoice.FillsWindow);
        if (_selected is null || !ButtonChoice.IsInFront(_selected)) Select(FindLost() ?? ButtonChoice.FindFirst(_targets));
        else if (ButtonChoice.FindTowards(_targets, _selected, way) is { } next) Select(next);
        for (var list = _selected?.Object.GetInParents<ScrollView>(); list is not null; list = list.Transform.Parent?.Object.GetInParents<ScrollView>())
            list.Reveal(_selected!);
    }

    /// <summary>What stands now where he has selected something that is gone.</summary>
    private RectTransform? FindLost() => _selected is not null || !_last.Page.IsAlive() ? null
        : _targets.FindAll(target => ButtonChoice.PageOf(target) == _last.Page).MinBy(target => Vector2.Distance(target.GetScreenRect().Center, _last.Place));

    private bool Slide(Vector2 way, double pause)
    {
        if (way.X == 0 || Selected?.Get<Slider>() is not { TakesInput: true } slider) return false;
        slider.Step((int)way.X);
        _slidesNext = Time.RealNow + pause;
        return true;
    }
}
