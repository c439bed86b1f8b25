/*
 * Bundles what it takes to resolve one reference of a formula. FormulaText builds it for each
 * method call and hands it to FormulaHelperMethods.GetResult.
 */
namespace Corvane.Traits.Formulas;

/// <summary>One method call being resolved.</summary>
public readonly struct FormulaMethodEvaluationRequest(
    string id, object? @object, FormulaEvaluationBuilder builder, FormulaReplaceablePart replaceablePart)
{
    public string Id { get; } = id;

    /// <summary>The formula's curve record when the call reads a curve.</summary>
    public object? Object { get; } = @object;
    public FormulaEvaluationBuilder Builder { get; } = builder;
    public FormulaReplaceablePart ReplaceablePart { get; } = replaceablePart;

    public FormulaMethodEvaluationRequest(string id, FormulaEvaluationBuilder builder, FormulaReplaceablePart replaceablePart)
        : this(id, null, builder, replaceablePart)
    {
    }

    /// <summary>
    /// Swaps in another reference but keeps the enclosing call's id, object and builder, so both
    /// are resolved against the same entities.
    /// </summary>
    public FormulaMethodEvaluationRequest(FormulaReplaceablePart replaceablePart, FormulaMethodEvaluationRequest enclosing)
        : this(enclosing.Id, enclosing.Object, enclosing.Builder, replaceablePart)
    {
    }

    public ITraitsHandler? GetTraitByMethodSignature()
    {
        var method = ReplaceablePart.Method;
        // Source is tested first, so a name with both words in it goes to the source.
        // "target.stat" gives Builder.Target, "random" gives null.
        return method.Contains(FormulaPartDefinitions.Source) ? Builder.Source
            : method.Contains(FormulaPartDefinitions.Target) ? Builder.Target
            : null;
    }
}
