using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>Instantiates templates and other object trees.</summary>
public static class Copies
{
    // A component's constructor may instantiate something too, so each copy in progress needs its own table.
    private static readonly Stack<Dictionary<EngineObject, EngineObject>> Spare = new();

    /// <summary>
    /// Copies the whole tree and redirects its inner references to the copy. Dependencies are injected first, then the copy wakes and is
    /// enabled. Its start hooks run at the next start point.
    /// </summary>
    public static SceneObject Instantiate(SceneObject template, Transform? parent = null, Action<SceneObject>? inject = null)
    {
        var copy = Build(template, parent);
        try
        {
            inject?.Invoke(copy);
        }
        catch
        {
            Destruction.Now(copy);
            throw;
        }
        copy.Held = false;
        Activation.Refresh(copy);
        return copy;
    }

    /// <summary>Copies the template that carries this component, and returns the matching component of the copy.</summary>
    public static T Instantiate<T>(T template, Transform? parent = null, Action<SceneObject>? inject = null) where T : Component =>
        Counterpart(template, Instantiate(template.Object, parent, inject));

    /// <summary>Creates a copy for a pool. It wakes, but stays inactive and isn't enabled.</summary>
    public static SceneObject InstantiateDormant(SceneObject template, Transform? parent = null)
    {
        var copy = Build(template, parent);
        copy.SetActiveSilently(false);
        copy.Held = false;
        Activation.WakeDormant(copy);
        return copy;
    }

    private static T Counterpart<T>(T original, SceneObject copy) where T : Component
    {
        if (original is Transform) return (T)(Component)copy.Transform;
        for (var i = 0; i < original.Object.Components.Count; i++)
            if (original.Object.Components[i] == original) return (T)copy.Components[i];
        throw new InvalidOperationException($"{original} is not on its own object");
    }

    private static SceneObject Build(SceneObject template, Transform? parent)
    {
        var twins = Spare.Count > 0 ? Spare.Pop() : new Dictionary<EngineObject, EngineObject>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(template, twins);
        copy.Held = true;
        foreach (var (original, twin) in twins)
            if (original is Component and not Transform) CopyMembers(original, twin, twins);
        twins.Clear();
        Spare.Push(twins);
        if (parent is not null) copy.Transform.LinkSilently(parent);
        else Scenes.Active.Adopt(copy);
        return copy;
    }

    private static SceneObject CopyTree(SceneObject original, Dictionary<EngineObject, EngineObject> twins)
    {
        var copy = new SceneObject(original.Name, original.Transform is RectTransform) { Layer = original.Layer };
        copy.SetActiveSilently(original.ActiveSelf);
        copy.Transform.CopyPose(original.Transform);
        twins.Add(original, copy);
        twins.Add(original.Transform, copy.Transform);
        for (var i = 0; i < original.Components.Count; i++)
        {
            var component = original.Components[i];
            var twin = (Component)Activator.CreateInstance(component.GetType(), true)!;
            twin.Enabled = component.Enabled;
            copy.Attach(twin);
            twins.Add(component, twin);
        }
        for (var i = 0; i < original.Transform.Children.Count; i++)
            CopyTree(original.Transform.Children[i].Object, twins).Transform.LinkSilently(copy.Transform);
        return copy;
    }

    private static void CopyMembers(object original, object twin, Dictionary<EngineObject, EngineObject> twins)
    {
        foreach (var member in AuthoredMembers.Of(original.GetType()).Own)
        {
            var value = member.Get(original);
            // The copy already has an empty event of its own.
            if (value is AuthoredEventBase { HasAuthored: false } && member.Get(twin) is not null) continue;
            member.Set(twin, member.IsShared ? value : Translate(value, twins));
        }
    }

    /// <summary>Shares assets and plain values, redirects references into the tree, and copies collections.</summary>
    private static object? Translate(object? value, Dictionary<EngineObject, EngineObject> twins)
    {
        switch (value)
        {
            case null or string:
                return value;
            case EngineObject thing:
                return twins.GetValueOrDefault(thing, thing);
            case AuthoredEventBase happening:
                return CopyEvent(happening, twins);
            case Array array:
                var copy = (Array)array.Clone();
                for (var i = 0; i < copy.Length; i++) copy.SetValue(Translate(array.GetValue(i), twins), i);
                return copy;
            case IList list:
                var copied = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list) copied.Add(Translate(item, twins));
                return copied;
        }
        if (AuthoredMembers.Of(value.GetType()).All.Count == 0) return value;
        var part = Activator.CreateInstance(value.GetType(), true)!;
        CopyMembers(value, part, twins);
        return part;
    }

    // This is a separate method so that only events allocate the closure.
    private static AuthoredEventBase CopyEvent(AuthoredEventBase happening, Dictionary<EngineObject, EngineObject> twins) =>
        happening.CopyAuthored(thing => twins.GetValueOrDefault(thing, thing));
}
