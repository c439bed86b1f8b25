using System;

namespace Engine;

/// <summary>Asks for a binding with this id, where several have the same type.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class IdAttribute(string id) : Attribute
{
    public string Id { get; } = id;
}
