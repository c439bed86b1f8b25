using System.Collections.Generic;
using Engine;
using Tarnwick.UIManagement.Tabs;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>What a press of Space or Enter goes to: what is selected, or else what comes next.</summary>
internal sealed class SpaceKey(KeySelection selection)
{
    /// <summary>Presses that follow each other in fewer seconds hurry through a talk. They don't mean what has come up since.</summary>
    private const double Hurry = 0.5;

    /// <summary>So many seconds the camera shows the way. Whoever presses on sees himself again before it sets off once more.</summary>
    private const double WayShown = 4;

    private double _pressed = double.NegativeInfinity;
    private double _guidesNext;

    /// <summary>The task to which the way was shown. The next one has another way.</summary>
    private object? _guidedTo;

    /// <summary>Returns what it presses. Where that isn't sure, the first press only selects it, and null is returned.</summary>
    public RectTransform? Press()
    {
        var hurried = Time.RealNow - _pressed < Hurry;
        _pressed = Time.RealNow;
        // It has closed a hint, and that is enough for one press.
        if (Input.PressWasAwaited) return null;
        var targets = KeyTargets.Find();
        var target = Decide(targets, hurried);
        if (target?.Get<Button>() is not { RefusedAt: { } refused } button || refused < selection.ActedAt) return target;
        // It would only say no again, so this press goes on with something else or proposes the way back.
        button.RefusedAt = null;
        selection.Clear();
        targets.Remove(target);
        var other = Decide(targets, hurried);
        selection.NextThen = target;
        return other;
    }

    /// <summary>Selects what it only proposes, and then returns null.</summary>
    private RectTransform? Decide(List<RectTransform> targets, bool hurried)
    {
        // The tab that is open has nothing more to do.
        if (selection.Open?.Get<Tab>() is { Selected: true }) selection.Clear();
        var (next, sure) = NextButton.Find(targets);
        // What has come up since is the answer to his last press, such as the CLAIM of what he has ordered.
        var answered = sure && selection.NextThen is not null && next != selection.NextThen && KeyTargets.KeyOf(next!) is not ButtonKey.Guide;
        if (!answered && selection.Open is { } selected && selected.Get<Slider>() is null)
        {
            if (selection.Proposed && hurried) return null;
            // He has only agreed to go there, and the next press asks again what waits. What he has selected himself stays selected.
            if (selection.Proposed) selection.Clear();
            selection.NextThen = next;
            return selected;
        }
        // A slider that is selected takes no press. Unless the view goes on, it stays selected.
        if (!sure && selection.Open is not null) return null;
        selection.Clear();
        if (next is null || !sure)
        {
            selection.Select(hurried ? null : next, targets, proposed: true);
            return null;
        }
        var meaning = KeyTargets.KeyOf(next);
        if (hurried && meaning is (ButtonKey.Guide or ButtonKey.Visit or ButtonKey.Spend or ButtonKey.Choose)) return null;
        if (meaning is not ButtonKey.Guide)
        {
            // He has gone on, so the way is another one now.
            _guidesNext = double.NegativeInfinity;
            return next;
        }
        var task = next.Get<Button>()!.Subject;
        if (Time.RealNow >= _guidesNext || task != _guidedTo)
        {
            (_guidesNext, _guidedTo) = (Time.RealNow + WayShown, task);
            return next;
        }
        // The player can't go there from above.
        if (KeyTargets.LooksFromAbove(targets)) selection.Select(NextButton.FindWayBack(targets), targets, proposed: true);
        return null;
    }
}
