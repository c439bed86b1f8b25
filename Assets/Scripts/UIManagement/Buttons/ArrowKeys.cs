using System;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>
/// Tells steps from choices. While the street can be reached, these keys walk, and whoever walks on has chosen nothing. A talk or a popup
/// often comes up under way: the steps that are still to come must select nothing there. From above, the letters fly and the arrows select.
/// </summary>
internal sealed class ArrowKeys(KeySelection selection)
{
    /// <summary>Steps that follow each other in fewer seconds are one walk.</summary>
    private const double Pause = 1;

    /// <summary>An arrow key that is held moves a slider on after the first, and then each time after the second.</summary>
    private const double RepeatDelay = 0.35, RepeatInterval = 0.06;

    private static readonly (Key Key, Key Letter, Vector2 Way)[] Arrows =
    [
        (Key.LeftArrow, Key.A, -Vector2.UnitX), (Key.RightArrow, Key.D, Vector2.UnitX),
        (Key.UpArrow, Key.W, Vector2.UnitY), (Key.DownArrow, Key.S, -Vector2.UnitY),
    ];

    /// <summary>When an arrow key last led the player.</summary>
    private double _walked = double.NegativeInfinity;

    /// <summary>An arrow key has selected something over the town, where it doesn't walk, and is still held.</summary>
    private bool _points;

    private double _slidesNext;

    private bool Walks => Time.RealNow - _walked < Pause;

    public void Read()
    {
        if (Array.Find(Arrows, arrow => Input.WasPressed(arrow.Key) || Input.WasPressed(arrow.Letter)) is { Way: var way } pressed && way != Vector2.Zero)
            Press(way, Input.WasPressed(pressed.Letter));
        else if (Time.RealNow >= _slidesNext && Array.Find(Arrows, arrow => Input.IsHeld(arrow.Key) || Input.IsHeld(arrow.Letter)) is { Way.X: not 0 } held)
            Slide(held.Way, RepeatInterval);
    }

    /// <summary>A key that is still held when a popup has closed leads him on, and that is a step too. It is called each frame.</summary>
    public void FollowSteps()
    {
        if (!Array.Exists(Arrows, static arrow => Input.IsHeld(arrow.Key))) _points = false;
        else if (Walks || (!_points && !ClickTargets.WorldIsCovered)) _walked = Time.RealNow;
    }

    private void Press(Vector2 way, bool letter)
    {
        selection.Arrive();
        var targets = KeyTargets.Find(scrolled: true);
        if (!ClickTargets.WorldIsCovered && (letter || !KeyTargets.LooksFromAbove(targets)))
        {
            selection.Forget();
            if (!letter) _walked = Time.RealNow;
            return;
        }
        if (letter ? selection.Open is null || selection.Proposed : Walks) return;
        (_points, _slidesNext) = (!ClickTargets.WorldIsCovered, double.PositiveInfinity);
        if (Slide(way, RepeatDelay)) return;
        if (selection.Target is null && targets.Exists(KeyTargets.GoesOnAnywhere)) return;
        selection.MoveTowards(way, targets);
    }

    private bool Slide(Vector2 way, double pause)
    {
        if (way.X == 0 || selection.Open?.Get<Slider>() is not { TakesInput: true } slider) return false;
        slider.Step((int)way.X);
        _slidesNext = Time.RealNow + pause;
        return true;
    }
}
