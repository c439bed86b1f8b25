/*
 * Pairs a modifier with the record of its stat; StatModifiers looks up the entity's own stat by
 * that record's id.
 */
using Corvane.Traits.Stats;
using Engine;

namespace Corvane.Traits.Modifiers;

public class StatModifier(StatRecord stat, Modifier value)
{
    /// <summary>For content files.</summary>
    private StatModifier() : this(null!, null!) { }

    [Authored(Required = true)] public StatRecord Stat { get; private set; } = stat;
    [Authored(Required = true)] public Modifier Value { get; private set; } = value;
}
