using System.Collections.Generic;

namespace Engine;

/// <summary>Updates an object tree when something is activated, enabled or moved to another parent, and calls the hooks.</summary>
internal static class Activation
{
    // Hooks may switch other trees, so each walk has a list of its own.
    private static readonly Stack<List<Component>> Spare = new();

    /// <summary>Updates an object and its descendants to match their active flags.</summary>
    public static void Refresh(SceneObject item)
    {
        var active = item.ShouldBeActive;
        if (active == item.ActiveInHierarchy) return;
        var touched = Spare.Count > 0 ? Spare.Pop() : [];
        Mark(item, active, touched);
        if (active)
        {
            foreach (var component in touched) Wake(component);
            foreach (var component in touched) Refresh(component);
        }
        else
        {
            foreach (var component in touched)
            {
                if (component.Object.ActiveInHierarchy) continue;
                Stop(component);
                Routines.StopAll(component);
            }
        }
        touched.Clear();
        Spare.Push(touched);
    }

    /// <summary>Switches all given roots on at once: every wake hook runs before any enable hook.</summary>
    public static void Refresh(IReadOnlyList<SceneObject> roots)
    {
        var touched = new List<Component>();
        foreach (var root in roots)
            if (root.ShouldBeActive && !root.ActiveInHierarchy) Mark(root, true, touched);
        foreach (var component in touched) Wake(component);
        foreach (var component in touched) Refresh(component);
    }

    public static void Refresh(Component component)
    {
        if (!component.ActiveAndEnabled)
        {
            Stop(component);
            return;
        }
        Wake(component);
        // The wake hook may have switched the object off again.
        if (component.Hooks.Running || !component.ActiveAndEnabled) return;
        component.Hooks.Running = true;
        HookLists.Enter(component);
        Guard.Run(component, static c => c.Enabling());
    }

    public static void Stop(Component component)
    {
        if (!component.Hooks.Running) return;
        component.Hooks.Running = false;
        HookLists.Leave(component);
        Guard.Run(component, static c => c.Disabling());
    }

    /// <summary>Calls the Waking hooks of a tree that stays inactive, as pools need it.</summary>
    public static void WakeDormant(SceneObject item)
    {
        foreach (var component in item.GetAllInChildren<Component>())
        {
            if (component.Hooks.Woke || component is Transform) continue;
            component.Hooks.Woke = true;
            Guard.Run(component, static c => c.Waking());
        }
    }

    private static void Wake(Component component)
    {
        if (component.Hooks.Woke || component.Gone || !component.Object.ActiveInHierarchy) return;
        component.Hooks.Woke = true;
        Guard.Run(component, static c => c.Waking());
    }

    private static void Mark(SceneObject item, bool active, List<Component> touched)
    {
        item.ActiveInHierarchy = active;
        for (var i = 0; i < item.Components.Count; i++) touched.Add(item.Components[i]);
        var children = item.Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Object.ShouldBeActive != children[i].Object.ActiveInHierarchy) Mark(children[i].Object, active, touched);
    }
}
