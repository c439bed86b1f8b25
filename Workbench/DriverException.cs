using System;

namespace Workbench;

/// <summary>The driver could not do what it was asked. The message ends with what the game showed at that moment.</summary>
public sealed class DriverException(string problem) : Exception($"{problem}\n{Driver.Describe()}");
