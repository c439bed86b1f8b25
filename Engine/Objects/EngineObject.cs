using System;
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>What scenes and content are made of: scene objects, their components, and assets.</summary>
public abstract class EngineObject
{
    public virtual string Name { get; set; } = "";

    /// <summary>Set once the object is gone. References to it stay in the hands of others and must be tested.</summary>
    internal bool Gone { get; set; }

    /// <summary>False for nothing, and for an object or component that was destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] object? value) =>
        value is EngineObject thing ? !thing.Gone : value is not null;

    public override string ToString() => Name.Length > 0 ? $"{Name} ({GetType().Name})" : GetType().Name;
}

/// <summary>The same question behind a reference: <c>target.IsAlive()</c>.</summary>
public static class EngineObjectExtensions
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? value) => value is { Gone: false };
}

/// <summary>
/// Marks a field or property that content files set, private ones too, and that copies of a template keep.
/// On a class or struct it marks all public ones.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>The name in content files, where it differs from that of the field.</summary>
    public string? Name { get; init; }

    /// <summary>Loading reports the field when a file leaves it out.</summary>
    public bool Required { get; init; }

    /// <summary>For one list of a class: its items stand directly inside the element, without the list's name around them.</summary>
    public bool Inner { get; init; }
}

/// <summary>Goes beside <see cref="AuthoredAttribute"/> where a field's text means more than its type tells.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class FieldTextAttribute : Attribute
{
    /// <summary>Ends the sentence "expects …" in the report of a mistake.</summary>
    public abstract string Expectation { get; }

    public abstract bool TryRead(string text, out object? value);
}

/// <summary>Where a component stands among others in each phase of a frame: lower numbers are called first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
