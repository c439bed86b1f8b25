using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The lifecycle of a container: its objects, its installers, and the hooks of its services.</summary>
internal sealed class Context(Container container, Scene? scene, bool forOneObject)
{
    private readonly List<Context> _inner = [];
    private readonly List<ITick> _ticks = [];
    private List<Installer>? _installers;
    private Injection? _outer;
    private bool _listed;
    private int _served;

    /// <summary>The objects that FromScene and FromRoot search.</summary>
    public IReadOnlyList<SceneObject> Objects { get; private set; } = [];

    /// <summary>The scene, if this is the context of a whole one.</summary>
    public Scene? Scene => scene;

    /// <summary>True if code created it for one object, together with which it ends.</summary>
    public bool ForOneObject => forOneObject;

    /// <summary>True if an installer has called StayOff. The objects then get no services and stay inactive.</summary>
    public bool Off { get; private set; }

    /// <summary>True once services have started. After that nothing more can be bound.</summary>
    public bool Started { get; private set; }

    public bool Ended { get; private set; }

    /// <summary>Stores the installers. They run when the injection reaches these objects, or earlier if another object needs one of them.</summary>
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

    /// <summary>Creates all services that have hooks or are eager, in binding order.</summary>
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

    /// <summary>Calls the Initialize hooks. It returns true if any service needs to tick.</summary>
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

    /// <summary>Becomes the context of an object and replaces its earlier one.</summary>
    public void Serve(SceneObject item)
    {
        item.Container?.Context.Leave();
        item.Container = container;
        if (Lent is { } lent) lent._served++;
    }

    /// <summary>Called when an object of this context is destroyed.</summary>
    public void Leave()
    {
        if (!ForOneObject) End();
        if (Lent is { } lent && --lent._served == 0) lent.End();
    }

    private Context? Lent => ForOneObject ? this : container.Parent is { Context: { ForOneObject: true } outer } ? outer : null;

    /// <summary>Registers this context with its parent, which then ends it. Only contexts with hooks need that.</summary>
    private void Enlist()
    {
        if (_listed) return;
        _listed = true;
        if (container.Parent is not { } parent) return;
        parent.Context._inner.Add(this);
        parent.Context.Enlist();
    }
}
