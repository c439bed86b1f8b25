using Corvane.Traits.Curves;

namespace Corvane.Traits.Formulas;

/// <summary>
/// A formula text, parsed once: "[base] * ( 1 + [level] / 10 )". References stand alone between spaces.
/// Whatever the text holds, an evaluation never throws: it warns, fails and counts as 0.
/// </summary>
public class FormulaEntity(string id, string definition) : IIdentifier
{
    private readonly CurveRecord? _curve;
    private readonly FormulaText _definition = new(definition ?? "");

    public FormulaEntity(FormulaRecord record) : this(record.Id, record.Definition) => _curve = record.Curve;

    public string Id { get; } = id;

    public FormulaEvaluation Evaluate() => Evaluate(new FormulaEvaluationBuilder(null, null, null));

    public FormulaEvaluation Evaluate(FormulaEvaluationBuilder builder)
    {
        if (!_definition.TryEvaluate(Id, _curve, false, builder, out var value))
            return default;
        if (!float.IsNaN(value))
            return new FormulaEvaluation(value);
        TraitsLogger.LogWarning($"Can't evaluate formula {TraitsLogger.Name(Id)}, because it is not correctly formatted");
        return default;
    }
}
