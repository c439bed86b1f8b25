/*
 * Keeps a sorted list of components for each frame phase, and a queue of those whose start hook is
 * due. Enter files a component under the phases that its class overrides; Leave only flags those
 * lists, and HookList.Tidy later takes out what no longer runs. RunStarts works off the queue, and
 * Run calls a phase's hook on components that are both running and started. Changes are deferred
 * so that a hook can cause Enter or Leave while Run walks the list.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>The components of each phase, sorted by order number and then by age.</summary>
internal static class HookLists
{
    /// <summary>
    /// Must stand above Lists, because static fields are initialised in textual order and Build
    /// reads it. Run throws for a kind that isn't here.
    /// </summary>
    private static readonly HookKinds[] Kinds =
    [
        HookKinds.Updating, HookKinds.Stepping, HookKinds.LateUpdating, HookKinds.DrawingOverlay,
        HookKinds.FocusChanging, HookKinds.PauseChanging, HookKinds.Quitting,
    ];

    private static readonly Dictionary<HookKinds, HookList> Lists = Build();
    private static readonly List<Component> Due = [];

    public static void Enter(Component component)
    {
        var table = HookTable.Of(component);
        foreach (var kind in Kinds)
        {
            // A component that was disabled and enabled again before a tidy still has its bit, so
            // it isn't added twice.
            if ((table.Kinds & kind) == 0 || (component.Hooks.Listed & kind) != 0) continue;
            component.Hooks.Listed |= kind;
            Lists[kind].Add(component);
        }
        if (component.Hooks.Started || component.Hooks.StartQueued) return;
        if ((table.Kinds & HookKinds.Starting) == 0)
        {
            // Without a start hook it counts as started at once, since HookList.Run skips whatever
            // hasn't started.
            component.Hooks.Started = true;
            return;
        }
        component.Hooks.StartQueued = true;
        Due.Add(component);
    }

    public static void Leave(Component component)
    {
        if (component.Hooks.Listed == HookKinds.None) return;
        foreach (var kind in Kinds)
            if ((component.Hooks.Listed & kind) != 0) Lists[kind].Untidy = true;
    }

    /// <summary>
    /// Calls the due start hooks: by order number, then parents first, then as they were enabled. What a start hook
    /// switches on waits for the next start point.
    /// </summary>
    public static void RunStarts()
    {
        if (Due.Count == 0) return;
        // OrderBy is stable, so equal orders stay in the sequence of enabling.
        var due = Due.OrderBy(static component => HookTable.Of(component).Order).ToArray();
        Due.Clear();
        foreach (var component in due)
        {
            StartAbove(component.Transform.Parent, HookTable.Of(component).Order);
            Start(component);
        }
    }

    public static void Run(HookKinds kind, Action<Component> call) => Lists[kind].Run(call);

    /// <summary>Removes components that are gone. Lists that rarely run would otherwise keep them in memory.</summary>
    public static void Tidy()
    {
        foreach (var kind in Kinds) Lists[kind].Tidy();
    }

    public static void Clear()
    {
        Due.Clear();
        foreach (var list in Lists.Values) list.Clear();
    }

    /// <summary>A child can be enabled before its parent is, as one that the parent's wake hook makes.</summary>
    private static void StartAbove(Transform? parent, int order)
    {
        if (parent is null) return;
        StartAbove(parent.Parent, order);
        var components = parent.Object.Components;
        // For a child of order 0, a parent's queued component of order 0 starts first, but one of
        // order 10 waits for its own turn.
        for (var i = 0; i < components.Count; i++)
            if (components[i].Hooks.StartQueued && HookTable.Of(components[i]).Order <= order) Start(components[i]);
    }

    private static void Start(Component component)
    {
        if (!component.Hooks.StartQueued) return;
        // Cleared even if the component isn't running, so that a later Enter can queue it again.
        component.Hooks.StartQueued = false;
        if (component.Hooks.Started || !component.Hooks.Running) return;
        // Set before the call, so a start hook that throws isn't repeated.
        component.Hooks.Started = true;
        Guard.Run(component, static c => c.Starting());
    }

    private static Dictionary<HookKinds, HookList> Build()
    {
        var lists = new Dictionary<HookKinds, HookList>();
        foreach (var kind in Kinds) lists.Add(kind, new HookList(kind));
        return lists;
    }

    private sealed class HookList(HookKinds kind)
    {
        private readonly List<Component> _members = [];
        private readonly List<Component> _joining = [];

        public bool Untidy { get; set; }

        public void Add(Component component) => _joining.Add(component);

        public void Run(Action<Component> call)
        {
            Tidy();
            for (var i = 0; i < _members.Count; i++)
            {
                var component = _members[i];
                if (!component.Hooks.Running || !component.Hooks.Started) continue;
                try
                {
                    call(component);
                }
                catch (Exception failure)
                {
                    Log.Exception(failure, component);
                }
            }
        }

        public void Clear()
        {
            _members.Clear();
            _joining.Clear();
        }

        public void Tidy()
        {
            if (Untidy)
            {
                Untidy = false;
                _members.RemoveAll(Left);
                _joining.RemoveAll(Left);
            }
            if (_joining.Count == 0) return;
            _members.AddRange(_joining);
            _joining.Clear();
            // List.Sort isn't stable, so Created settles ties: orders 5, 0, 0 come out as the
            // older 0, the younger 0, then 5.
            _members.Sort(static (a, b) =>
            {
                var order = HookTable.Of(a).Order.CompareTo(HookTable.Of(b).Order);
                return order != 0 ? order : a.Created.CompareTo(b.Created);
            });
        }

        private bool Left(Component component)
        {
            // If it was enabled again before the tidy, it keeps its place. Otherwise only this
            // list's bit is cleared, which lets Enter add it again.
            if (component.Hooks.Running) return false;
            component.Hooks.Listed &= ~kind;
            return true;
        }
    }
}
