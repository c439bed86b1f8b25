using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The life behind a container: the objects it serves, its installers, and the hooks of what it made.</summary>
internal sealed class Context(Container container, Scene? scene, bool forOneObject)
{
    private readonly List<Context> _inner = [];
    private readonly List<ITick> _ticks = [];
    private List<Installer>? _installers;
    private Injection? _outer;
    private bool _listed;
    private int _served;

    /// <summary>What FromScene and FromRoot search.</summary>
    public IReadOnlyList<SceneObject> Objects { get; private set; } = [];

    /// <summary>Set for the context of a whole scene.</summary>
    public Scene? Scene => scene;

    /// <summary>Opened by code for one object, with which it ends.</summary>
    public bool ForOneObject => forOneObject;

    /// <summary>An installer found nothing to show: the objects get no services and stay switched off.</summary>
    public bool Off { get; private set; }

    /// <summary>From here on nothing can be bound any more.</summary>
    public bool Started { get; private set; }

    public bool Ended { get; private set; }

    /// <summary>The installers run when the walk gets here, or when somebody needs one of the objects earlier.</summary>
    public void Await(IReadOnlyList<SceneObject> objects, List<Installer> installers, Injection? outer)
    {
        Objects = objects;
        _installers = installers;
        _outer = outer;
    }

    public void Install()
    {
        if (_installers is not { } installers) return;
        _installers = null;
        Off = _outer is { Container.Context.Off: true };
        foreach (var installer in installers)
        {
            if (Off) return;
            var from = _outer?.Container ?? container;
            ClassPlan.Of(installer.GetType()).Construct(installer, from, _outer?.Extras ?? []);
            installer.Container = container;
            installer.InstallBindings();
        }
        foreach (var binding in container.Bindings) binding.Check();
    }

    public Component FindComponent(Type type, bool everywhere)
    {
        foreach (var item in Objects)
            if (Find(item) is { } found) return found;
        throw RequestChain.Fail(container, $"no {RequestChain.Name(type)} is {(everywhere ? "among the objects" : "on a root object")}");

        Component? Find(SceneObject item)
        {
            foreach (var component in item.Components)
                if (type.IsInstanceOfType(component) && component.IsAlive()) return component;
            if (type.IsInstanceOfType(item.Transform)) return item.Transform;
            if (!everywhere) return null;
            foreach (var child in item.Transform.Children)
                if (Find(child.Object) is { } found) return found;
            return null;
        }
    }

    public void StayOff()
    {
        Off = true;
        foreach (var item in Objects) item.Barred = true;
    }

    /// <summary>Makes everything that has a hook or is eager, in binding order.</summary>
    public void Start()
    {
        if (container.Parent is { Context.Ended: true }) End();
        if (Ended || Off) return;
        Started = true;
        foreach (var binding in container.Bindings)
        {
            if (!binding.AtStart && binding.Hooks == LifeHooks.None) continue;
            Enlist();
            binding.Resolve();
        }
    }

    /// <summary>Calls the initialize hooks; true when there is something to tick.</summary>
    public bool Initialize()
    {
        if (!_listed) return false;
        foreach (var binding in container.Bindings)
        {
            if (Ended) return false;
            if ((binding.Hooks & LifeHooks.Initialize) != 0 && binding.Existing is IInitialize service) Guard.Run(service, static s => s.Initialize());
            if ((binding.Hooks & LifeHooks.Tick) != 0 && binding.Existing is ITick ticking) _ticks.Add(ticking);
        }
        return _ticks.Count > 0;
    }

    public void Tick()
    {
        foreach (var service in _ticks)
        {
            if (Ended) return;
            Guard.Run(service, static s => s.Tick());
        }
    }

    /// <summary>Disposes inner contexts first, then the services in reverse binding order.</summary>
    public void End()
    {
        if (Ended) return;
        Ended = true;
        container.Parent?.Context._inner.Remove(this);
        while (_inner.Count > 0) _inner[^1].End();
        var bindings = container.Bindings;
        for (var i = bindings.Count - 1; i >= 0; i--)
            if ((bindings[i].Hooks & LifeHooks.Dispose) != 0 && bindings[i].Existing is IDisposable service)
                Guard.Run(service, static s => s.Dispose());
    }

    /// <summary>Becomes the context of an object, in place of the one that it had.</summary>
    public void Serve(SceneObject item)
    {
        item.Container?.Context.Leave();
        item.Container = container;
        if (Lent is { } lent) lent._served++;
    }

    /// <summary>An object is gone, and with it its context and what code opened for it.</summary>
    public void Leave()
    {
        if (!ForOneObject) End();
        if (Lent is { } lent && --lent._served == 0) lent.End();
    }

    private Context? Lent => ForOneObject ? this : container.Parent is { Context: { ForOneObject: true } outer } ? outer : null;

    /// <summary>An outer context ends the inner ones that have hooks; the others may simply be forgotten.</summary>
    private void Enlist()
    {
        if (_listed) return;
        _listed = true;
        if (container.Parent is not { } parent) return;
        parent.Context._inner.Add(this);
        parent.Context.Enlist();
    }
}
