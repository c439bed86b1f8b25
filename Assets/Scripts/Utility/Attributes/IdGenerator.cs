using System;

namespace Tarnwick.Utility.Attributes;

/// <summary>Marks a text field whose content is a generated id.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IdGenerator : Attribute
{
    public static string Generate() => Guid.NewGuid().ToString();
}
