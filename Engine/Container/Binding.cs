using System;

namespace Engine;

/// <summary>One entry of a container: what is found, under which types, and where it comes from.</summary>
public abstract class Binding
{
    private protected readonly Container Container;
    private protected object?[] Extras = [];
    private protected Source Origin = Source.Created;
    private protected Stage At = Stage.Open;
    private protected object? Instance;

    private protected Binding(Container container, Type type, Type? contract, bool underInterfaces)
    {
        Container = container;
        Type = type;
        Contract = contract;
        Interfaces = underInterfaces ? ClassPlan.Of(type).Interfaces : [];
        Hooks = underInterfaces ? ClassPlan.Of(type).Hooks : contract == type ? LifeHooks.None : ClassPlan.HooksOf(contract!);
    }

    private protected enum Source
    {
        Created,
        Given,
        Scene,
        Root,
        Factory,
    }

    private protected enum Stage
    {
        Open,
        Making,
        Made,
    }

    internal Type Type { get; }

    internal Type? Contract { get; }

    internal Type[] Interfaces { get; }

    internal LifeHooks Hooks { get; }

    internal string? Name { get; private protected set; }

    internal Type? Consumer { get; private protected set; }

    internal bool AtStart { get; private protected set; }

    /// <summary>The instance if it exists already.</summary>
    internal object? Existing => At == Stage.Made ? Instance : null;

    /// <summary>Bound to none: arrays leave it out.</summary>
    internal bool Empty { get; private protected set; }

    internal bool Fits(string? id, Type? consumer) =>
        Name == id && (Consumer is null || (consumer is not null && Consumer.IsAssignableFrom(consumer)));

    /// <summary>The one instance, made now if nobody has asked before.</summary>
    internal object? Resolve()
    {
        if (At == Stage.Making) throw RequestChain.Fail(Container, $"{RequestChain.Name(Type)} needs itself: one of the circle must ask for a Lazy<T>");
        if (At == Stage.Open)
        {
            if (Container.Context.Ended) throw RequestChain.Fail(Container, $"{RequestChain.Name(Type)} is asked for after the context has ended");
            At = Stage.Making;
            try
            {
                Make();
            }
            catch
            {
                At = Stage.Open;
                throw;
            }
        }
        if (Instance is Component component) Composition.Inject(component);
        return Instance;
    }

    /// <summary>From here on others find it, even while its own Construct still runs.</summary>
    internal void Register(object? instance)
    {
        Instance = instance;
        At = Stage.Made;
    }

    /// <summary>Reports what would otherwise fail later or in silence, so that the context never starts with it.</summary>
    internal void Check()
    {
        var unheard = ClassPlan.HooksOf(Type) & ~Hooks;
        // Who made the instance disposes of it.
        if (Origin != Source.Created) unheard &= ~LifeHooks.Dispose;
        if (unheard != LifeHooks.None)
            throw RequestChain.Fail(Container, $"{RequestChain.Name(Type)} is bound without its interfaces, so nobody calls its {unheard}: use BindAll");
        Locate();
    }

    private protected void Locate()
    {
        if (Origin is Source.Scene or Source.Root) Instance ??= Container.Context.FindComponent(Type, everywhere: Origin == Source.Scene);
    }

    private protected abstract void Make();
}

/// <summary>Says where the instance comes from and who may see it. Without a source the container makes it.</summary>
public sealed class Binding<T> : Binding
{
    private T? _given;
    private Func<Container, T>? _factory;
    private Action<T>? _onCreated;

    internal Binding(Container container, Type? contract, bool underInterfaces) : base(container, typeof(T), contract, underInterfaces) { }

    /// <summary>Arguments that come before bindings, matched by type.</summary>
    public Binding<T> With(params object?[] extras)
    {
        Extras = extras;
        return this;
    }

    public Binding<T> Given(T? instance)
    {
        _given = instance;
        Empty = instance is null;
        return Set(Source.Given);
    }

    /// <summary>Dependents get none.</summary>
    public Binding<T> Nothing() => Given(default);

    /// <summary>The first component among all objects of the context, inactive ones included.</summary>
    public Binding<T> FromScene() => Set(Source.Scene);

    /// <summary>The component on a root object of the context itself.</summary>
    public Binding<T> FromRoot() => Set(Source.Root);

    /// <summary>Made when somebody first asks.</summary>
    public Binding<T> From(Func<Container, T> factory)
    {
        _factory = factory;
        return Set(Source.Factory);
    }

    /// <summary>Only for parameters marked with that id.</summary>
    public Binding<T> Id(string id)
    {
        Name = id;
        return this;
    }

    /// <summary>Visible to that class only.</summary>
    public Binding<T> For<TConsumer>()
    {
        Consumer = typeof(TConsumer);
        return this;
    }

    /// <summary>Made when the context starts, though nobody asks.</summary>
    public Binding<T> Eager(Action<T>? onCreated = null)
    {
        AtStart = true;
        _onCreated = onCreated;
        return this;
    }

    private protected override void Make()
    {
        switch (Origin)
        {
            case Source.Given:
                Register(_given);
                break;
            case Source.Factory:
                Register(_factory!(Container));
                break;
            case Source.Scene or Source.Root:
                Locate();
                Register(Instance);
                break;
            default:
                ClassPlan.Of(Type).Make(Container, Extras, this);
                break;
        }
        if (_onCreated is null) return;
        if (Instance is Component component) Composition.Inject(component);
        _onCreated((T)Instance!);
    }

    private Binding<T> Set(Source source)
    {
        Origin = source;
        return this;
    }
}
