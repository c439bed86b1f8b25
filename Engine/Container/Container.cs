using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The services of one context: a scene, an object, or a child that code has created. It looks for a binding in itself
/// first, and then in its parents. A service always gets its dependencies from the container that binds it, whoever asks for
/// it.
/// </summary>
public sealed class Container : IDisposable
{
    private readonly BindingTable _table;
    private ConditionalWeakTable<SceneObject, SceneObject>? _seen;

    /// <summary>Creates a container without a scene, for tests and tools.</summary>
    public Container(string name, Container? parent = null) : this(name, parent, null) { }

    internal Container(string name, Container? parent, Scene? scene, bool forOneObject = false)
    {
        Name = name;
        Parent = parent;
        _table = new BindingTable(this);
        Plain = new Injection(this, []);
        Context = new Context(this, scene, forOneObject);
        Contexts.Add(this);
    }

    public string Name { get; }

    public Container? Parent { get; }

    /// <summary>Binds a class under itself. Every binding has one instance in its context.</summary>
    public Binding<T> Bind<T>() => Add(new Binding<T>(this, typeof(T), false));

    /// <summary>Binds a class under every interface that it implements.</summary>
    public Binding<T> BindInterfaces<T>() => Add(new Binding<T>(this, null, true));

    /// <summary>Binds a class under itself and its interfaces.</summary>
    public Binding<T> BindAll<T>() => Add(new Binding<T>(this, typeof(T), true));

    /// <summary>Binds a class under one interface or base class.</summary>
    public Binding<T> Bind<TContract, T>() where T : TContract => Add(new Binding<T>(this, typeof(TContract), false));

    /// <summary>Returns the instance that is bound under a type, and creates it at the first call.</summary>
    public T Get<T>(string? id = null)
    {
        if (TryGet(typeof(T), id, null, out var found)) return (T)found!;
        throw Missing(typeof(T), id);
    }

    /// <summary>Returns false if nothing is bound. If null is bound, it returns true and null.</summary>
    public bool TryGet<T>([MaybeNullWhen(false)] out T found, string? id = null)
    {
        var bound = TryGet(typeof(T), id, null, out var value);
        found = (T)value!;
        return bound;
    }

    /// <summary>Returns everything that is bound under a type, ancestors first, in binding order.</summary>
    public T[] GetAll<T>() => (T[])GetAll(typeof(T), null, null);

    /// <summary>Creates an object that isn't bound. Extras are matched by type and take precedence over bindings.</summary>
    public T Create<T>(params object?[] extras) => (T)ClassPlan.Of(typeof(T)).Make(this, extras, null);

    /// <summary>
    /// Copies a template, injects the copy and activates it. Its own services and its Starting hooks follow at the next
    /// start point of the frame, so the caller can still position it.
    /// </summary>
    public SceneObject Instantiate(SceneObject template, Transform? parent = null, params object?[] extras) =>
        Copies.Instantiate(template, parent, copy => Composition.Compose(copy, this, extras));

    /// <summary>Copies the template that carries this component, and returns the same component of the copy.</summary>
    public T Instantiate<T>(T template, Transform? parent = null, params object?[] extras) where T : Component =>
        Copies.Instantiate(template, parent, copy => Composition.Compose(copy, this, extras));

    /// <summary>Injects an existing object tree. If it has installers, it gets a new context each time.</summary>
    public void Inject(SceneObject item, params object?[] extras) => Composition.Compose(item, this, extras);

    /// <summary>Injects an object only the first time that this container sees it, as pools need it.</summary>
    public void InjectOnce(SceneObject item, params object?[] extras)
    {
        _seen ??= [];
        if (_seen.TryAdd(item, item)) Inject(item, extras);
    }

    /// <summary>
    /// Creates a child container for one object that needs bindings of its own. It ends together with the object that is
    /// created through it, or with its parent.
    /// </summary>
    public Container Child(string? name = null) => new(name ?? Name, this, null, forOneObject: true);

    /// <summary>Disposes inner contexts first, and then its own services in reverse binding order.</summary>
    public void Dispose() => Context.End();

    public override string ToString() => Parent is null ? Name : $"{Name} in {Parent}";

    internal Context Context { get; }

    internal IReadOnlyList<Binding> Bindings => _table.InOrder;

    /// <summary>An injection without extras, shared by all components.</summary>
    internal Injection Plain { get; }

    internal bool Has(Type type, string? id, Type? consumer) => Find(type, id, consumer) is not null || type.IsArray;

    internal bool TryGet(Type type, string? id, Type? consumer, out object? found)
    {
        if (Find(type, id, consumer) is { } binding)
        {
            found = binding.Resolve();
            return true;
        }
        found = type.IsArray ? GetAll(type.GetElementType()!, id, consumer) : null;
        return type.IsArray;
    }

    internal ContainerException Missing(Type type, string? id) =>
        RequestChain.Fail(this, $"{RequestChain.Name(type)}{(id is null ? "" : $" \"{id}\"")} is not bound");

    private Binding<T> Add<T>(Binding<T> binding)
    {
        if (Context.Started) throw new ContainerException($"{this}: {RequestChain.Name(binding.Type)} is bound too late, the context has started");
        _table.Add(binding);
        return binding;
    }

    private Binding? Find(Type type, string? id, Type? consumer)
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at._table.Find(type, id, consumer) is { } found) return found;
        return null;
    }

    private Array GetAll(Type type, string? id, Type? consumer)
    {
        var all = Array.CreateInstance(type, Fill(null, type, id, consumer));
        Fill(all, type, id, consumer);
        return all;
    }

    private int Fill(Array? into, Type type, string? id, Type? consumer) =>
        _table.Fill(into, Parent?.Fill(into, type, id, consumer) ?? 0, type, id, consumer);
}
