using Corvane.Traits.Modifiers;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>Holds stat modifiers on a scene object. It doesn't apply them.</summary>
public sealed class TraitModifiers : Component
{
    [Authored] public StatModifier[] Modifiers { get; private set; } = [];
}
