using System;

namespace Engine;

/// <summary>One entry of a container: a class, the types under which it is found, and where its instance comes from.</summary>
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

    /// <summary>True if null was bound. Arrays leave such a binding out.</summary>
    internal bool Empty { get; private protected set; }

    internal bool Fits(string? id, Type? consumer) =>
        Name == id && (Consumer is null || (consumer is not null && Consumer.IsAssignableFrom(consumer)));

    /// <summary>Returns the binding's only instance, and creates it at the first call.</summary>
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

    /// <summary>Stores the instance. From here on others can get it, even while its own Construct method still runs.</summary>
    internal void Register(object? instance)
    {
        Instance = instance;
        At = Stage.Made;
    }

    /// <summary>Reports what would otherwise fail later or in silence, so that the context never starts with it.</summary>
    internal void Check()
    {
        var unheard = ClassPlan.HooksOf(Type) & ~Hooks;
        // Whoever created an instance also disposes it.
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

/// <summary>Configures a binding: where its instance comes from, and who can get it. By default the container creates the instance.</summary>
public sealed class Binding<T> : Binding
{
    private T? _given;
    private Func<Container, T>? _factory;
    private Action<T>? _onCreated;

    internal Binding(Container container, Type? contract, bool underInterfaces) : base(container, typeof(T), contract, underInterfaces) { }

    /// <summary>Passes arguments to the constructor. They are matched by type and take precedence over bindings.</summary>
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

    /// <summary>Whoever asks for this type gets null.</summary>
    public Binding<T> Nothing() => Given(default);

    /// <summary>Uses the first component of the class among all objects of the context, including inactive ones.</summary>
    public Binding<T> FromScene() => Set(Source.Scene);

    /// <summary>Uses the component on a root object of the context.</summary>
    public Binding<T> FromRoot() => Set(Source.Root);

    /// <summary>Creates the instance with a function when it is first needed.</summary>
    public Binding<T> From(Func<Container, T> factory)
    {
        _factory = factory;
        return Set(Source.Factory);
    }

    /// <summary>Only parameters that are marked with this <see cref="IdAttribute"/> get the instance.</summary>
    public Binding<T> Id(string id)
    {
        Name = id;
        return this;
    }

    /// <summary>Only this class gets the instance.</summary>
    public Binding<T> For<TConsumer>()
    {
        Consumer = typeof(TConsumer);
        return this;
    }

    /// <summary>Creates the instance when the context starts, even if nobody needs it yet.</summary>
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
