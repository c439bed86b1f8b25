/*
 * Collects objects and components to be destroyed and tears them down when Run is called. Queue
 * marks each entry so that it is listed once, and Run hands it to the matching Now overload. For
 * object trees, Now deactivates them first, then Bury walks down each tree and calls Finish on the
 * components, and the containers' contexts are left last.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Destroys objects and components at the end of the frame, so that nothing disappears while its hooks run.</summary>
public static class Destruction
{
    private static readonly List<EngineObject> Queued = [];

    public static void Destroy(EngineObject? thing)
    {
        if (thing is SceneObject item) Queue(item);
        else if (thing is Component component) Queue(component);
    }

    internal static void Queue(SceneObject item)
    {
        if (item.DestroyQueued || item.Gone) return;
        item.DestroyQueued = true;
        Queued.Add(item);
    }

    internal static void Queue(Component component)
    {
        if (component.Hooks.DestroyQueued || component.Gone) return;
        component.Hooks.DestroyQueued = true;
        Queued.Add(component);
    }

    internal static void Run()
    {
        // The count is read again on each pass, so whatever a hook queues during the run is
        // destroyed in the same run.
        for (var i = 0; i < Queued.Count; i++)
        {
            if (Queued[i] is SceneObject item) Now(item);
            else Now((Component)Queued[i]);
        }
        Queued.Clear();
    }

    internal static void Now(Component component)
    {
        if (component.Gone) return;
        component.Hooks.DestroyQueued = true;
        component.Enabled = false;
        Finish(component);
        // Detaching comes last, so the component is still in the object's list while its
        // Destroying hook runs.
        component.Object.Detach(component);
    }

    /// <summary>All disable hooks, then all destroy hooks, then the services of the objects, inner ones first.</summary>
    internal static void Now(params ReadOnlySpan<SceneObject> items)
    {
        foreach (var item in items)
        {
            item.DestroyQueued = true;
            // A Disabling hook can't activate the object again.
            item.Barred = true;
            item.SetActiveSilently(false);
            Activation.Refresh(item);
        }
        List<Context>? contexts = null;
        foreach (var item in items)
        {
            if (item.Gone) continue;
            Bury(item, ref contexts);
            item.Transform.Unlink();
        }
        // Bury adds a parent's context before those of its children, so the list outer, inner is
        // left as inner, outer.
        for (var i = (contexts?.Count ?? 0) - 1; i >= 0; i--) contexts![i].Leave();
    }

    private static void Bury(SceneObject item, ref List<Context>? contexts)
    {
        if (item.Container is { } container) (contexts ??= []).Add(container.Context);
        // Works on a copy, because a hook may add or remove components during the loop.
        foreach (var component in item.Components.ToArraySafe()) Finish(component);
        // A Destroying hook may move a child to another parent and so keep it.
        foreach (var child in item.Transform.Children.ToArraySafe())
            if (child.Parent == item.Transform) Bury(child.Object, ref contexts);
        // Set only after the children are done, so that their hooks still see a living parent.
        item.Gone = true;
        item.Transform.CancelLifetime();
        item.Transform.Gone = true;
    }

    private static void Finish(Component component)
    {
        if (component.Gone) return;
        Guard.Run(component, static c => c.CancelLifetime());
        Routines.StopAll(component);
        // A component that never woke gets no Destroying hook.
        if (component.Hooks.Woke) Guard.Run(component, static c => c.Destroying());
        component.Gone = true;
    }

    private static T[] ToArraySafe<T>(this IReadOnlyList<T> list)
    {
        if (list.Count == 0) return [];
        var copy = new T[list.Count];
        for (var i = 0; i < copy.Length; i++) copy[i] = list[i];
        return copy;
    }

    internal static void Clear() => Queued.Clear();
}
