using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.InfiniteScroll;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>The button that the keys have selected, and how long it stays so.</summary>
internal sealed class KeySelection
{
    private const float MouseMoved = 4;

    private (ButtonKey, object?) _meaning;

    /// <summary>The page that was open when it was selected. A counter of the window may also show in the next one.</summary>
    private UIScreen? _page;

    /// <summary>How much lower and larger than the selected button it is together with its tag and its badge, in pixels.</summary>
    private Rect _overhang;

    private Vector2 _mouse;

    /// <summary>Where the player last selected something in a page. After a press, its list is often filled anew.</summary>
    private (UIScreen? Page, Vector2 Place) _last;

    /// <summary>It may be covered for a while, such as by the popup that it has opened.</summary>
    public RectTransform? Target { get; private set; }

    /// <summary>The selected button, while the player sees it and can press it.</summary>
    public RectTransform? Shown => Target.IsAlive() && KeyTargets.IsOpen(Target) ? Target : null;

    /// <summary>The selected button, if it can be pressed now or its list is just bringing it into view.</summary>
    public RectTransform? Open => Shown ?? (Target.IsAlive() && KeyTargets.FindLists(Target).Any(list => list.IsRevealing) ? Target : null);

    /// <summary>Space selected it, and the player hasn't agreed yet.</summary>
    public bool Proposed { get; private set; }

    /// <summary>When the player last selected something himself or moved the mouse.</summary>
    public double ActedAt { get; private set; }

    /// <summary>What Space would have gone on with when the selected button was proposed or pressed.</summary>
    public RectTransform? NextThen { get; set; }

    /// <summary>Around the button and what stands over its edge, in pixels.</summary>
    public Rect Outline => new(Target!.GetScreenRect().Min + _overhang.Min, Target.GetScreenRect().Size + _overhang.Size);

    /// <summary>Gives up what isn't the same any more. It is called each frame.</summary>
    public void Follow()
    {
        // One that comes back later is a new question, such as the SKIP of the next lesson. So is one that has changed, such as an upgrade
        // that has reached its end, or a card of the shop that shows its next offer.
        if (!Target.IsAlive() || !Target.Object.ActiveInHierarchy || KeyTargets.MeaningOf(Target) != _meaning) Target = null;
        if (_page is not null && (!_page.IsAlive() || !_page.Object.ActiveInHierarchy)) (_page, Target) = (null, null);
        if (Vector2.Distance(_mouse, Input.MousePosition) <= MouseMoved && Input.Scroll == Vector2.Zero) return;
        (_mouse, ActedAt) = (Input.MousePosition, Time.RealNow);
        Forget();
    }

    public void Clear() => Target = null;

    /// <summary>Forgets its place too.</summary>
    public void Forget() => (Target, _last) = (null, default);

    /// <param name="targets">All that can be pressed now.</param>
    public void Select(RectTransform? target, List<RectTransform> targets, bool proposed = false)
    {
        (Target, Proposed, NextThen) = (target, proposed, proposed ? target : null);
        if (!proposed) ActedAt = Time.RealNow;
        if (target is null) return;
        _page = targets.Select(KeyTargets.PageOf).FirstOrDefault(page => page is not null);
        if (!proposed && KeyTargets.PageOf(target) is { } own) _last = (own, target.GetScreenRect().Center);
        var (button, whole) = (target.GetScreenRect(), KeyTargets.FindOutline(target));
        (_meaning, _overhang) = (KeyTargets.MeaningOf(target), new Rect(whole.Min - button.Min, whole.Size - button.Size));
    }

    /// <summary>Selects the next or the previous button.</summary>
    public void MoveOn(int step)
    {
        Arrive();
        var targets = KeyTargets.Find(scrolled: true);
        targets.RemoveAll(KeyTargets.FillsWindow);
        var next = FindLost(targets) ?? NearButton.FindNeighbour(targets, Target, step);
        // A grid has only cells for what is near its view, so it has to be read from its start.
        if (step > 0 && Target is not null && GridAround(next) is { } grid && grid != GridAround(Target))
        {
            grid.GoToStart();
            next = NearButton.FindNeighbour(targets, Target, step);
        }
        if (next is not null) Choose(next, targets);
    }

    /// <summary>Selects what lies on that side.</summary>
    /// <param name="way">Where to.</param>
    /// <param name="targets">All that can be pressed now or once it is scrolled into view.</param>
    public void MoveTowards(Vector2 way, List<RectTransform> targets)
    {
        targets.RemoveAll(KeyTargets.FillsWindow);
        if (Target is null || !KeyTargets.IsInFront(Target)) Choose(FindLost(targets) ?? NearButton.FindFirst(targets), targets);
        else if (NearButton.FindTowards(targets, Target, way) is { } next) Choose(next, targets);
    }

    /// <summary>Ends the way of its lists, so that a quick press goes to what the player sees or to what comes next there.</summary>
    public void Arrive()
    {
        if (!Target.IsAlive()) return;
        foreach (var list in KeyTargets.FindLists(Target)) list.FinishReveal();
        GridAround(Target)?.MoveCells();
        if (!Proposed) _last.Place = Target.GetScreenRect().Center;
    }

    private static GridScrollView? GridAround(RectTransform? target) => target?.Object.GetInParents<GridScrollView>();

    private void Choose(RectTransform? target, List<RectTransform> targets)
    {
        Select(target, targets);
        if (target is null) return;
        foreach (var list in KeyTargets.FindLists(target)) list.Reveal(target);
    }

    /// <summary>What stands now where he has selected something that is gone.</summary>
    private RectTransform? FindLost(List<RectTransform> targets) => Target is not null || !_last.Page.IsAlive() ? null
        : targets.FindAll(target => KeyTargets.PageOf(target) == _last.Page && ClickTargets.IsOpen(target))
            .MinBy(target => Vector2.Distance(target.GetScreenRect().Center, _last.Place));
}
