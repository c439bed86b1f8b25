using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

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

    /// <summary>The selected button, if it can be pressed now.</summary>
    public RectTransform? Open => Target.IsAlive() && KeyTargets.IsOpen(Target) ? Target : null;

    /// <summary>Space selected it, and the player hasn't agreed yet.</summary>
    public bool Proposed { get; private set; }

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
        if (Vector2.Distance(_mouse, Input.MousePosition) > MouseMoved) (_mouse, Target, _last) = (Input.MousePosition, null, default);
    }

    public void Clear() => Target = null;

    /// <summary>Forgets its place too.</summary>
    public void Forget() => (Target, _last) = (null, default);

    /// <param name="targets">All that can be pressed now.</param>
    public void Select(RectTransform? target, List<RectTransform> targets, bool proposed = false)
    {
        (Target, Proposed, NextThen) = (target, proposed, proposed ? target : null);
        if (target is null) return;
        _page = targets.Select(KeyTargets.PageOf).FirstOrDefault(page => page is not null);
        if (!proposed && KeyTargets.PageOf(target) is { } own) _last = (own, target.GetScreenRect().Center);
        var (button, whole) = (target.GetScreenRect(), KeyTargets.FindOutline(target));
        (_meaning, _overhang) = (KeyTargets.MeaningOf(target), new Rect(whole.Min - button.Min, whole.Size - button.Size));
    }

    /// <summary>Selects the next or the previous button.</summary>
    public void MoveOn(int step)
    {
        var targets = KeyTargets.Find();
        targets.RemoveAll(KeyTargets.FillsWindow);
        if (targets.Count > 0) Select(FindLost(targets) ?? NearButton.FindNeighbour(targets, Target, step), targets);
    }

    /// <summary>Selects what lies on that side.</summary>
    public void MoveTowards(Vector2 way, List<RectTransform> targets)
    {
        targets.RemoveAll(KeyTargets.FillsWindow);
        if (Target is null || !KeyTargets.IsInFront(Target)) Select(FindLost(targets) ?? NearButton.FindFirst(targets), targets);
        else if (NearButton.FindTowards(targets, Target, way) is { } next) Select(next, targets);
        for (var list = Target?.Object.GetInParents<ScrollView>(); list is not null; list = list.Transform.Parent?.Object.GetInParents<ScrollView>())
            list.Reveal(Target!);
    }

    /// <summary>What stands now where he has selected something that is gone.</summary>
    private RectTransform? FindLost(List<RectTransform> targets) => Target is not null || !_last.Page.IsAlive() ? null
        : targets.FindAll(target => KeyTargets.PageOf(target) == _last.Page).MinBy(target => Vector2.Distance(target.GetScreenRect().Center, _last.Place));
}
