using System.Collections.Generic;
using System.Linq;

namespace Corvane.Traits.Formulas;

public static class FormulaHelper
{
    public static IReadOnlyList<string> ReplaceablePartMarkers { get; } = [FormulaPartDefinitions.ParameterOpen];

    /// <summary>The references of a text, in order. Each stands alone between spaces.</summary>
    public static List<FormulaReplaceablePart> FindReplaceableParts(string definition) =>
        definition.Split(FormulaPartDefinitions.FormulaPartSplitter)
            .Where(token => ReplaceablePartMarkers.Any(token.Contains))
            .Select(token => new FormulaReplaceablePart(token))
            .ToList();
}
