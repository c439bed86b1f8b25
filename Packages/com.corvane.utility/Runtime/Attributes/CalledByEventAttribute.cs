using Engine;

namespace Corvane.Utility;

/// <summary>Only buttons and other events of content call the method, by its name.</summary>
public sealed class CalledByEventAttribute : CallableAttribute;
