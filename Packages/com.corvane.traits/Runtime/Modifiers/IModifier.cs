/*
 * Describes one contribution to a stat, with Value ready for StatEntity to sum.
 */
namespace Corvane.Traits.Modifiers;

public interface IModifier
{
    ModifierType Type { get; }
    ValueType ValueType { get; }
    float Value { get; }
}
