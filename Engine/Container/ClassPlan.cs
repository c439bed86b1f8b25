/*
 * Reads by reflection how a class is built and injected, and keeps the result in one plan per
 * type. Bindings and composition get a plan through Of. Make then runs the constructor and the
 * Construct methods, while Construct runs only the latter on an object that exists already, such
 * as a component. Both put the class on the request chain while they work.
 */
using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

[Flags]
internal enum LifeHooks
{
    None = 0,
    Initialize = 1,
    Tick = 2,
    Dispose = 4,
}

/// <summary>What the container knows of a class, read once: its interfaces, its constructor, its Construct methods.</summary>
internal sealed class ClassPlan
{
    private static readonly Dictionary<Type, ClassPlan> Known = [];

    private readonly Type _type;
    private InjectedCall? _constructor;

    private ClassPlan(Type type)
    {
        _type = type;
        Constructs = FindConstructs(type);
        // An interface that merely extends ITick stays in the list; only the three hook interfaces
        // themselves drop out.
        Interfaces = Array.FindAll(type.GetInterfaces(), contract => HooksOf(contract) == LifeHooks.None || !IsHook(contract));
        // GetInterfaces leaves out the type itself, so a bound interface has to be added here.
        if (type.IsInterface) Interfaces = [type, .. Interfaces];
        Hooks = HooksOf(type);
    }

    /// <summary>Base class first.</summary>
    public InjectedCall[] Constructs { get; }

    /// <summary>All interfaces except for the hooks, because nobody asks for those.</summary>
    public Type[] Interfaces { get; }

    public LifeHooks Hooks { get; }

    public static ClassPlan Of(Type type)
    {
        if (!Known.TryGetValue(type, out var plan)) Known.Add(type, plan = new ClassPlan(type));
        return plan;
    }

    /// <summary>
    /// Inherited interfaces count too: a class with ITick and IDisposable gives 2 | 4 = 6.
    /// </summary>
    public static LifeHooks HooksOf(Type type) =>
        (type.IsAssignableTo(typeof(IInitialize)) ? LifeHooks.Initialize : 0)
        | (type.IsAssignableTo(typeof(ITick)) ? LifeHooks.Tick : 0)
        | (type.IsAssignableTo(typeof(IDisposable)) ? LifeHooks.Dispose : 0);

    /// <summary>Creates an instance. The binding stores it before its Construct methods run, so most circular dependencies work.</summary>
    public object Make(Container container, object?[] extras, Binding? binding)
    {
        RequestChain.Push(_type);
        try
        {
            // Looked up at the first creation, not in the plan's constructor, because components
            // and interfaces need plans too but would fail this search.
            _constructor ??= FindConstructor(container);
            var made = _constructor.Run(null, _type, container, extras)!;
            // A Construct method may thus ask for a service whose constructor takes this instance.
            // A circle of constructors alone still fails, since nothing is registered yet.
            binding?.Register(made);
            foreach (var call in Constructs) call.Run(made, _type, container, extras);
            return made;
        }
        finally
        {
            RequestChain.Pop();
        }
    }

    public void Construct(object target, Container container, object?[] extras)
    {
        RequestChain.Push(_type);
        try
        {
            foreach (var call in Constructs) call.Run(target, _type, container, extras);
        }
        finally
        {
            RequestChain.Pop();
        }
    }

    private static bool IsHook(Type contract) => contract == typeof(IInitialize) || contract == typeof(ITick) || contract == typeof(IDisposable);

    private InjectedCall FindConstructor(Container container)
    {
        if (_type.IsAssignableTo(typeof(Component)))
            throw RequestChain.Fail(container, $"{RequestChain.Name(_type)} is a component: bind it FromScene, FromRoot or Given");
        // An abstract class or interface counts as having no constructors, so it ends in the error
        // below.
        var constructors = _type.IsAbstract ? [] : _type.GetConstructors();
        if (constructors.Length != 1)
            throw RequestChain.Fail(container, $"{RequestChain.Name(_type)} can't be made: it has {constructors.Length} public constructors, not one");
        return new InjectedCall(constructors[0]);
    }

    private static InjectedCall[] FindConstructs(Type type)
    {
        var calls = new List<InjectedCall>();
        // Walks from the class up to its bases, and inserting at the front turns that round: for C
        // : B : A the calls run as A, B, C.
        for (var level = type; level is not null && level != typeof(object) && level != typeof(Component); level = level.BaseType)
        {
            const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            MethodInfo? own = null;
            foreach (MethodInfo method in level.GetMember("Construct", MemberTypes.Method, declared))
            {
                // An override is called through the method that it overrides.
                if (method.GetBaseDefinition() != method) continue;
                if (own is not null) throw new ContainerException($"{RequestChain.Name(level)} has two Construct methods");
                own = method;
            }
            if (own is not null) calls.Insert(0, new InjectedCall(own));
        }
        return [.. calls];
    }
}
