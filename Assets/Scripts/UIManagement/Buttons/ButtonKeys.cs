using System;
using System.Collections.Generic;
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

    /// <summary>Presses that follow each other in fewer seconds hurry through a talk. They don't mean what has come up since.</summary>
    private const double Hurry = 0.5;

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

    /// <summary>How much lower and larger than the selected button it is together with its tag and its badge, in pixels.</summary>
    private Rect _overhang;

    private Vector2 _mouse;
    private Key? _held;
    private double _wentOn = double.NegativeInfinity;

    /// <summary>Space selected it, and the player hasn't agreed yet.</summary>
    private bool _proposed;

    /// <summary>The main button when the selected one was proposed or pressed.</summary>
    private RectTransform? _mainThen;

    /// <summary>Stands around the selected button.</summary>
    [Authored(Required = true)] private RectTransform ring = null!;

    /// <summary>How far the ring stands off the button.</summary>
    [Authored] private float distance = 10;

    /// <summary>What the next press of Space or Enter would go to, if the player has selected anything.</summary>
    public RectTransform? Selected => _selected.IsAlive() && ClickTargets.IsOpen(_selected) ? _selected : null;

    protected override void Updating()
    {
        if (_held is { } held && !Input.IsHeld(held)) LetGo();
        // One that comes back later is a new question, such as the SKIP of the next lesson. So is one that has changed, such as an upgrade
        // that has reached its end.
        if (!_selected.IsAlive() || !_selected.Object.ActiveInHierarchy || ButtonChoice.KeyOf(_selected) != _meaning) _selected = null;
        if (Vector2.Distance(_mouse, Input.MousePosition) > MouseMoved) (_mouse, _selected) = (Input.MousePosition, null);
        if (_held is null && !Array.Exists(Modifiers, Input.IsHeld)) ReadKeys();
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
        else if (Array.Find(Arrows, arrow => Input.WasPressed(arrow.Key) || Input.WasPressed(arrow.Letter)) is { Way: var way } && way != Vector2.Zero)
            SelectTowards(way);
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
        ClickTargets.Find(_targets);
        var (next, sure) = ButtonChoice.FindNext(_targets);
        // What has come up since is the answer to his last press, such as the CLAIM of what he has ordered.
        var answered = sure && _mainThen is not null && next != _mainThen;
        if (!answered && Selected is { } selected && selected.Get<Slider>() is null)
        {
            if (_proposed && hurried) return;
            (_proposed, _mainThen) = (false, next);
            Hold(key, selected);
            return;
        }
        _selected = null;
        // While a view is still opening, only what lies behind it could be proposed.
        if (next is null || !sure) Select(hurried ? null : next, proposed: true);
        else if (!hurried || ButtonChoice.KeyOf(next) is not (ButtonKey.Guide or ButtonKey.Visit or ButtonKey.Spend)) Hold(key, next);
    }

    /// <summary>Closes one thing. Where nothing can be closed, it takes back what was selected, and only then it pauses.</summary>
    private void GoBack()
    {
        if (Input.PressWasAwaited) return;
        ClickTargets.Find(_targets);
        var back = ButtonChoice.FindWayBack(_targets);
        if (back is null || (Selected is not null && ButtonChoice.KeyOf(back) is ButtonKey.Pause)) _selected = null;
        else Hold(Key.Escape, back);
    }

    private void SelectNext(int step)
    {
        ClickTargets.Find(_targets);
        _targets.RemoveAll(ButtonChoice.FillsWindow);
        if (_targets.Count > 0) Select(ButtonChoice.FindNeighbour(_targets, _selected, step));
    }

    /// <summary>
    /// While the street can be reached, these keys walk, and whoever walks on has chosen nothing. A talk often begins under way: the steps
    /// that are still to come must not select its only button, the one that skips it.
    /// </summary>
    private void SelectTowards(Vector2 way)
    {
        ClickTargets.Find(_targets);
        if (!ClickTargets.WorldIsCovered && !ButtonChoice.LooksFromAbove(_targets))
        {
            _selected = null;
            return;
        }
        if (Selected?.Get<Slider>() is { TakesInput: true } slider && way.X != 0)
        {
            slider.Step((int)way.X);
            return;
        }
        if (_selected is null && _targets.Exists(ButtonChoice.GoesOnAnywhere)) return;
        _targets.RemoveAll(ButtonChoice.FillsWindow);
        if (_selected is null || !_targets.Contains(_selected)) Select(ButtonChoice.FindFirst(_targets));
        else if (ButtonChoice.FindTowards(_targets, _selected, way) is { } next) Select(next);
        for (var list = _selected?.Object.GetInParents<ScrollView>(); list is not null; list = list.Transform.Parent?.Object.GetInParents<ScrollView>())
            list.Reveal(_selected!);
    }
}
