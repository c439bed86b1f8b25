using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>Allows content files to call this method from events, animations and timelines. It can have one parameter.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class CallableAttribute : Attribute;

/// <summary>Finds and calls the methods that are marked with <see cref="CallableAttribute"/>.</summary>
public static class Callables
{
    private static readonly ConcurrentDictionary<Type, CallableMethod[]> Known = new();

    /// <summary>
    /// Calls a method of the object itself, or of the first component that has it. If the method has no parameter, the
    /// argument is ignored. It returns false if there is no such method.
    /// </summary>
    public static bool Call(SceneObject target, string method, object? argument = null)
    {
        // Clips call several times in a frame, so this makes no garbage.
        if (TryCall(target, method, argument)) return true;
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
            if (TryCall(components[i], method, argument)) return true;
        return false;
    }

    /// <summary>The same for the first active object of a name.</summary>
    public static bool Send(string objectName, string method, string text) =>
        SceneObject.FindByName(objectName) is { } target && Call(target, method, text);

    internal static IReadOnlyList<CallableMethod> Of(Type type) => Known.GetOrAdd(type, Read);

    internal static IEnumerable<EngineObject> PartsOf(SceneObject item)
    {
        yield return item;
        foreach (var component in new List<Component>(item.Components)) yield return component;
    }

    private static bool TryCall(EngineObject part, string method, object? argument)
    {
        foreach (var callable in Known.GetOrAdd(part.GetType(), Read))
        {
            if (callable.Name != method || !callable.Takes(argument)) continue;
            callable.Run(part, argument);
            return true;
        }
        return false;
    }

    private static CallableMethod[] Read(Type type)
    {
        var methods = new List<CallableMethod>();
        var names = new HashSet<(string, Type?)>();
        for (var level = type; level is not null; level = level.BaseType)
        {
            const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            foreach (var method in level.GetMethods(declared))
            {
                if (method.GetCustomAttribute<CallableAttribute>(true) is null) continue;
                var parameters = method.GetParameters();
                if (parameters.Length > 1)
                    throw new InvalidOperationException($"{level.Name}.{method.Name} is callable by name but takes more than one argument");
                var callable = new CallableMethod(method, parameters.Length == 0 ? null : parameters[0].ParameterType);
                if (names.Add((callable.Name, callable.Parameter))) methods.Add(callable);
            }
        }
        return [.. methods];
    }
}

internal sealed class CallableMethod(MethodInfo method, Type? parameter)
{
    private readonly MethodInvoker _invoker = MethodInvoker.Create(method);

    public string Name => method.Name;

    public Type? Parameter => parameter;

    public bool Takes(object? argument) =>
        parameter is null || (argument is null ? !parameter.IsValueType : parameter.IsInstanceOfType(argument));

    public void Run(object target, object? argument)
    {
        if (parameter is null) _invoker.Invoke(target);
        else _invoker.Invoke(target, argument);
    }
}
