using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>A field or property that content sets and copies keep.</summary>
public sealed class AuthoredMember
{
    public required string Name { get; init; }
    public required Type Type { get; init; }
    public required bool Required { get; init; }
    public required Func<object, object?> Get { get; init; }
    public required Action<object, object?> Set { get; init; }
}

/// <summary>The authored members of each class, base classes first, read once.</summary>
public static class AuthoredMembers
{
    private static readonly ConcurrentDictionary<Type, AuthoredMember[]> Known = new();

    public static IReadOnlyList<AuthoredMember> Of(Type type) => Known.GetOrAdd(type, Read);

    private static AuthoredMember[] Read(Type type)
    {
        var members = new List<AuthoredMember>();
        var levels = new Stack<Type>();
        for (var level = type; level is not null && level != typeof(object); level = level.BaseType) levels.Push(level);
        foreach (var level in levels)
        {
            const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            foreach (var member in level.GetMembers(declared))
            {
                if (member.GetCustomAttribute<AuthoredAttribute>() is not { } mark) continue;
                if (member is FieldInfo field)
                    members.Add(new AuthoredMember { Name = field.Name, Type = field.FieldType, Required = mark.Required, Get = field.GetValue, Set = field.SetValue });
                else if (member is PropertyInfo { CanWrite: true } property)
                    members.Add(new AuthoredMember { Name = property.Name, Type = property.PropertyType, Required = mark.Required, Get = property.GetValue, Set = property.SetValue });
                else
                    throw new InvalidOperationException($"{level.Name}.{member.Name} is authored but can't be set");
            }
        }
        return [.. members];
    }
}
