using System.Collections.Generic;

namespace Corvane.Traits.Formulas;

/// <summary>The inputs of one evaluation. The dictionary stays the caller's: it may be kept and changed between evaluations.</summary>
public readonly struct FormulaEvaluationBuilder(
    ITraitsHandler? source, ITraitsHandler? target, Dictionary<string, float>? customParameters)
{
    public ITraitsHandler? Source { get; } = source;
    public ITraitsHandler? Target { get; } = target;
    public Dictionary<string, float> CustomParameters => customParameters ?? [];
}
