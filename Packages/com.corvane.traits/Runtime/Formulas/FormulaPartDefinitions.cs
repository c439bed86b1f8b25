/*
 * Holds the words and signs of the formula syntax, so that the code that splits a text and the
 * code that resolves its calls agree on them.
 */
namespace Corvane.Traits.Formulas;

public static class FormulaPartDefinitions
{
    public const string Source = "source";
    public const string Target = "target";

    public const string FormulaPartSplitter = " ";
    public const string ParameterSplitter = ",";
    /// <summary>
    /// FormulaReplaceablePart steps over this sign with open + 1, so it has to stay one character
    /// long.
    /// </summary>
    public const string ParameterOpen = "[";
    public const string ParameterClose = "]";

    /// <summary>
    /// GetTraitByMethodSignature looks for Source or Target inside these names to choose the
    /// entity.
    /// </summary>
    public const string MethodSourceStatRawBase = "source.rawBase";
    public const string MethodSourceStatBase = "source.base";
    public const string MethodSourceStatValue = "source.stat";
    public const string MethodSourceAttributeValue = "source.attr";
    public const string MethodTargetStatRawBase = "target.rawBase";
    public const string MethodTargetStatBase = "target.base";
    public const string MethodTargetStatValue = "target.stat";
    public const string MethodTargetAttributeValue = "target.attr";
    public const string MethodRandom = "random";
    public const string MethodCurveValue = "curve";
}
