using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// An event that content files connect to methods by name, and that code can subscribe to. Authored entries run first. Listeners may
/// be added or removed while it is raised.
/// </summary>
public abstract class AuthoredEventBase
{
    internal AuthoredCall[] Calls = [];

    public bool HasAuthored => Calls.Length > 0;

    /// <summary>The objects and components that the authored entries call.</summary>
    public IEnumerable<EngineObject> AuthoredTargets
    {
        get
        {
            foreach (var call in Calls) yield return call.Target;
        }
    }

    /// <summary>The type of the event's argument, or null if it has none.</summary>
    internal virtual Type? ArgumentType => null;

    /// <summary>Copies the authored entries for another object tree. Listeners added in code aren't copied.</summary>
    internal AuthoredEventBase CopyAuthored(Func<EngineObject, EngineObject> turn)
    {
        var copy = (AuthoredEventBase)Activator.CreateInstance(GetType())!;
        copy.Calls = Array.ConvertAll(Calls, call => call with
        {
            Target = turn(call.Target),
            Constant = call.Constant is EngineObject thing ? turn(thing) : call.Constant,
        });
        return copy;
    }

    internal void RunAuthored(object? argument)
    {
        foreach (var call in Calls)
        {
            if (!call.Target.IsAlive()) continue;
            try
            {
                call.Run(argument);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, call.Target);
            }
        }
    }
}

/// <inheritdoc/>
public sealed class AuthoredEvent : AuthoredEventBase
{
    private Action? _listeners;

    public bool HasListeners => HasAuthored || _listeners is not null;

    public void Add(Action listener) => _listeners += listener;

    public void Remove(Action listener) => _listeners -= listener;

    /// <summary>Removes the listeners that were added in code.</summary>
    public void Clear() => _listeners = null;

    public void Invoke()
    {
        RunAuthored(null);
        Guard.Raise(_listeners);
    }
}

/// <summary>An event with an argument. Authored entries without a constant receive that argument.</summary>
public sealed class AuthoredEvent<T> : AuthoredEventBase
{
    private Action<T>? _listeners;

    internal override Type ArgumentType => typeof(T);

    public void Add(Action<T> listener) => _listeners += listener;

    public void Remove(Action<T> listener) => _listeners -= listener;

    /// <summary>Removes the listeners that were added in code.</summary>
    public void Clear() => _listeners = null;

    public void Invoke(T value)
    {
        if (Calls.Length > 0) RunAuthored(value);
        Guard.Raise(_listeners, value);
    }
}

/// <summary>One authored entry: the method to call, and an optional constant that replaces the event's argument.</summary>
internal sealed record AuthoredCall(EngineObject Target, CallableMethod Method, bool HasConstant, object? Constant)
{
    public void Run(object? argument) => Method.Run(Target, HasConstant ? Constant : argument);
}
