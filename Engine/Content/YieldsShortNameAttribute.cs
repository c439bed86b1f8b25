using System;

namespace Engine;

/// <summary>
/// For a class of a package that a program may replace with its own of the same name: in content files the short name
/// then means the program's class.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class YieldsShortNameAttribute : Attribute;
