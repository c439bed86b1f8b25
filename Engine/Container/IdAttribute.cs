using System;

namespace Engine;

/// <summary>Asks for the binding of that id, where a type alone doesn't say enough.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class IdAttribute(string id) : Attribute
{
    public string Id { get; } = id;
}
