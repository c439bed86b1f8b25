using Engine;

namespace Tarnwick.Utility.Tools;

public enum ComponentRemoveIgnoreType
{
    Self = 0,
    SelfAndChildren = 1,
}

/// <summary>Tells tools that strip objects down to their looks to leave this one alone.</summary>
public sealed class NonVisualComponentIgnoreRemover : Component
{
    [Authored] public ComponentRemoveIgnoreType RemoveIgnoreType { get; private set; }
}
