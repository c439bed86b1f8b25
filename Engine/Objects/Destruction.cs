using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Takes objects and components away at the end of the frame, so that running hooks never lose the ground.</summary>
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
        for (var i = 0; i < Queued.Count; i++)
        {
            if (Queued[i] is SceneObject item) Now(item);
            else Now((Component)Queued[i]);
        }
        Queued.Clear();
        Scenes.LeaveQueued();
    }

    internal static void Now(Component component)
    {
        if (component.Gone) return;
        component.Hooks.DestroyQueued = true;
        Activation.Stop(component);
        Finish(component);
        component.Object.Detach(component);
    }

    internal static void Now(SceneObject item)
    {
        if (item.Gone) return;
        item.DestroyQueued = true;
        item.SetActiveSilently(false);
        Activation.Refresh(item);
        Bury(item);
        item.Transform.Unlink();
    }

    private static void Bury(SceneObject item)
    {
        foreach (var component in item.Components.ToArraySafe()) Finish(component);
        foreach (var child in item.Transform.Children.ToArraySafe()) Bury(child.Object);
        item.Gone = true;
        item.Transform.Gone = true;
    }

    private static void Finish(Component component)
    {
        if (component.Gone) return;
        component.CancelLifetime();
        Routines.StopAll(component);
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
