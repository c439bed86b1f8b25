using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Tabs;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Finds what Space goes on with and where Escape leads, among all that can be pressed now.</summary>
internal static class NextButton
{
    /// <summary>
    /// What the story points at, or else what waits for the player or goes on, and the way back only when nothing else is left. It isn't sure
    /// where several could be meant.
    /// </summary>
    public static (RectTransform? Target, bool Sure) Find(List<RectTransform> targets)
    {
        var covered = KeyTargets.ViewIsOpen;
        var main = targets.FindAll(target => target.Get<Button>() is { PointedAt: true });
        // Only in a view does paying come last. In the street the nearest button counts.
        if (main.Count == 0)
            main = targets.FindAll(target => KeyTargets.KeyOf(target) is ButtonKey.Continue or ButtonKey.Decline || (!covered && IsAskedFor(target)));
        if (main.Count == 0 && covered) main = targets.FindAll(target => KeyTargets.KeyOf(target) is ButtonKey.Spend);
        if (main.Count == 0) main = targets.FindAll(target => KeyTargets.KeyOf(target) is ButtonKey.Visit);
        // In the street it is the one nearest to the player.
        if (main.Count > 1 && !covered) main = [main.MinBy(target => Vector2.Distance(target.GetScreenRect().Center, Window.Size / 2))!];
        if (main.Count > 0) return (NearButton.FindFirst(main), main.Count == 1);
        if (targets.Find(KeyTargets.FillsWindow) is { } anywhere) return (anywhere, true);
        if (covered && (targets.Find(HasNews) ?? FindNextTab(targets)) is { } news) return (news, false);
        if (!covered && targets.Find(target => KeyTargets.KeyOf(target) is ButtonKey.Guide) is { } guide) return (guide, true);
        return (FindExit(targets), false);
    }

    public static RectTransform? FindWayBack(List<RectTransform> targets) =>
        FindExit(targets)
        ?? targets.FindLast(target => target.Get<Button>() is not null && KeyTargets.FillsWindow(target))
        ?? targets.FindLast(target => KeyTargets.KeyOf(target) is ButtonKey.Pause);

    /// <summary>The player brings something to the place to which the story has sent him.</summary>
    public static bool IsAskedFor(RectTransform target) =>
        KeyTargets.KeyOf(target) is ButtonKey.Spend && target.Object.GetInParents<Objective>() is { Shown: true };

    /// <summary>Such as gear that is better than what the hero wears.</summary>
    private static bool HasNews(RectTransform target) => target.Get<BreadcrumbModule>() is { Activator.Active: true };

    /// <summary>The next page where something waits. Each page comes once, because some dots stay until the whole view has closed.</summary>
    private static RectTransform? FindNextTab(List<RectTransform> targets) =>
        targets.SkipWhile(target => target.Get<Tab>() is not { Selected: true }).FirstOrDefault(target =>
            target.Get<Tab>() is { Selected: false } && target.Object.GetInChildren<BreadcrumbActivator>() is { Active: true });

    /// <summary>The last to be drawn belongs to the topmost view.</summary>
    private static RectTransform? FindExit(List<RectTransform> targets) =>
        targets.FindLast(target => KeyTargets.KeyOf(target) is ButtonKey.Back or ButtonKey.Decline);
}
