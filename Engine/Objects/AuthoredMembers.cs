using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Reflection;

namespace Engine;

/// <summary>A field or property that content sets and copies keep.</summary>
public sealed class AuthoredMember
{
    /// <summary>As content files write it: "speed" for a field _speed or a property Speed.</summary>
    public required string Name { get; init; }
    public required Type Type { get; init; }
    public required bool Required { get; init; }
    public required Func<object, object?> Get { get; init; }
    public required Action<object, object?> Set { get; init; }
    public required Type Level { get; init; }
    public required bool Inner { get; init; }
    public required FieldTextAttribute? Text { get; init; }

    /// <summary>True if a copy can share the value, because it never refers to an object of the tree.</summary>
    internal bool IsShared { get; init; }
}

/// <summary>The authored members of each class, base classes first, read once.</summary>
public sealed class AuthoredMembers
{
    private static readonly ConcurrentDictionary<Type, AuthoredMembers> Known = new();

    private readonly Dictionary<string, AuthoredMember> _byName = new(StringComparer.OrdinalIgnoreCase);

    private AuthoredMembers(Type type)
    {
        var levels = new Stack<Type>();
        for (var level = type; level is not null && level != typeof(object); level = level.BaseType) levels.Push(level);
        foreach (var level in levels) Read(level);
        All = [.. _byName.Values];
        Own = [.. _byName.Values.Where(static member => member.Level != typeof(Component))];
        Inner = Array.Find([.. _byName.Values], static member => member.Inner);
    }

    public IReadOnlyList<AuthoredMember> All { get; }

    /// <summary>All members except for Enabled, which every component has.</summary>
    internal AuthoredMember[] Own { get; }

    /// <summary>The list whose items are written directly inside the element.</summary>
    public AuthoredMember? Inner { get; }

    public static AuthoredMembers Of(Type type) => Known.GetOrAdd(type, static type => new AuthoredMembers(type));

    public bool TryFind(string name, [NotNullWhen(true)] out AuthoredMember? member) => _byName.TryGetValue(name, out member);

    private void Read(Type level)
    {
        const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var all = level.GetCustomAttribute<AuthoredAttribute>(false);
        foreach (var field in level.GetFields(declared))
            if ((field.GetCustomAttribute<AuthoredAttribute>() ?? (field.IsPublic && !field.IsInitOnly ? all : null)) is { } mark)
                Add(level, mark, field, field.FieldType, field.GetValue, field.SetValue);
        foreach (var property in level.GetProperties(declared))
        {
            var mark = property.GetCustomAttribute<AuthoredAttribute>();
            if (mark is not null && !property.CanWrite) throw new InvalidOperationException($"{level.Name}.{property.Name} is authored but can't be set");
            mark ??= property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0 ? all : null;
            if (mark is not null) Add(level, mark, property, property.PropertyType, property.GetValue, property.SetValue);
        }
    }

    private void Add(Type level, AuthoredAttribute mark, MemberInfo member, Type type, Func<object, object?> get, Action<object, object?> set)
    {
        var name = mark.Name ?? member.Name.TrimStart('_');
        name = char.ToLowerInvariant(name[0]) + name[1..];
        // A derived class may reuse a name of its base class.
        if (_byName.TryGetValue(name, out var taken) && taken.Level == level)
            throw new InvalidOperationException($"{level.Name} has two authored fields named {name}");
        _byName[name] = new AuthoredMember
        {
            Name = name, Type = type, Required = mark.Required, Get = get, Set = set, Level = level, Inner = mark.Inner,
            IsShared = Shares(type), Text = member.GetCustomAttribute<FieldTextAttribute>(),
        };
    }

    private static bool Shares(Type type) =>
        type == typeof(string) || type.IsAssignableTo(typeof(Asset))
        || (type.IsValueType && Nullable.GetUnderlyingType(type) is null && Of(type).All.Count == 0);
}
