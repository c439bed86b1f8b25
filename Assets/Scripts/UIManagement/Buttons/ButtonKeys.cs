using System;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>
/// Works all buttons with the keyboard. Space and Enter go on, Escape goes back, and Tab and the arrow keys select any other button. A
/// key presses the middle of its button as the mouse would, so the button's sounds, refusals and waits stay as they are.
/// <list type="bullet">
/// <item>
/// What walks, walks: steps that go on without a pause select nothing, whatever has come up meanwhile. W, A, S and D also fly over the
/// town, and in a view they only move a ring that the player has placed with another key. See <see cref="ArrowKeys"/>.
/// </item>
/// <item>Space spends nothing that the player hasn't selected himself, unless it is all that the open window is about.</item>
/// <item>Space takes what waits for him first, and proposes the way back last. See <see cref="SpaceKey"/> and <see cref="NextButton"/>.</item>
/// <item>
/// Only what he can use in the view in front is selected, and its lists bring it into view before it is pressed. See <see
/// cref="KeySelection"/> and <see cref="KeyTargets"/>.
/// </item>
/// </list>
/// </summary>
[Order(400)] // The ring follows buttons that have moved with the camera.
public sealed class ButtonKeys : CanvasComponent
{
    private static readonly Key[] ContinueKeys = [Key.Space, Key.Enter, Key.KeypadEnter];

    // They make other commands of the same keys.
    private static readonly Key[] Modifiers = [Key.LeftAlt, Key.RightAlt, Key.LeftCtrl, Key.RightCtrl, Key.LeftMeta, Key.RightMeta];

    private readonly KeySelection _selection = new();
    private readonly SpaceKey _space;
    private readonly ArrowKeys _arrows;
    private Key? _held;

    /// <summary>Stands around the selected button.</summary>
    [Authored(Required = true)] private RectTransform ring = null!;

    /// <summary>How far the ring stands off the button.</summary>
    [Authored] private float distance = 10;

    public ButtonKeys() => (_space, _arrows) = (new SpaceKey(_selection), new ArrowKeys(_selection));

    /// <summary>What the next press of Space or Enter would go to, if the player has selected anything.</summary>
    public RectTransform? Selected => _selection.Open;

    protected override void Updating()
    {
        if (_held is { } held && !Input.IsHeld(held)) LetGo();
        _selection.Follow();
        if (_held is null && !Array.Exists(Modifiers, Input.IsHeld)) ReadKeys();
        _arrows.FollowSteps();
    }

    /// <summary>The button may have moved in this frame.</summary>
    protected override void LateUpdating()
    {
        var selected = _selection.Shown;
        ring.Object.SetActive(selected is not null);
        if (selected is null) return;
        var unit = Canvas!.ScaleFactor;
        var place = _selection.Outline.Grow(distance * unit).Intersect(new Rect(Vector2.Zero, Window.Size));
        ring.Position = new Vector3(place.Center, 0);
        ring.SizeDelta = place.Size / unit;
    }

    protected override void Disabling() => LetGo();

    private void ReadKeys()
    {
        if (Array.Find(ContinueKeys, Input.WasPressed) is var key && key != default)
        {
            _selection.Arrive();
            Hold(key, _space.Press());
        }
        else if (Input.WasPressed(Key.Escape)) Hold(Key.Escape, GoBack());
        else if (Input.WasPressed(Key.Tab)) _selection.MoveOn(Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift) ? -1 : 1);
        else _arrows.Read();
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

    /// <summary>Closes one thing. Where nothing can be closed, it takes back what was selected, and only then it pauses.</summary>
    private RectTransform? GoBack()
    {
        if (Input.PressWasAwaited) return null;
        var back = NextButton.FindWayBack(KeyTargets.Find());
        if (back is not null && (Selected is null || KeyTargets.KeyOf(back) is not ButtonKey.Pause)) return back;
        _selection.Clear();
        return null;
    }
}
