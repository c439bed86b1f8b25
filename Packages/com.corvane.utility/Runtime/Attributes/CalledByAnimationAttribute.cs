using Engine;

namespace Corvane.Utility;

/// <summary>Only clips call the method, by its name.</summary>
public sealed class CalledByAnimationAttribute : CallableAttribute;
