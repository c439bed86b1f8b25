using System;
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>The common base class of scene objects, components and assets.</summary>
public abstract class EngineObject
{
    public virtual string Name { get; set; } = "";

    /// <summary>True once the object is destroyed. Other objects may still hold references to it.</summary>
    internal bool Gone { get; set; }

    /// <summary>Returns false for null and for a destroyed object or component.</summary>
    public static bool IsAlive([NotNullWhen(true)] object? value) =>
        value is EngineObject thing ? !thing.Gone : value is not null;

    public override string ToString() => Name.Length > 0 ? $"{Name} ({GetType().Name})" : GetType().Name;
}

/// <summary>Lets callers write <c>target.IsAlive()</c>, also on a null reference.</summary>
public static class EngineObjectExtensions
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? value) => value is { Gone: false };
}

/// <summary>
/// Marks a field or property, public or private, that content files set and that copies of a template keep. On a class or struct it
/// marks all public members.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>The name in content files, where it differs from that of the field.</summary>
    public string? Name { get; init; }

    /// <summary>If true, loading reports a mistake when a file omits the field.</summary>
    public bool Required { get; init; }

    /// <summary>If true, the list's items are written directly inside the parent element, without a wrapper. A class can have one such list.</summary>
    public bool Inner { get; init; }
}

/// <summary>Add this beside <see cref="AuthoredAttribute"/> when a field's text needs its own parser.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class FieldTextAttribute : Attribute
{
    /// <summary>Ends the sentence "expects …" in the report of a mistake.</summary>
    public abstract string Expectation { get; }

    public abstract bool TryRead(string text, out object? value);
}

/// <summary>Sets the execution order of a component within each phase of a frame. Lower numbers run first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
