using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A binding that is missing, double or in a circle. The text names the context and the classes that asked.</summary>
public sealed class ContainerException(string message) : InvalidOperationException(message);

/// <summary>The classes that are being made or injected right now, outermost first.</summary>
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
