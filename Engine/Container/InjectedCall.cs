using System;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A constructor or Construct method whose parameters a container fills.</summary>
internal sealed class InjectedCall
{
    private const int Few = 16;

    // .NET compiles an invoker at its second call, which takes long, so only methods that are called often keep theirs.
    private const int Often = 8;

    private readonly MethodBase _target;
    private readonly InjectedParameter[] _parameters;
    private ConstructorInvoker? _constructor;
    private MethodInvoker? _method;
    private int _calls;

    public InjectedCall(MethodBase target)
    {
        _target = target;
        _parameters = Array.ConvertAll(target.GetParameters(), static parameter => new InjectedParameter(parameter));
    }

    public object? Run(object? target, Type consumer, Container container, object?[] extras)
    {
        var room = default(Room);
        Span<object?> values = _parameters.Length <= Few ? room : new object?[_parameters.Length];
        values = values[.._parameters.Length];
        var used = 0UL;
        for (var i = 0; i < values.Length; i++) values[i] = _parameters[i].Supply(consumer, container, extras, ref used);
        if (_calls < Often && ++_calls < Often) (_constructor, _method) = (null, null);
        if (_target is ConstructorInfo constructor) return (_constructor ??= ConstructorInvoker.Create(constructor)).Invoke(values);
        return (_method ??= MethodInvoker.Create(_target)).Invoke(target, values);
    }

    /// <summary>Holds the arguments on the stack, so that injecting doesn't allocate memory.</summary>
    [InlineArray(Few)]
    private struct Room
    {
        private object? _first;
    }
}

/// <summary>Finds the value of one parameter: a fitting extra, or else a binding, or else its default.</summary>
internal sealed class InjectedParameter
{
    private readonly Type _type;
    private readonly Type _asked;
    private readonly string? _id;
    private readonly bool _optional;
    private readonly object? _default;
    private readonly Func<Container, Type, string?, object>? _lazy;

    public InjectedParameter(ParameterInfo parameter)
    {
        _type = Nullable.GetUnderlyingType(parameter.ParameterType) ?? parameter.ParameterType;
        _asked = _type;
        _id = parameter.GetCustomAttribute<IdAttribute>()?.Id;
        _optional = parameter.HasDefaultValue;
        _default = _optional ? parameter.DefaultValue : null;
        if (!_type.IsGenericType || _type.GetGenericTypeDefinition() != typeof(Lazy<>)) return;
        _asked = _type.GetGenericArguments()[0];
        _lazy = typeof(InjectedParameter).GetMethod(nameof(Later), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(_asked).CreateDelegate<Func<Container, Type, string?, object>>();
    }

    public object? Supply(Type consumer, Container container, object?[] extras, ref ulong used)
    {
        if (_id is null)
        {
            for (var i = 0; i < extras.Length; i++)
            {
                // Each extra serves one parameter of a call, so that two of one type can be told apart.
                if ((used & (1UL << i)) != 0 || !_type.IsInstanceOfType(extras[i])) continue;
                used |= 1UL << i;
                return extras[i];
            }
            if (_type == typeof(Container)) return container;
        }
        if (_lazy is not null && container.Has(_asked, _id, consumer)) return _lazy(container, consumer, _id);
        if (_lazy is null && container.TryGet(_asked, _id, consumer, out var found)) return found;
        if (_optional) return _default;
        throw container.Missing(_asked, _id);
    }

    private static object Later<T>(Container container, Type consumer, string? id) => new Lazy<T>(() =>
    {
        RequestChain.Push(consumer);
        try
        {
            return container.TryGet(typeof(T), id, consumer, out var found) ? (T)found! : default!;
        }
        finally
        {
            RequestChain.Pop();
        }
    }, false);
}
