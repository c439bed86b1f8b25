using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Thrown for a missing, duplicate or circular binding. The message names the context and the classes that asked for it.</summary>
public sealed class ContainerException(string message) : InvalidOperationException(message);

/// <summary>Tracks the classes that are being created or injected, outermost first, for error messages.</summary>
internal static class RequestChain
{
    private static readonly List<Type> Chain = [];

    public static void Push(Type type) => Chain.Add(type);

    public static void Pop() => Chain.RemoveAt(Chain.Count - 1);

    public static ContainerException Fail(Container container, string problem)
    {
        var names = new List<string>();
        foreach (var type in Chain) names.Add(Name(type));
        return new ContainerException($"{container}: {problem}" + (names.Count == 0 ? "" : $"; asked by {string.Join(" > ", names)}"));
    }

    public static string Name(Type type)
    {
        if (type.IsArray) return Name(type.GetElementType()!) + "[]";
        if (!type.IsGenericType) return type.Name;
        return $"{type.Name[..type.Name.IndexOf('`')]}<{string.Join(", ", Array.ConvertAll(type.GetGenericArguments(), Name))}>";
    }
}
