using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using static Corvane.Traits.Formulas.FormulaPartDefinitions;

namespace Corvane.Traits.Formulas;

/// <summary>The methods that a formula text may call.</summary>
public static class FormulaHelperMethods
{
    public static IReadOnlyList<string> CurveSignature { get; } = [MethodCurveValue];

    public static IReadOnlyDictionary<string, Func<FormulaMethodEvaluationRequest, FormulaPartValue>> Methods { get; } =
        new Dictionary<string, Func<FormulaMethodEvaluationRequest, FormulaPartValue>>
        {
            [MethodRandom] = GetRandom,
        };

    public static IReadOnlyDictionary<string, int> MethodParameterCount { get; } = new Dictionary<string, int>
    {
        [MethodRandom] = 2,
    };

    public static FormulaPartValue GetResult(FormulaMethodEvaluationRequest request)
    {
        var part = request.ReplaceablePart;
        return Methods.TryGetValue(part.Method, out var method) && part.Parameters.Length == MethodParameterCount[part.Method]
            ? method(request)
            : default;
    }

    private static FormulaPartValue GetRandom(FormulaMethodEvaluationRequest request)
    {
        var lower = GetNumber(request, 0);
        var upper = GetNumber(request, 1);
        return new FormulaPartValue(Rng.Range(lower, upper));
    }

    /// <summary>NaN for an argument that is no number: it has no readable text either, so the whole formula fails.</summary>
    private static float GetNumber(FormulaMethodEvaluationRequest request, int index)
    {
        var part = request.ReplaceablePart;
        if (part.Nested[index] is not { } expression)
            return float.TryParse(part.Parameters[index], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
                ? number
                : float.NaN;
        // An expression that can't be computed counts as 0 and leaves the call valid.
        return expression.TryEvaluate(request.Id, request.Object, true, request.Builder, out var value) && !float.IsNaN(value)
            ? value
            : 0;
    }
}
