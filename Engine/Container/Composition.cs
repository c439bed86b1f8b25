using System.Collections.Generic;

namespace Engine;

/// <summary>The source of the dependencies for a component that hasn't been injected yet.</summary>
internal sealed record Injection(Container Container, object?[] Extras)
{
    public Injection Inside(Container inner) => Extras.Length == 0 ? inner.Plain : new Injection(inner, Extras);
}

/// <summary>Injects the components of scenes and object trees, in tree order.</summary>
internal static class Composition
{
    /// <summary>A scene without installers and without a parent context has no services at all.</summary>
    public static void Compose(Scene scene)
    {
        List<Installer>? installers = null;
        foreach (var root in scene.Roots) FindShared(root, ref installers);
        if (installers is null && scene.ParentContext is null) return;
        var outer = scene.ParentContext is { } name ? Scenes.ContextOf(name, scene) : null;
        var container = scene.Container = new Container(scene.Name, outer, scene);
        container.Context.Await(scene.Roots, installers ?? [], outer?.Plain);
        foreach (var root in scene.Roots) Mark(root, container.Plain);
        container.Context.Install();
        for (var i = 0; i < scene.Roots.Count; i++) InjectAll(scene.Roots[i]);
    }

    /// <summary>Injects one object tree. If it has installers, it gets a new context, which replaces the one that it had.</summary>
    public static void Compose(SceneObject tree, Container from, object?[] extras)
    {
        var injection = extras.Length == 0 ? from.Plain : new Injection(from, extras);
        List<Installer>? installers = null;
        FindOwn(tree, ref installers);
        FindShared(tree, ref installers);
        if (installers is not null) injection = Open(tree, installers, injection);
        else if (from.Context.ForOneObject) from.Context.Serve(tree);
        MarkInside(tree, injection);
        InjectAll(tree);
    }

    /// <summary>Injects a component unless that has already happened.</summary>
    public static void Inject(Component component)
    {
        if (component.Awaiting is not { } from) return;
        component.Awaiting = null;
        from.Container.Context.Install();
        if (!from.Container.Context.Off) ClassPlan.Of(component.GetType()).Construct(component, from.Container, from.Extras);
    }

    /// <summary>Marks all components first, because one may be needed by another before its turn.</summary>
    private static void Mark(SceneObject item, Injection from)
    {
        List<Installer>? installers = null;
        FindOwn(item, ref installers);
        MarkInside(item, installers is null ? from : Open(item, installers, from));
    }

    private static void MarkInside(SceneObject item, Injection from)
    {
        foreach (var component in item.Components)
            if (component is not Installer && ClassPlan.Of(component.GetType()).Constructs.Length > 0) component.Awaiting = from;
        foreach (var child in item.Transform.Children) Mark(child.Object, from);
    }

    private static Injection Open(SceneObject item, List<Installer> installers, Injection outer)
    {
        var container = new Container(item.Name, outer.Container);
        container.Context.Await([item], installers, outer);
        container.Context.Serve(item);
        return outer.Inside(container);
    }

    // By index, because a component may add others while it is injected.
    private static void InjectAll(SceneObject item)
    {
        item.Container?.Context.Install();
        for (var i = 0; i < item.Components.Count; i++) Inject(item.Components[i]);
        for (var i = 0; i < item.Transform.Children.Count; i++) InjectAll(item.Transform.Children[i].Object);
    }

    private static void FindOwn(SceneObject item, ref List<Installer>? found)
    {
        foreach (var component in item.Components)
            if (component is ObjectInstaller installer) (found ??= []).Add(installer);
    }

    private static void FindShared(SceneObject item, ref List<Installer>? found)
    {
        foreach (var component in item.Components)
            if (component is Installer and not ObjectInstaller) (found ??= []).Add((Installer)component);
        foreach (var child in item.Transform.Children) FindShared(child.Object, ref found);
    }
}
