using Corvane.Traits.Stats;

namespace Corvane.Traits.Modifiers;

public class StatModifier(StatRecord stat, Modifier value)
{
    public StatRecord Stat { get; } = stat;
    public Modifier Value { get; } = value;
}
